/*
 * Pairs a face picture with a health bar, both filled by SetDataPlayer.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/areas/relay_game_team_info.h"

namespace zorvane {

// Only the face and the health.
class PlayerThumbnail_Relay : public engine::Component {
    FIELDS(PlayerThumbnail_Relay, engine::Component, m_Face, m_Health)
public:
    // May be called again at will: null hides the object, and a later member shows it again.
    void SetDataPlayer(const RelayMemberPtr& member);

private:
    engine::Ref<engine::Texture> m_Face;
    engine::Ref<engine::Progress> m_Health;
};

}  // namespace zorvane

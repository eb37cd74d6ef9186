#pragma once

#include "engine/widgets/basic_widgets.h"

namespace zorvane {

class PlayerThumbnail;
struct RelayGameTeamIMember;

// A member of the relay squad or one of its enemies: the card, and the health that is left.
class PlayerThumbnail_Relay : public engine::Component {
    FIELDS(PlayerThumbnail_Relay, engine::Component, m_thumb, m_HPView, m_HP_Progress, m_lbl_Index, m_State_Dead,
           m_LeaderFrame, m_Index, m_isShowHP)
public:
    static constexpr engine::Colour PROGRESS_COLOR_ENEMY{1, 70 / 255.f, 0, 1};
    static constexpr engine::Colour PROGRESS_COLOR_NORMAL{43 / 255.f, 159 / 255.f, 1, 1};

    void SetDataPlayer(std::shared_ptr<RelayGameTeamIMember> member);  // none empties it
    void SetDataEnemy(int enemyId, float fill);
    void SetHP(float health);  // of the member; only the bar follows
    void InitThumb();
    void SetStateDead(bool isDead) { show(m_State_Dead, isDead); }
    int BATTLE_POINT() const { return m_BattlePoint; }

    void created() override;

private:
    void showHealth(float fill, engine::Colour colour);

    engine::Ref<PlayerThumbnail> m_thumb;
    engine::Ref<engine::Object> m_HPView, m_State_Dead, m_LeaderFrame;
    engine::Ref<engine::Progress> m_HP_Progress;
    engine::Ref<engine::Label> m_lbl_Index;
    int m_Index = 0;
    bool m_isShowHP = true;

    int m_BattlePoint = 0;
    std::shared_ptr<RelayGameTeamIMember> m_playerData;
};

}  // namespace zorvane

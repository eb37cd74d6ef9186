#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"

namespace zorvane {

class CostLine;
class PlayerThumbnail;

// What turning a character into its keepsakes costs and brings, and the button that does it.
class ExtractionPanel : public engine::Component {
    FIELDS(ExtractionPanel, engine::Component, m_ExtractionThumbnail, m_ObjSubItem, m_LbCharacterName, m_TxPiece,
           m_LbPieceCount, m_LbExtractionName, m_ExtractionCount, m_Goods, m_BtnExtraction)
public:
    void SetExtraction(UserCharacterPtr character);  // none while nobody is chosen

    engine::Action<> ACT_EXTRACTED;  // the player has seen the keepsakes

    void created() override;

private:
    void OnClickCharacterPieceExtraction();

    engine::Ref<PlayerThumbnail> m_ExtractionThumbnail;
    engine::Ref<engine::Object> m_ObjSubItem;  // the empty place
    engine::Ref<engine::Label> m_LbCharacterName, m_LbPieceCount, m_LbExtractionName;
    engine::Ref<engine::Texture> m_TxPiece;
    engine::Ref<CostLine> m_ExtractionCount, m_Goods;
    engine::Ref<engine::Button> m_BtnExtraction;
    UserCharacterPtr m_character;
};

}  // namespace zorvane

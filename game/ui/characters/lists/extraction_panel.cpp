/*
 * Shows what a character costs and yields when it is turned into pieces, and starts that exchange.
 * SetExtraction stores the character, finds its recipe and enables the button only when recipe and
 * piece exist and both costs are covered. A click opens PopupExtractMessage for the stored
 * character. Its callback shows the gain, and ACT_EXTRACTED runs when that result is closed.
 */
#include "game/ui/characters/lists/extraction_panel.h"

#include "game/account/models/user_character_info.h"
#include "game/tables/item_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/equipment/bag/popup_extract.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/forms/cost_line.h"
#include "game/ui/widgets/rewards/popup_reward.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

COMPONENT(ExtractionPanel)

namespace {

// Rarity and grade come from the table, but the transcend grade is the character's own, so two
// copies of one kind can have different recipes.
Row<JCharacterPieceExtractData> recipeFor(const UserCharacterInfo& character) {
    const JCharacterData& row = *character.m_refCharacterTableData;
    return tables().GetCharacterPieceExtractData(row.Rarity, row.Grade, character.TranscendGrade);
}

}  // namespace

void ExtractionPanel::created() { onClick(m_BtnExtraction, this, &ExtractionPanel::OnClickCharacterPieceExtraction); }

void ExtractionPanel::SetExtraction(UserCharacterPtr character) {
    m_character = std::move(character);
    const auto row = m_character ? m_character->m_refCharacterTableData : Row<JCharacterData>();
    show(m_ObjSubItem, !row);
    show(m_ExtractionThumbnail, bool(row));
    m_ExtractionThumbnail->UpdateView(m_character);
    setText(m_LbCharacterName, GetUIText(row ? row->NameId : "PieceExtract_InputCharacter"));

    const auto recipe = row ? recipeFor(*m_character) : Row<JCharacterPieceExtractData>();
    const Row<JItem_SubData> piece = tables().GetItemSubData(row->AwakenSubItemId);
    const bool isPossible = recipe && piece;
    show(m_TxPiece, isPossible);
    show(m_ExtractionCount, isPossible);
    setText(m_LbExtractionName, GetUIText(isPossible ? piece->NameId : "PieceExtract_OutputCharacterPiece"));
    setText(m_LbPieceCount, isPossible ? std::to_string(recipe->OutputPieceCount) : "");
    // This early way out has to reset the goods line and the button itself, or they would keep the
    // state of the character shown before.
    if (!isPossible) {
        m_Goods->Show(GoodsId::GOLD, 0);
        return ZorvaneUtil::SetButtonEnable(m_BtnExtraction, false);
    }
    replacePicture(m_TxPiece, piece->ItemIcon);
    // Both lines are shown before their results are joined. Inside one && the second Show would be
    // skipped when the material is short, and its line would keep an old cost.
    const bool hasMaterial = m_ExtractionCount->Show(ProductType::SUB_ITEM, recipe->SubItemId, recipe->SubItemCount);
    const bool hasGoods = m_Goods->Show(ProductType::GOODS, recipe->GoodsId, recipe->GoodsCost);
    ZorvaneUtil::SetButtonEnable(m_BtnExtraction, hasMaterial && hasGoods);
}

void ExtractionPanel::OnClickCharacterPieceExtraction() {
    if (!m_character) return;
    // The reply tells the stack's new total, not what was gained.
    const RewardInfo pieces(ProductType::SUB_ITEM, m_character->m_refCharacterTableData->AwakenSubItemId,
                            recipeFor(*m_character)->OutputPieceCount);
    const auto popup = windows().ShowPopup<PopupExtractMessage>();
    if (!popup) return;
    // The callback holds copies of the pieces and of the action, so a later SetExtraction does not
    // change what it shows. With a recipe of 40 pieces and a stack that grows from 100 to 140, the
    // player sees 40. If no reward popup comes up, the action is not run.
    popup->SetData(m_character, [pieces, seen = ACT_EXTRACTED](const std::vector<UserSubItem>&) {
        if (const auto result = ShowRewardPopup(std::vector{pieces}, "Commodity_PopupTop_Result"))
            result->ACT_SetClose = seen;
    });
}

}  // namespace zorvane

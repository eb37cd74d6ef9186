/*
 * Draws a character on a card: one the player owns, a table row, or an enemy. Owned characters
 * pass through drawOwned, which checks and stores them and draws everything except level and
 * picture; its two callers add those in their own way. The stored character is what clicks, long
 * presses, team tags and selectCard work from. Element and team numbers are kept as well, so that
 * a change of show mode can redraw the corner icon without a new draw.
 */
#include "game/ui/widgets/cards/player_thumbnail.h"

#include "game/account/models/user_character_info.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

COMPONENT(PlayerThumbnail)

void PlayerThumbnail::created() {
    // Button and collider are created if the layout has none, since SetClickAble uses the collider
    // without a check. Then reset is called instead of Init, so the card is set up even if it is
    // not yet active in the scene.
    if (!m_Button) m_Button = object().getOrAdd<engine::Button>();
    if (!m_Collider) m_Collider = object().getOrAdd<engine::BoxCollider>();
    reset();
}

void PlayerThumbnail::Init() {
    if (object().activeInScene()) reset();
}

// Forgets the character as well as the look, and turns touches off. The click action, INDEX and
// ShowMode survive, so a later UpdateButton without an action can reuse the old one.
void PlayerThumbnail::reset() {
    m_character.reset();
    clearPicture(thumbnailTexture);
    setSprite(thumbnailStar, "");
    setText(thumbnailLevel, "");
    for (const auto& icon : {thumbnailStar, m_sprElemetal, m_sprAttribute}) hide(icon);
    for (const auto& mark : {thumbnailLock, m_State_Disable, m_State_MSG, m_BuffEffect}) hide(mark);
    setSprite(thumbnailBg, kPlainCardGround);
    setSprite(thumbnailEdge, rarityEdgeSprite(1));
    SetSelect(false);
    SetEffectExpUp(false);
    SetClickAble(false);
    onClick(m_Button, this, &PlayerThumbnail::OnClickThumb);
}

void PlayerThumbnail::UpdateView(UserCharacterPtr character, bool isEffect) {
    // The character has been moved away here, so what follows reads m_character, which drawOwned
    // has set whenever it returns true.
    if (!drawOwned(std::move(character))) return;
    const JCharacterData& row = *m_character->m_refCharacterTableData;
    setText(thumbnailLevel, isMaterial(row) ? "" : levelText(m_character->Level));
    replacePicture(thumbnailTexture, row.CharCardThumbResource, settingEffectIf(isEffect));
}

void PlayerThumbnail::UpdateView_InGame(UserCharacterPtr character, bool) {
    if (!drawOwned(std::move(character))) return;
    const JCharacterData& row = *m_character->m_refCharacterTableData;
    setText(thumbnailLevel, row.IsTrainer ? "" : levelText(m_character->Level));
    // Sets the picture within the call instead of loading it, so the effect flag has nothing to
    // wait for and is ignored.
    setPictureNow(thumbnailTexture, row.CharCardThumbResource);
}

// No character empties a visible card. A character without table data, or a card out of sight,
// changes nothing. The checks come before the move, so on false the caller must not go on to draw.
bool PlayerThumbnail::drawOwned(UserCharacterPtr character) {
    if (!character) Init();
    if (!object().activeInScene() || !character || !character->m_refCharacterTableData) return false;
    m_character = std::move(character);
    drawRow(*m_character->m_refCharacterTableData, m_character->TranscendGrade, m_character->GetAwakenGrade());
    UpdateTeam(m_character->m_refCharacterTableData->TeamId);
    ActiveLockIcon(m_character->IsLock);
    return true;
}

void PlayerThumbnail::UpdateView(const Row<JCharacterData>& row) {
    // Init clears the stored character, so a visible card drawn from a row has no owned character
    // behind it and takes no touches until they are enabled.
    Init();
    if (!row) return;
    drawRow(*row, 0, 0);
    replacePicture(thumbnailTexture, row->CharCardThumbResource);
}

void PlayerThumbnail::UpdateView(const Row<JCharacterData>& row, int transcendGrade, int awakenGrade) {
    // The plain overload empties the card and draws the stars with grades of 0; the stars are then
    // drawn again with the real grades, so this order matters.
    UpdateView(row);
    if (!row) return;
    UpdateStar(row->Grade, transcendGrade, awakenGrade);
    UpdateTeam(row->TeamId);
}

// An id without a table row leaves the card as it was, without emptying it.
void PlayerThumbnail::UpdateView(int characterId, int transcendGrade, int awakenGrade) {
    if (const Row<JCharacterData> row = tables().GetCharacterData(characterId))
        UpdateView(row, transcendGrade, awakenGrade);
}

void PlayerThumbnail::UpdateEnemyView(int enemyId) {
    if (!object().activeInScene()) return;
    const Row<JEnemyData> enemy = tables().GetEnemyData(enemyId);
    if (!enemy) {
        // Id 0 means an empty place and is not worth a log entry; other unknown ids are logged.
        // Both empty the card.
        if (enemyId != 0) engine::logError("UpdateEnemyView Enemy TableInfo is NULL : " + std::to_string(enemyId));
        return reset();
    }
    replacePicture(thumbnailTexture, enemy->EnemyCardThumbResource);
    setText(thumbnailLevel, levelText(enemy->Lv));
    UpdateStar(enemy->Grade, enemy->TranscendGrade, 0);
    UpdateRarity(enemy->Rarity);
    UpdateElemet(enemy->ElementalType);
    UpdateTeam(enemy->TeamId);
    UpdateAttribute(*enemy);
}

// Without a character the card is emptied and INDEX and the click action stay as they were.
// Otherwise touches are turned on, and the action is replaced only if a new one is given.
void PlayerThumbnail::UpdateButton(int index, UserCharacterPtr character, Click click, bool isEffect) {
    if (!object().activeInScene()) return;
    if (!character) return reset();
    SetClickAble(true);
    if (click) m_actClick = std::move(click);
    UpdateView(std::move(character), isEffect);
    INDEX = index;
}

void PlayerThumbnail::drawRow(const JCharacterData& row, int transcendGrade, int awakenGrade) {
    UpdateStar(row.Grade, transcendGrade, awakenGrade);
    UpdateRarity(row.Rarity);
    UpdateElemet(row.ElementalType);
    UpdateAttribute(row);
}

void PlayerThumbnail::UpdateStar(int grade, int transcendGrade, int awakenGrade) {
    showStars(thumbnailStar, grade, transcendGrade, awakenGrade);
}

void PlayerThumbnail::UpdateAttribute(const JCharacterData& row) {
    show(m_Exp, row.IsTrainer);
    showAttribute(m_sprAttribute, row);
}

void PlayerThumbnail::UpdateAttribute(const JEnemyData& row) {
    hide(m_Exp);
    show(m_sprAttribute);
    setSprite(m_sprAttribute, attributeSprite(row.AttributeType));
}

void PlayerThumbnail::UpdateRarity(int rarity) {
    // Without an edge widget the ground keeps its sprite too.
    if (thumbnailEdge) showRarity(thumbnailBg, thumbnailEdge, rarity);
}

// The number is kept even while the icon is hidden, so ChangeShowMode can bring it back. Outside
// ELEMENT mode it is drawn as 0, which hides the icon.
void PlayerThumbnail::UpdateElemet(int element) {
    m_ElementalType = element;
    showElement(m_sprElemetal, ShowMode == eShowMode::ELEMENT ? element : 0);
}

void PlayerThumbnail::UpdateTeam(int teamId) {
    m_TeamId = teamId;
    show(m_txtTeam, ShowMode == eShowMode::TEAM);
    // The team mark is looked up only in TEAM mode; in other modes the number is just remembered.
    if (ShowMode == eShowMode::TEAM) replacePicture(m_txtTeam, tables().GetTeamMarkData(teamId)->IconName);
}

// Replays the two kept numbers, so one icon goes and the other appears without needing the
// character or its row.
void PlayerThumbnail::ChangeShowMode(eShowMode mode) {
    ShowMode = mode;
    UpdateElemet(m_ElementalType);
    UpdateTeam(m_TeamId);
}

void PlayerThumbnail::SetSelect(bool isSelect) {
    m_isSelect = isSelect;
    ActiveFrameSelect(isSelect);
}

// Unlike UpdateButton, this replaces the action every time: enabling without one leaves an empty
// action, and disabling drops the old one.
void PlayerThumbnail::SetButton(bool isEnable, Click click) {
    SetClickAble(isEnable);
    m_actClick = isEnable ? std::move(click) : nullptr;
}

void PlayerThumbnail::ActiveInTeam(bool isActive) {
    // Asking for the tag is not enough: with no character, or one outside a team, the tag is
    // hidden.
    ActiveInMsg(isActive && m_character && m_character->IsInTeam(), GetUIText("Commodity_Entry"));
}

// Does nothing for a character that is not at work, so a tag set by ActiveInTeam stays. Call it
// after that one, or its own tag is overwritten.
void PlayerThumbnail::ActiveAtWork() {
    if (m_character && m_character->IsInTeam_Arbeit()) ActiveInMsg(true, GetUIText("Commodity_Arbeiting"));
}

void PlayerThumbnail::ActiveInMsg(bool isActive, std::string_view text) {
    show(m_State_MSG, isActive);
    setText(m_State_MSG_Label, text);
}

bool PlayerThumbnail::ChangeCharacterPosition(UserCharacterPtr character) {
    // The selection frame marks the card being edited. On false the card is unchanged, so a caller
    // can try the next one.
    if (!character || !m_character || !m_State_Select || !m_State_Select->activeSelf()) return false;
    UpdateView(std::move(character));
    return true;
}

bool PlayerThumbnail::longPress() { return tellLongPress(m_character, ACT_LONG_PRESS); }

// Each object in the list must carry a PlayerThumbnail, since the card is used unchecked.
void selectCard(const CUIListView& list, const UserCharacterPtr& selected) {
    for (const CListViewItem& item : list.GetList()) {
        const auto card = item.m_GameObject->get<PlayerThumbnail>();
        // Compares pointers, so an equal copy of the character does not match. The test of
        // `selected` keeps emptied cards, whose pointer is null too, from matching when nothing is
        // selected.
        card->SetSelect(selected && card->characterInfo() == selected);
    }
}

}  // namespace zorvane

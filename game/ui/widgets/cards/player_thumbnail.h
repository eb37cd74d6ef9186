#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/tables/row.h"
#include "game/ui/widgets/cards/owned_thumbnail.h"

namespace zorvane {

class CUIListView;
struct JCharacterData;
struct JEnemyData;

// The card of a character. It ignores a draw while it is out of sight. A draw leaves the selection, the veil, the tag
// and the effects alone: a list sets them at each fill.
class PlayerThumbnail : public OwnedThumbnail {
    FIELDS(PlayerThumbnail, OwnedThumbnail, thumbnailBg, thumbnailEdge, thumbnailTexture, thumbnailStar, thumbnailLevel,
           thumbnailLock, m_sprElemetal, m_sprAttribute, m_Exp, m_txtTeam, m_Collider, m_Button, m_State_Select,
           m_State_Disable, m_State_MSG, m_State_MSG_Label, m_BuffEffect)
    HANDLERS(OnClickThumb)
public:
    using Click = engine::Action<int, UserCharacterPtr>;
    enum class eShowMode { None = 0, ELEMENT = 1, TEAM = 2 };  // the icon in the corner

    // Empty, and deaf to touches.
    void Init();

    // No character empties the card.
    void UpdateView(UserCharacterPtr character, bool isEffect = false);
    void UpdateView_InGame(UserCharacterPtr character, bool isEffect = false);  // with its picture at once
    // One that the player need not own, on an emptied card.
    void UpdateView(const Row<JCharacterData>& row, int transcendGrade, int awakenGrade);
    void UpdateView(int characterId, int transcendGrade, int awakenGrade);
    void UpdateView(const Row<JCharacterData>& row);
    void UpdateEnemyView(int enemyId);
    // Draws, and takes touches. Without an action the one before stays.
    void UpdateButton(int index, UserCharacterPtr character, Click click, bool isEffect = false);
    void UpdateLevelView_InGame(std::string_view text) { setText(thumbnailLevel, text); }

    const UserCharacterPtr& characterInfo() const { return m_character; }
    engine::Ref<engine::Texture> TEXTURE() const { return thumbnailTexture; }

    void SetSelect(bool isSelect);
    void ActiveFrameSelect(bool isActive) { show(m_State_Select, isActive); }
    bool IS_ACTIVE() const { return !m_State_Disable || !m_State_Disable->activeSelf(); }  // not veiled
    void SetActive(bool isActive) { show(m_State_Disable, !isActive); }
    bool IS_CLICK_ABLE() const { return m_Collider->isEnabled(); }
    void SetClickAble(bool isClickAble) { m_Collider->setEnabled(isClickAble); }
    void SetButton(bool isEnable, Click click = {});

    eShowMode ShowMode = eShowMode::ELEMENT;  // from the next draw on
    void ChangeShowMode(eShowMode mode);

    void ActiveInTeam(bool isActive);  // tags a character that stands in a team
    void ActiveAtWork();               // tags one that is out on a job, in place of any other tag
    void ActiveInMsg(bool isActive, std::string_view text);
    void ActiveLockIcon(bool isActive) { show(thumbnailLock, isActive); }
    void ActiveStar(bool isActive) { show(thumbnailStar, isActive); }
    void SetBuffEffect(bool isActive) { show(m_BuffEffect, isActive); }

    // Only a card that shows a character in its selection frame takes the other one.
    bool ChangeCharacterPosition(UserCharacterPtr character);
    void EndCharacterPositionEditing() { ActiveFrameSelect(false); }

    engine::Action<UserCharacterPtr> ACT_LONG_PRESS;
    void OnClickThumb() { m_actClick(INDEX, m_character); }

    void created() override;

private:
    bool longPress() override;
    void reset();
    // All but picture and level. False when there is nothing to go on with.
    bool drawOwned(UserCharacterPtr character);
    void drawRow(const JCharacterData& row, int transcendGrade, int awakenGrade);
    void UpdateStar(int grade, int transcendGrade, int awakenGrade);
    void UpdateRarity(int rarity);
    void UpdateAttribute(const JCharacterData& row);
    void UpdateAttribute(const JEnemyData& row);
    void UpdateElemet(int element);
    void UpdateTeam(int teamId);

    engine::Ref<engine::Sprite> thumbnailBg, thumbnailEdge, thumbnailStar, m_sprElemetal, m_sprAttribute;
    engine::Ref<engine::Texture> thumbnailTexture, m_txtTeam;
    engine::Ref<engine::Label> thumbnailLevel, m_State_MSG_Label;
    engine::Ref<engine::Object> thumbnailLock, m_Exp, m_State_Select, m_State_Disable, m_State_MSG, m_BuffEffect;
    engine::Ref<engine::BoxCollider> m_Collider;
    engine::Ref<engine::Button> m_Button;

    UserCharacterPtr m_character;
    Click m_actClick;
    int m_ElementalType = 0;
    int m_TeamId = 0;
};

// In a list of these cards, marks the one that shows this character; with none, no card.
void selectCard(const CUIListView& list, const UserCharacterPtr& selected);

}  // namespace zorvane

#pragma once

#include "game/account/owned.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class PlayerThumbnail;

// Lets the player choose the one character that a limit break uses up.
class PopupMaterialCharacter : public PopupBase {
    FIELDS(PopupMaterialCharacter, PopupBase, m_btnCancel, m_btnConfirm, m_AblePlayerGrid, m_ScrollView)
public:
    void Init() override;
    void Refresh() override;
    void SetData(UserCharacterPtr target, UserCharacterPtr material);  // the choice so far, or none

    void OnClickConfirm() { Answer(ACT_CONFIRM, m_SelectPlayerData); }

    engine::Action<UserCharacterPtr> ACT_CONFIRM;  // none when nothing is chosen

private:
    void UpdateAblePlayerThumb();
    void InitScrollView();
    void UpdateCharThumbSlot(PlayerThumbnail& card, const UserCharacterPtr& character, int index);
    void OnClickItem(const UserCharacterPtr& character);
    void RefrehsSelectStateSimple() { m_ScrollView.Refresh(); }
    bool isChosen(const UserCharacterInfo& character) const;

    engine::Ref<engine::Button> m_btnCancel, m_btnConfirm;
    CUIListView m_AblePlayerGrid, m_ScrollView;
    UserCharacterPtr m_PlayerData, m_SelectPlayerData;
};

}  // namespace zorvane

/*
 * Declares a base form with its founding and editing versions, the confirmation of the price, and
 * the mark picker with its rows. An opener sets the popup's ACT_ member after opening it, and the
 * popup answers through that. The forms and the confirmation work on copies of GuildInfo, so
 * closing one leaves the caller's record as it was.
 */
#pragma once

// Founding a club, changing it, and choosing its mark.

#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/input.h"
#include "game/net/protocol/club_records.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/forms/cost_line.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

// The key of the toast; empty for a name that will do.
std::string_view whyClubNameIsRefused(std::string_view name);

// What founding and changing have in common. It works on a record of its own.
class ClubForm : public PopupBase {
    FIELDS(ClubForm, PopupBase, m_txtMark, m_btnChangeMark, m_InputDesc, m_InputNotice, m_Condition_Join_Left,
           m_Condition_Join_Right, m_Condition_Join_Value, m_btnCancel, m_btnConfirm)
public:
    // An override must call this one, or the shared buttons do nothing.
    void Init() override;
    void OnClickChangeMark();
    void OnClickJoinLeft() { OnClickJoinRight(); }  // there are only two ways to join
    void OnClickJoinRight();
    // Founding opens a second popup here, while changing sends its request at once.
    virtual void OnClickConfirm() = 0;

protected:
    // Draws the mark and the way to join from m_ClubInfo, so the record must be filled first.
    void UpdateView();
    // The reference is to m_ClubInfo itself; copy it if it has to outlive the form or a later
    // change.
    const GuildInfo& filledIn();  // with forbidden words masked
    // For the server's answer. The opener hears of a success also when the form has been closed in between.
    engine::Action<bool> finishing(engine::Action<> tell);

    engine::Ref<engine::Input> m_InputDesc, m_InputNotice;
    GuildInfo m_ClubInfo;

private:
    void InitButton();
    void UpdateMark();
    void UpdateCondition();

    engine::Ref<engine::Texture> m_txtMark;
    engine::Ref<engine::Button> m_btnChangeMark, m_Condition_Join_Left, m_Condition_Join_Right, m_btnCancel,
        m_btnConfirm;
    engine::Ref<engine::Label> m_Condition_Join_Value;
};

class PopupClubCreate : public ClubForm {
    FIELDS(PopupClubCreate, ClubForm, m_InputName, m_Cost)
public:
    void Init() override;
    void OnClickConfirm() override;
    void RequestClubCreate(const GuildInfo& info);

    // Raised once the server has accepted, not when the button is pressed.
    engine::Action<> ACT_CREATE;

private:
    void InitCreateValue();
    void UpdateTable();

    engine::Ref<engine::Input> m_InputName;
    engine::Ref<CostLine> m_Cost;
};

// Sends nothing itself: it shows the record and hands the same one back to the form.
class PopupClubCreateConfirm : public PopupBase {
    FIELDS(PopupClubCreateConfirm, PopupBase, m_txtMark, m_Club_Name, m_Club_Condition, m_Cost, m_btnCancel,
           m_btnConfirm)
public:
    void Init() override;
    // Needed after opening, since Init() wires the buttons but leaves the texts, the mark and the
    // cost undrawn.
    void SetData(const GuildInfo& info);
    void OnClickConfirm() { Answer(ACT_CREATE, m_ClubInfo); }

    engine::Action<GuildInfo> ACT_CREATE;

private:
    void UpdateInfo();
    void UpdateMark();
    void UpdateCost();

    engine::Ref<engine::Texture> m_txtMark;
    engine::Ref<engine::Label> m_Club_Name, m_Club_Condition;
    engine::Ref<CostLine> m_Cost;
    engine::Ref<engine::Button> m_btnCancel, m_btnConfirm;
    GuildInfo m_ClubInfo;
};

class PopupClubEdit : public ClubForm {
    FIELDS(PopupClubEdit, ClubForm, m_Club_Name)
    HANDLERS(OnSubmit_Desc, OnSubmit_Notice)
public:
    void SetData(const GuildInfo& info);
    void OnClickConfirm() override { RequestClubUpdate(); }
    void RequestClubUpdate();
    // Writes the masked text back, so that the player sees what will be saved. filledIn() updates
    // both texts in the record, but the other field keeps what was typed until it is submitted
    // too.
    void OnSubmit_Desc() { m_InputDesc->setValue(filledIn().intro); }
    void OnSubmit_Notice() { m_InputNotice->setValue(filledIn().notice); }

    // Raised after a success, before the form closes.
    engine::Action<> ACT_UPDATE;

private:
    void UpdateInfo();

    engine::Ref<engine::Label> m_Club_Name;
};

// Keeps no choice of its own; the picker tells each row on filling whether it is selected.
class ClubMarkThumbnail : public engine::Component {
    FIELDS(ClubMarkThumbnail, engine::Component, m_ClubMark, m_Select)
public:
    void SetData(int markId);
    void SetSelect(bool isSelect) { show(m_Select, isSelect); }

private:
    engine::Ref<engine::Texture> m_ClubMark;
    engine::Ref<engine::Object> m_Select;
};

// Choosing takes two steps: a click on a row highlights it, and the change button hands it on.
class PopupClubMark : public PopupBase {
    FIELDS(PopupClubMark, PopupBase, m_ClubListView, m_btnCancel, m_btnChange)
public:
    void Init() override;
    void OnClickConfirm();

    engine::Action<int> ACT_CONFIRM;  // not without a choice

private:
    void UpdateClubMarkTable();
    void UpdateAllItemRefresh();
    void OnItemClicked(int markId);

    CUIListView m_ClubListView;
    engine::Ref<engine::Button> m_btnCancel, m_btnChange;
    // Filled once in Init(); later refreshes reuse it and change the highlight alone.
    std::vector<int> clubMarkList;
    // Starts at 0 even for a club that has a mark, so no row is highlighted at first.
    int m_Select_Mark_Id = 0;
};

}  // namespace zorvane

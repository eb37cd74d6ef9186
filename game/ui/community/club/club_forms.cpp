/*
 * Runs the forms for founding and changing a club and the picker for its mark. ClubForm wires the
 * shared buttons and keeps the choices in m_ClubInfo, which filledIn() completes from the inputs
 * just before the record is handed on. Founding goes through a confirmation that shows the cost
 * and gives the record back; changing sends it at once. Both requests end in finishing(), which
 * tells the opener and closes the form after a success.
 */
#include "game/ui/community/club/club_forms.h"

#include "engine/base/lists.h"
#include "engine/base/text.h"
#include "game/app/common/check_string_filter.h"
#include "game/app/common/constants.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/vocabulary.h"
#include "game/net/requests/club_requests.h"
#include "game/tables/forbidden_words.h"
#include "game/tables/mission_records.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::Action;
using engine::bound;
using engine::escapeMarkup;
using ZorvaneUtil::SetButtonEnable;

COMPONENT(PopupClubCreate)
COMPONENT(PopupClubCreateConfirm)
COMPONENT(PopupClubEdit)
COMPONENT(ClubMarkThumbnail)
COMPONENT(PopupClubMark)

namespace {

// Marks with the same SortNumber keep their order in the table: ids 5, 6, 7 with numbers 2, 1, 2
// come out as 6, 5, 7.
std::vector<int> marksInOrder() {
    std::vector<int> marks;
    for (const auto& row : tables().GetTableData<TABLEDATA::JClubMark>()) marks.push_back(row->Id);
    std::ranges::stable_sort(marks, {}, [](int id) { return tables().GetClubMarkData(id)->SortNumber; });
    return marks;
}

// Shared by the form and its confirmation, so both show the same price. The result of the cost
// line is passed on for the confirm button.
bool showFoundingCost(CostLine& line) {
    const auto settings = tables().GetClubSettingData();
    return line.Show(ProductType::GOODS, settings->ClubCreateGoodsId, settings->ClubCreateGoodsCount);
}

}  // namespace

// The first rule broken decides the toast. One character or none counts as blank; then length and
// special characters are checked together under one toast, and forbidden words come last.
std::string_view whyClubNameIsRefused(std::string_view name) {
    using namespace Constants;
    if (engine::unitCount(name) <= 1) return "ToastMsg_BlankNickname";
    if (!CCheckStringFilter::checkLengthAndSpecialChar(name, MIN_CLUB_NAME_LENGTH, MAX_CLUB_NAME_LENGTH, false))
        return "ToastMsg_InputSymbolClubName";
    return ZorvaneUtil::TextFilterCheck(name) ? "ToastMsg_SlangClubName" : "";
}

void ClubForm::Init() {
    PopupBase::Init();
    InitButton();
}

void ClubForm::InitButton() {
    onClick(m_btnCancel, this, &ClubForm::OnClickClose);
    onClick(m_btnConfirm, this, &ClubForm::OnClickConfirm);
    onClick(m_btnChangeMark, this, &ClubForm::OnClickChangeMark);
    onClick(m_Condition_Join_Left, this, &ClubForm::OnClickJoinLeft);
    onClick(m_Condition_Join_Right, this, &ClubForm::OnClickJoinRight);
}

void ClubForm::OnClickJoinRight() {
    // Flips between 0 and 1; another value becomes 0.
    m_ClubInfo.joinType = m_ClubInfo.joinType == 0 ? 1 : 0;
    UpdateCondition();
}

void ClubForm::OnClickChangeMark() {
    // The chosen mark goes into this form's record and nothing is sent yet. No picker may come
    // back, hence the test.
    if (const auto picker = windows().ShowPopup<PopupClubMark>())
        picker->ACT_CONFIRM = bound(this, [this](int mark) {
            m_ClubInfo.mark = mark;
            UpdateMark();
        });
}

void ClubForm::UpdateView() {
    UpdateMark();
    UpdateCondition();
}

void ClubForm::UpdateMark() { showClubMark(m_txtMark, m_ClubInfo.mark); }
void ClubForm::UpdateCondition() { setText(m_Condition_Join_Value, joinTypeText(m_ClubInfo.joinType)); }

Action<bool> ClubForm::finishing(Action<> tell) {
    // The copy of tell does not need the form, while close is bound to it. After a failure neither
    // runs, so the form stays open with its input for another try.
    return [tell, close = bound(this, &ClubForm::OnClickClose)](bool isSuccess) {
        if (!isSuccess) return;
        tell();
        close();
    };
}

// Reads both inputs anew on each call, so the record is up to date even when a field was never
// submitted.
const GuildInfo& ClubForm::filledIn() {
    m_ClubInfo.intro = ZorvaneUtil::TextFilterChange(m_InputDesc->value());
    m_ClubInfo.notice = ZorvaneUtil::TextFilterChange(m_InputNotice->value());
    return m_ClubInfo;
}

void PopupClubCreate::Init() {
    ClubForm::Init();
    InitCreateValue();
    // Picks the default mark, which UpdateView() then draws; the other way round the form would
    // open with mark 0.
    UpdateTable();
    UpdateView();
}

void PopupClubCreate::InitCreateValue() { showFoundingCost(*m_Cost); }

void PopupClubCreate::UpdateTable() {
    // 0 stands for no choice yet and is replaced by the first mark in sorted order.
    if (m_ClubInfo.mark == 0) m_ClubInfo.mark = engine::valueAt(marksInOrder(), 0);
}

void PopupClubCreate::OnClickConfirm() {
    m_ClubInfo.name = m_InputName->value();
    // A refused name leaves the form open to be corrected, and no confirmation appears.
    if (const auto why = whyClubNameIsRefused(m_ClubInfo.name); !why.empty()) return toast(why);
    const auto popup = windows().ShowPopup<PopupClubCreateConfirm>();
    if (!popup) return;
    popup->SetData(filledIn());
    // The record sent is the one the confirmation hands back, so it is what the player saw there.
    popup->ACT_CREATE = bound(this, [this](GuildInfo info) { RequestClubCreate(info); });
}

void PopupClubCreate::RequestClubCreate(const GuildInfo& info) {
    // The request answers with a code, finishing() takes a yes or no. A code other than OK keeps
    // the form open.
    const auto answered = [finish = finishing(ACT_CREATE)](ResponseResult result) {
        finish(result == ResponseResult::OK);
    };
    testPhotonServer::RequestClubCreate(info.name, info.mark, eClubEntryState(info.joinType), info.intro, info.notice,
                                        answered);
}

void PopupClubCreateConfirm::Init() {
    PopupBase::Init();
    onClick(m_btnCancel, this, &PopupClubCreateConfirm::OnClickClose);
    onClick(m_btnConfirm, this, &PopupClubCreateConfirm::OnClickConfirm);
}

void PopupClubCreateConfirm::SetData(const GuildInfo& info) {
    m_ClubInfo = info;
    UpdateInfo();
    UpdateMark();
    UpdateCost();
}

void PopupClubCreateConfirm::UpdateInfo() {
    // Players choose the name, so it is escaped to appear as typed and not be read as markup.
    setText(m_Club_Name, escapeMarkup(m_ClubInfo.name));
    setText(m_Club_Condition, joinTypeText(m_ClubInfo.joinType));
}

void PopupClubCreateConfirm::UpdateMark() { showClubMark(m_txtMark, m_ClubInfo.mark); }
// Drawing the cost also decides whether the button can be pressed.
void PopupClubCreateConfirm::UpdateCost() { SetButtonEnable(m_btnConfirm, showFoundingCost(*m_Cost)); }

void PopupClubEdit::SetData(const GuildInfo& info) {
    m_ClubInfo = info;
    UpdateInfo();
    UpdateView();
}

void PopupClubEdit::UpdateInfo() {
    setText(m_Club_Name, escapeMarkup(m_ClubInfo.name));
    // The inputs get the plain texts: escaped ones would be read back by filledIn() and saved that
    // way.
    m_InputDesc->setValue(m_ClubInfo.intro);
    m_InputNotice->setValue(m_ClubInfo.notice);
}

// This form has no input for the name, so the one given to SetData() goes back with the record.
void PopupClubEdit::RequestClubUpdate() { testPhotonServer::RequestClubUpdate(filledIn(), finishing(ACT_UPDATE)); }

void ClubMarkThumbnail::SetData(int markId) { showClubMark(m_ClubMark, markId); }

void PopupClubMark::Init() {
    PopupBase::Init();
    onClick(m_btnCancel, this, &PopupClubMark::OnClickClose);
    onClick(m_btnChange, this, &PopupClubMark::OnClickConfirm);
    UpdateClubMarkTable();
    UpdateAllItemRefresh();
}

void PopupClubMark::UpdateClubMarkTable() { clubMarkList = marksInOrder(); }

// Serves the first fill and each click. Going through the rows again also takes the highlight off
// the mark chosen before.
void PopupClubMark::UpdateAllItemRefresh() {
    const auto fill = [this](ClubMarkThumbnail& row, int mark) {
        row.SetData(mark);
        row.SetSelect(mark == m_Select_Mark_Id);
        // The handler carries its mark by value, so it is set again whenever a row is filled.
        onClick(row.object().get<engine::Button>(), this, [this, mark] { OnItemClicked(mark); });
    };
    // Stay keeps the scroll position, or the list would jump on a click.
    m_ClubListView.Show<ClubMarkThumbnail>("ClubMarkThumbnail", clubMarkList, fill, CUIListView::Scroll::Stay);
}

void PopupClubMark::OnItemClicked(int markId) {
    m_Select_Mark_Id = markId;
    UpdateAllItemRefresh();
}

// 0 means that no row was clicked; the button then works like Cancel.
void PopupClubMark::OnClickConfirm() { m_Select_Mark_Id == 0 ? OnClickClose() : Answer(ACT_CONFIRM, m_Select_Mark_Id); }

}  // namespace zorvane

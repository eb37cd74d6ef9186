#include "game/ui/community/club/club_forms.h"

#include "engine/base/text.h"
#include "game/app/common/check_string_filter.h"
#include "game/app/common/constants.h"
#include "game/app/common/zorvane_util.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/vocabulary.h"
#include "game/net/requests/club_requests.h"
#include "game/tables/mission_records.h"
#include "game/ui/community/club/club_looks.h"
#include "game/ui/framework/window_manager.h"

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

std::vector<int> marksInOrder() {
    std::vector<int> marks;
    for (const auto& row : tables().GetTableData<TABLEDATA::JClubMark>()) marks.push_back(row->Id);
    std::ranges::stable_sort(marks, {}, [](int id) { return tables().GetClubMarkData(id)->SortNumber; });
    return marks;
}

bool showFoundingCost(CostLine& line) {
    const auto settings = tables().GetClubSettingData();
    return line.Show(ProductType::GOODS, settings->ClubCreateGoodsId, settings->ClubCreateGoodsCount);
}

}  // namespace

std::string_view whyClubNameIsRefused(std::string_view name) {
    using namespace Constants;
    if (engine::unitCount(name) <= 1) return "ToastMsg_BlankNickname";
    if (!CCheckStringFilter::checkLengthAndSpecialChar(name, MIN_CLUB_NAME_LENGTH, MAX_CLUB_NAME_LENGTH, false))
        return "ToastMsg_InputSymbolClubName";
    return ZorvaneUtil::TextFilterCheck(name) ? "ToastMsg_SlangClubName" : "";
}

void ClubForm::Init() {
    PopupBase::Init();
    onClick(m_btnCancel, this, &ClubForm::OnClickClose);
    onClick(m_btnConfirm, this, &ClubForm::OnClickConfirm);
    onClick(m_btnChangeMark, this, &ClubForm::OnClickChangeMark);
    onClick(m_Condition_Join_Left, this, &ClubForm::OnClickJoinLeft);
    onClick(m_Condition_Join_Right, this, &ClubForm::OnClickJoinRight);
}

void ClubForm::OnClickJoinRight() {
    m_ClubInfo.joinType = m_ClubInfo.joinType == 0 ? 1 : 0;
    UpdateView();
}

void ClubForm::OnClickChangeMark() {
    if (const auto picker = windows().ShowPopup<PopupClubMark>())
        picker->ACT_CONFIRM = bound(this, [this](int mark) {
            m_ClubInfo.mark = mark;
            UpdateView();
        });
}

void ClubForm::UpdateView() {
    showClubMark(m_txtMark, m_ClubInfo.mark);
    setText(m_Condition_Join_Value, joinTypeText(m_ClubInfo.joinType));
}

const GuildInfo& ClubForm::filledIn() {
    m_ClubInfo.intro = ZorvaneUtil::TextFilterChange(m_InputDesc->value());
    m_ClubInfo.notice = ZorvaneUtil::TextFilterChange(m_InputNotice->value());
    return m_ClubInfo;
}

void PopupClubCreate::Init() {
    ClubForm::Init();
    showFoundingCost(*m_Cost);
    if (const auto marks = marksInOrder(); m_ClubInfo.mark == 0 && !marks.empty()) m_ClubInfo.mark = marks.front();
    UpdateView();
}

void PopupClubCreate::OnClickConfirm() {
    m_ClubInfo.name = m_InputName->value();
    if (const auto why = whyClubNameIsRefused(m_ClubInfo.name); !why.empty()) return toast(why);
    const auto popup = windows().ShowPopup<PopupClubCreateConfirm>();
    if (!popup) return;
    popup->SetData(filledIn());
    popup->ACT_CREATE = bound(this, [this](GuildInfo info) { RequestClubCreate(info); });
}

void PopupClubCreate::RequestClubCreate(const GuildInfo& info) {
    const Action<> close = bound(this, [this] { OnClickClose(); });
    const auto finish = [tell = ACT_CREATE, close](ResponseResult result) {
        if (result != ResponseResult::OK) return;
        tell();
        close();
    };
    testPhotonServer::RequestClubCreate(info.name, info.mark, eClubEntryState(info.joinType), info.intro, info.notice,
                                        finish);
}

void PopupClubCreateConfirm::Init() {
    PopupBase::Init();
    onClick(m_btnCancel, this, &PopupClubCreateConfirm::OnClickClose);
    onClick(m_btnConfirm, this, &PopupClubCreateConfirm::OnClickConfirm);
}

void PopupClubCreateConfirm::SetData(const GuildInfo& info) {
    m_ClubInfo = info;
    setText(m_Club_Name, escapeMarkup(info.name));
    setText(m_Club_Condition, joinTypeText(info.joinType));
    showClubMark(m_txtMark, info.mark);
    SetButtonEnable(m_btnConfirm, showFoundingCost(*m_Cost));
}

void PopupClubEdit::SetData(const GuildInfo& info) {
    m_ClubInfo = info;
    setText(m_Club_Name, escapeMarkup(info.name));
    m_InputDesc->setValue(info.intro);
    m_InputNotice->setValue(info.notice);
    UpdateView();
}

// The lobby hears of the change also when the form has been closed in between.
void PopupClubEdit::RequestClubUpdate() {
    const Action<> close = bound(this, [this] { OnClickClose(); });
    testPhotonServer::RequestClubUpdate(filledIn(), [tell = ACT_UPDATE, close](bool ok) {
        if (!ok) return;
        tell();
        close();
    });
}

void ClubMarkThumbnail::SetData(int markId) { showClubMark(m_ClubMark, markId); }

void PopupClubMark::Init() {
    PopupBase::Init();
    onClick(m_btnCancel, this, &PopupClubMark::OnClickClose);
    onClick(m_btnChange, this, &PopupClubMark::OnClickConfirm);
    UpdateAllItemRefresh();
}

void PopupClubMark::UpdateAllItemRefresh() {
    const auto fill = [this](ClubMarkThumbnail& row, int mark) {
        row.SetData(mark);
        row.SetSelect(mark == m_Select_Mark_Id);
        onClick(row.object().get<engine::Button>(), this, [this, mark] {
            m_Select_Mark_Id = mark;
            UpdateAllItemRefresh();
        });
    };
    m_ClubListView.Show<ClubMarkThumbnail>("ClubMarkThumbnail", marksInOrder(), fill, CUIListView::Scroll::Stay);
}

void PopupClubMark::OnClickConfirm() { m_Select_Mark_Id == 0 ? OnClickClose() : Answer(ACT_CONFIRM, m_Select_Mark_Id); }

}  // namespace zorvane

/*
 * Fills the result screen for two kinds of draws: characters with equipment, and goods. SetData
 * turns what was drawn into results and hands them to the base, which lays out and reveals the
 * tiles. The first window can also present results one by one in a popup and announces legends in
 * the chat through the queue m_unannounced. It serves the tutorial's draw too, which can be rolled
 * again until it is kept; m_ResetMaraInfo holds a value for as long as that mode lasts.
 */
#include "game/ui/shop/gacha/gacha_result_window.h"

#include "game/account/zv_user_data.h"
#include "game/app/common/constants.h"
#include "game/app/phone/attribution.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/gacha_requests.h"
#include "game/ui/community/chat/zv_chat_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"
#include "game/ui/shop/gacha/gacha_rules.h"
#include "game/ui/shop/gacha/gacha_shows.h"
#include "game/ui/shop/gacha/popup_gacha_confirm.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::Ref;

COMPONENT(GachaResultWindow)
COMPONENT(GachaResultWindow_Item)

namespace {

// The character's id; none for every other result.
std::optional<int> legendOf(const GachaResult& result) {
    // Equipment of any rarity gives none, as does a character below kLegendRarity.
    const auto* character = std::get_if<Row<JCharacterData>>(&result);
    return character && (*character)->Rarity >= kLegendRarity ? std::optional((*character)->Id) : std::nullopt;
}

void announce(int characterId) {
    if (const auto chat = zvChatManager::Instance()) chat->SendChatMessageAchieve(characterId);
}

void toLobby() { windows().PushWindow(EWINDOW_NAME::LobbyWindow); }

// The server still holds the draw, and the lobby begins its group of the tutorial anew.
void breakOffTutorialDraw() {
    TutorialManager::ins()->Clear();
    toLobby();
}

void keepTutorialDraw() {
    // The handler captures nothing of the window, so it can still run after the window has gone.
    testPhotonServer::RequestGachaTutorialConfirm([](bool isSuccess) {
        if (!isSuccess) return breakOffTutorialDraw();
        SendAFUnique(eAppsFlyerUnique::TenGacha_Done);
        // The tutorial hears of the kept draw before the lobby is opened.
        TutorialManager::ins()->OnCustomEvent("GachaTutorial");
        toLobby();
    });
}

}  // namespace

void GachaResultWindow::Init(Ref<BaseMainWindow> parent) {
    GachaResultBase::Init(parent);
    onClick(m_btnResetMaraGacha, this, &GachaResultWindow::OnClickResetMaraGacha);
    onClick(m_btnResetMaraConfirm, this, &GachaResultWindow::OnClickResetMaraConfirm);
}

void GachaResultWindow::OnExitWindow() {
    GachaResultBase::OnExitWindow();
    m_ResetMaraInfo.reset();
    // Legends whose tiles were not yet revealed are still announced. With three in the queue and
    // one revealed, the other two follow here.
    std::ranges::for_each(std::exchange(m_unannounced, {}), announce);
}

void GachaResultWindow::SetData(int GatchaGroupId, int count, const RewardDatabase& rewardData) {
    m_GachaConfig = tables().GetGatchaConfigData(GatchaGroupId);
    m_GachaCount = count;
    const zvUserData& owned = account().userData;
    std::vector<GachaResult> results;
    // Characters come before equipment, and a character without a table row gets no tile.
    for (const UserCharacterExp& drawn : rewardData.characterList)
        if (const Row<JCharacterData> row = tables().GetCharacterData(drawn.characterId)) results.emplace_back(row);
    // Looked up among the account's own items, so the drawn equipment must have been added there
    // before this call.
    for (const UserEquipItem& drawn : rewardData.equipItemList)
        if (const UserEquipmentPtr item = owned.GetUserEquipmentItem(drawn.sn)) results.emplace_back(item);

    // The queue holds the legends in the order of their tiles, which lets revealed take them from
    // the front.
    m_unannounced.clear();
    for (const GachaResult& result : results)
        if (const auto legend = legendOf(result)) m_unannounced.push_back(*legend);
    ShowGachaResultItem(std::move(results));
}

void GachaResultWindow::showDrawnAgain(const RewardDatabase& reward, const std::vector<int>&) {
    // The reward is captured by copy, because the callback runs after the show, when the caller's
    // reference may be gone.
    m_show = playShow<PopupGachaStart>(
        bound(this, [this, reward] { SetData(m_GachaConfig->Id, m_GachaCount, reward); }), &reward);
}

void GachaResultWindow::OnClickAllOpen() {
    // In this state the back key goes on to AllOpenItem if no show is open to take it.
    m_eState = eState::Opening;
    hide(m_btnAllOpen);
    m_curOpenResult = 0;
    m_show = m_PopupGachaOpen = windows().ShowPopup<PopupGachaOpen>();
    // Without the popup the tiles are revealed directly.
    if (!m_PopupGachaOpen) return AllOpenItem();
    // Both handlers are in place before the first result goes in. ACT_NEXT fetches the following
    // result, and ACT_FINISH leads on to the tiles.
    m_PopupGachaOpen->ACT_NEXT = bound(this, &GachaResultWindow::ShowResultOpenPopup);
    m_PopupGachaOpen->ACT_FINISH = bound(this, [this] { AllOpenItem(); });
    ShowResultOpenPopup();
}

void GachaResultWindow::ShowResultOpenPopup() {
    // With 10 results, the first ten calls show places 0 to 9 and the eleventh closes the popup.
    if (m_curOpenResult >= m_results.size()) return m_PopupGachaOpen->OnClickClose();
    const GachaResult& result = m_results[m_curOpenResult++];
    if (const auto* character = std::get_if<Row<JCharacterData>>(&result))
        m_PopupGachaOpen->SetData(*character);
    else
        m_PopupGachaOpen->SetData(std::get<UserEquipmentPtr>(result));
    if (const auto legend = legendOf(result)) {
        // From here on the popup does the announcing; an empty queue keeps revealed from repeating
        // these legends when the tiles turn.
        m_unannounced.clear();
        announce(*legend);
    }
}

void GachaResultWindow::revealed(const GachaResult& result) {
    // The tutorial's results are never queued by UpdateResemaraResult, so revealing them announces
    // nothing from that draw.
    if (m_unannounced.empty() || !legendOf(result)) return;
    announce(m_unannounced.front());
    m_unannounced.erase(m_unannounced.begin());
}

void GachaResultWindow::showEndButtons(bool shown) {
    // The two sets of buttons exclude each other: cancel and draw again for a normal draw, roll
    // again and keep for the tutorial's.
    GachaResultBase::showEndButtons(shown && !m_ResetMaraInfo);
    show(m_btnResetMaraGacha, shown && m_ResetMaraInfo);
    show(m_lblResetMaraGachaCount, shown && m_ResetMaraInfo);
    show(m_btnResetMaraConfirm, shown && m_ResetMaraInfo);
    UpdateButtonResetMaraGacha();
}

// The tutorial's draw is left only by keeping it.
void GachaResultWindow::backAtEnd() {
    if (!m_ResetMaraInfo) return OnClickCancel();
    // The key can still close a question that is open; with none it does nothing.
    if (const Ref<PopupBase> question = windows().GetCurrentPopup()) question->OnClickClose();
}

void GachaResultWindow::StartResetMara() {
    // Set before the answer arrives, so that the back key and the buttons already follow the
    // tutorial's rules during the wait.
    m_ResetMaraInfo.emplace();
    RequestGachaTutorialRolling();
}

void GachaResultWindow::RequestGachaTutorialRolling() {
    testPhotonServer::RequestGachaTutorialRolling(bound(this, [this](bool isSuccess, const ResGachaTutorialInfo* info) {
        if (!isSuccess || !info) return breakOffTutorialDraw();
        UpdateResetMara(*info);
    }));
}

void GachaResultWindow::UpdateResetMara(const ResGachaTutorialRolling& info) {
    // Stored before InitView, which reaches UpdateButtonResetMaraGacha through showEndButtons and
    // so writes the new count.
    m_ResetMaraInfo = info;
    InitView();
    m_show = playShow<PopupGachaStart>(bound(this, &GachaResultWindow::UpdateResemaraResult), info.CharacterId);
}

void GachaResultWindow::UpdateResemaraResult() {
    // The window may have been left during the show, which ends the mode.
    if (!m_ResetMaraInfo) return;
    std::vector<GachaResult> results;
    for (const int id : m_ResetMaraInfo->CharacterId)
        if (const Row<JCharacterData> row = tables().GetCharacterData(id)) results.emplace_back(row);
    ShowGachaResultItem(std::move(results));
}

void GachaResultWindow::UpdateButtonResetMaraGacha() {
    if (!m_ResetMaraInfo) return;
    // With a total of 10 and a ResetCount of 3 the label reads "7/10" in white; at 10 it reads
    // "0/10" in red and the button is disabled.
    const int total = tables().GetGlobalData()->GachaTutorialCount, left = total - m_ResetMaraInfo->ResetCount;
    ZorvaneUtil::SetButtonEnable(m_btnResetMaraGacha, left > 0);
    setText(m_lblResetMaraGachaCount, engine::format("{0}/{1}", left, total));
    m_lblResetMaraGachaCount->setColour(left > 0 ? engine::Colour{1, 1, 1, 1} : Constants::COLOR_TEXT_RED);
}

void GachaResultWindow::OnClickResetMaraGacha() {
    if (!m_ResetMaraInfo || m_ResetMaraInfo->ResetCount < 1) return;
    const auto question = windows().ShowPopup<PopupTutorialGachaRollingConfirm>();
    if (!question) return;
    question->SetData(m_ResetMaraInfo->ResetCount);
    // Confirming takes the same path as the first roll, so a failure here also breaks off the
    // tutorial's draw.
    question->ACT_CONFIRM = bound(this, &GachaResultWindow::RequestGachaTutorialRolling);
}

void GachaResultWindow::OnClickResetMaraConfirm() {
    // A free function, not bound to the window, as keeping the draw needs nothing from it.
    if (const auto question = windows().ShowPopup<PopupTutorialGachaConfirm>())
        question->ACT_CONFIRM = keepTutorialDraw;
}

void GachaResultWindow_Item::SetData(Row<JGacha_ConfigData> config, const std::vector<int>& resultIds) {
    m_GachaConfig = std::move(config);
    // Counts the ids, including one without a row that gets no tile, so a repeated draw asks for
    // the same number.
    m_GachaCount = static_cast<int>(resultIds.size());
    std::vector<GachaResult> results;
    for (const int id : resultIds)
        if (const Row<JGacha_ItemData> row = tables().GetGatchaItemData(id)) results.emplace_back(row);
    ShowGachaResultItem(std::move(results));
}

void GachaResultWindow_Item::showDrawnAgain(const RewardDatabase&, const std::vector<int>& resultIds) {
    // The goods are known by their ids alone, so the reward is not used. The ids are copied to
    // outlast this call until the show ends.
    m_show = playShow<PopupGachaStart_SubItem>(bound(this, [this, resultIds] { SetData(m_GachaConfig, resultIds); }));
}

}  // namespace zorvane

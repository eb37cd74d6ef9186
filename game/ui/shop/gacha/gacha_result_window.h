#pragma once

#include "game/net/protocol/shop_records.h"
#include "game/ui/shop/gacha/gacha_result_base.h"

namespace zorvane {

class PopupGachaOpen;

// The result of a character draw, presented one by one or all at once; legends are announced in the chat. It also shows
// the tutorial's draw, which may be repeated a few times before it is kept.
class GachaResultWindow : public GachaResultBase {
    FIELDS(GachaResultWindow, GachaResultBase, m_btnResetMaraGacha, m_lblResetMaraGachaCount, m_btnResetMaraConfirm)
public:
    using GachaResultBase::Init;
    void Init(engine::Ref<BaseMainWindow> parent) override;
    void OnExitWindow() override;

    // The account has taken the bundle.
    void SetData(int GatchaGroupId, int count, const RewardDatabase& rewardData);
    void OnClickAllOpen() override;

    void StartResetMara();
    void RequestGachaTutorialRolling();
    void UpdateResetMara(const ResGachaTutorialRolling& info);
    void OnClickResetMaraGacha();
    void OnClickResetMaraConfirm();

private:
    void showDrawnAgain(const RewardDatabase& reward, const std::vector<int>& resultIds) override;
    void revealed(const GachaResult& result) override;
    void showEndButtons(bool shown) override;
    void backAtEnd() override;

    void ShowResultOpenPopup();
    void UpdateResemaraResult();
    void UpdateButtonResetMaraGacha();

    engine::Ref<engine::Button> m_btnResetMaraGacha, m_btnResetMaraConfirm;
    engine::Ref<engine::Label> m_lblResetMaraGachaCount;

    engine::Ref<PopupGachaOpen> m_PopupGachaOpen;
    size_t m_curOpenResult = 0;
    // The legends that are still to be announced. Once one has been presented, those that are skipped are not.
    std::vector<int> m_unannounced;
    std::optional<ResGachaTutorialRolling> m_ResetMaraInfo;  // while the tutorial's draw is shown
};

// The result of an item draw, revealed all at once.
class GachaResultWindow_Item : public GachaResultBase {
    FIELDS(GachaResultWindow_Item, GachaResultBase)
public:
    // The ids are those of JGacha_Item, one for each draw.
    void SetData(Row<JGacha_ConfigData> config, const std::vector<int>& resultIds);

private:
    void showDrawnAgain(const RewardDatabase& reward, const std::vector<int>& resultIds) override;
};

}  // namespace zorvane

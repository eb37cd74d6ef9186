#pragma once

#include "engine/base/dates.h"
#include "engine/widgets/basic_widgets.h"
#include "game/tables/row.h"
#include "game/ui/shop/buying/shop_product.h"
#include "game/ui/shop/buying/store_popup.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

struct JGoldenPassData;

// An end that lies further off is not counted down to.
inline constexpr int kMostDaysTold = 999;

// What is left of an offer of the pass, in its largest unit; from 0 on the notice that it is over.
std::string passTimeText(engine::TimeSpan left);

// Offers the two packages that open a season's high rewards.
class PopupGoldenPassUpgrade : public StorePopup {
    FIELDS(PopupGoldenPassUpgrade, StorePopup, m_txtLoadFrame, m_btnPackage_1, m_btnPackage_2, m_Timer)
public:
    void Init() override;
    void SetData(int _id);  // of the season

    void UpdateTimer();
    void UpdateTimer(engine::Ticks _endTime);
    void UpdatePackageButton();
    void OnClickPackage_1() { buy(m_package_1); }
    void OnClickPackage_2() { buy(m_package_2); }
    static ShopProduct ConvertPackageData(const JPackage& data);
    void PurchaseGoldenPassUpgradeFinish();

    engine::Action<> ACT_CONFIRM;  // the pass has been upgraded and fetched again

private:
    void buy(const Row<JPackage>& package);
    void reloadAndClose();

    engine::Ref<engine::Texture> m_txtLoadFrame;
    engine::Ref<engine::Button> m_btnPackage_1, m_btnPackage_2;
    engine::Ref<engine::Label> m_Timer;
    Row<JPackage> m_package_1, m_package_2;
};

// Tells that the pass has been upgraded.
class PopupGoldenPassUpgradeFinish : public PopupBase {
    FIELDS(PopupGoldenPassUpgradeFinish, PopupBase, m_BtnConfirm)
public:
    void Init() override;
    void destroyed() override;

    engine::Action<> ACT_FINISH;  // when it is gone, unless its scene ends

private:
    engine::Ref<engine::Button> m_BtnConfirm;
};

// Sells the next level of the pass for gems.
class PopupGoldenPassLevelUp : public PopupConfirm {
    FIELDS(PopupGoldenPassLevelUp, PopupConfirm, m_MsgLabel, m_TipLabel, m_CurLevelLabel, m_NextLevelLabel)
public:
    void SetData(Row<JGoldenPassData> inTableData, int inCurLevel);
    void OnClickConfirm() override;

    engine::Action<> ACT_Update;  // the level has been bought

private:
    engine::Ref<engine::Label> m_MsgLabel, m_TipLabel, m_CurLevelLabel, m_NextLevelLabel;
    Row<JGoldenPassData> m_refTableData;
};

// For a request of the pass that is answered with `INVALID_DATE`: tells so, and leads to the lobby.
void showSeasonOver();

}  // namespace zorvane

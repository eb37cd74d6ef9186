#pragma once

// Everybody may stake gold on one club of each pair in the semi-final and the final.

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/club_battle_records.h"
#include "game/ui/framework/popup_base.h"

namespace zorvane {

// The largest stake: whole steps of the smallest one, and never less than that.
int mostStake(int least, int cap, int held);

// One club of a pair.
class ClubCheerTeam : public engine::Component {
    FIELDS(ClubCheerTeam, engine::Component, m_TxMark, m_LbRank, m_LbLevel, m_LbName, m_LbRecord, m_LbBattlePower,
           m_LbPoint, m_LbAttack, m_LbStar, m_BtnCheer, m_ObjCheer, m_ObjScore)
public:
    void SetInfo(const GuildCheerInfo& club);

    engine::Ref<engine::Button> m_BtnCheer;
    engine::Ref<engine::Object> m_ObjCheer, m_ObjScore;

private:
    engine::Ref<engine::Texture> m_TxMark;
    engine::Ref<engine::Label> m_LbRank, m_LbLevel, m_LbName, m_LbRecord, m_LbBattlePower, m_LbPoint, m_LbAttack,
        m_LbStar;
};

// A pair, with the buttons for cheering before its battle and with the score during it. Its sides are 1 and 2.
class ClubMatchingCheer : public engine::Component {
    FIELDS(ClubMatchingCheer, engine::Component, m_TeamA, m_TeamB)
public:
    struct ClubCheerInfo {
        GuildCheerInfo m_Guild;
        bool isCheer = false;  // the player has cheered for it
    };
    struct Guild {
        ClubCheerInfo m_TeamA, m_TeamB;
    };

    // `inOnFinish` hears of a cheer that has failed.
    void SetData(const Guild& guild, int cheerTeam, engine::Action<bool> inOnFinish);
    void OnClickCheerA() { PopupClubCheerSum(1); }
    void OnClickCheerB() { PopupClubCheerSum(2); }

    void created() override { SetButton(); }

private:
    void SetInfo();
    void SetButton();
    void SetCheerButton(int cheerTeam);
    void PopupClubCheerSum(int number);
    void cheer(int number, int gold);

    engine::Ref<ClubCheerTeam> m_TeamA, m_TeamB;
    Guild m_Guild;
    engine::Action<bool> m_inOnFinish;
};

class PopupClubCheer : public PopupBase {
    FIELDS(PopupClubCheer, PopupBase, m_Parent, m_lblTitle, m_LbDesc, m_LbGuildBattle, m_LbGuildBattleTime, m_LbOnging,
           m_ObjTime, Footer)
public:
    // A pair with an unknown club is left out. `_isFinish` hears false when a cheer has failed; the popup then closes.
    void SetData(const ResHighRankGuildList& highRankGuildList, engine::Action<bool> _isFinish);
    int GetCheerIndex(int index) const;
    void ClubCheerCheck(bool isResult);

private:
    void TeamCreate();
    void SetLabel();
    void SetTime();

    engine::Ref<engine::Object> m_Parent, m_ObjTime, Footer;
    engine::Ref<engine::Label> m_lblTitle, m_LbDesc, m_LbGuildBattle, m_LbGuildBattleTime, m_LbOnging;
    std::vector<ClubMatchingCheer::Guild> m_GuildList;
    engine::Action<bool> m_isFinish;
};

// Asks how much gold to stake.
class PopupClubCheerSum : public PopupBase {
    FIELDS(PopupClubCheerSum, PopupBase, m_Slider, m_lbGold, m_lblTotalGold, m_btnPlus, m_btnMinus, m_btnCancel,
           m_btnConfirm)
public:
    void Init() override;
    void SetInfo(int teamNumber, engine::Action<int, int> isAction);  // (side, gold)

    void OnClickPlus();
    void OnClickMinus();
    void OnChangeSlider();
    void OnClickDecide();

private:
    void SetButton();
    void UpdateSlide();
    bool isUserGold() const;  // enough for the smallest stake

    engine::Ref<engine::Slider> m_Slider;
    engine::Ref<engine::Label> m_lbGold, m_lblTotalGold;
    engine::Ref<engine::Button> m_btnPlus, m_btnMinus, m_btnCancel, m_btnConfirm;

    int SelectGold = 0, SelectMinGold = 1, SelectMaxGold = 1;
    int m_TeamNumber = 0;
    engine::Action<int, int> m_DecideAction;
};

}  // namespace zorvane

#pragma once

#include "game/ui/leagues/away/tickets.h"
#include "game/ui/widgets/hold.h"
#include "game/ui/widgets/scopes.h"
#include "game/ui/widgets/tooltips/tool_tip_base.h"

namespace zorvane {

// A ticket's picture, which explains itself while it is held.
class AwayTicket : public engine::Component {
    FIELDS(AwayTicket, engine::Component, m_Thumb)
    HANDLERS(OnPress)
public:
    void SetData(UserInvitationPtr ticket);
    const UserInvitationPtr& GetData() const { return m_Data; }
    void OnPress(bool isPress);
    void disabled() override { m_ToolTipAwayTicket.close(); }
    engine::Action<bool> ACT_PRESS;

protected:
    virtual float holdTime() const;
    bool isSlectToolTip = true;

private:
    engine::Ref<engine::Texture> m_Thumb;
    UserInvitationPtr m_Data;
    Hold m_hold;
    ScopedObject m_ToolTipAwayTicket;
};

// A ticket in a list.
class InvitationThumbnail : public AwayTicket {
    FIELDS(InvitationThumbnail, AwayTicket, m_Select, m_Lock)
public:
    using Click = engine::Action<int, UserInvitationPtr>;

    void Init();
    void UpdateButton(int index, UserInvitationPtr ticket, Click click, int selectedIndex, bool hasToolTip);
    void SetSelect(bool isSelect) { show(m_Select, isSelect); }
    bool GetSelect() const { return m_Select->activeSelf(); }
    void SetLock(bool isLock) { show(m_Lock, isLock); }
    bool GetLock() const { return m_Lock->activeSelf(); }
    void OnClickThumb();
    void created() override { Init(); }
    Click ACT_CLICK;

private:
    float holdTime() const override;

    engine::Ref<engine::Object> m_Select, m_Lock;
    int m_Index = 0;
};

// The menu of an order button: by grade or by region. Any touch ends it.
class InvitationOrder : public engine::Component {
    FIELDS(InvitationOrder, engine::Component, m_BtnBack, m_BtnGrade, m_BtnArea)
public:
    static void OpenOver(const engine::Ref<engine::Button>& orderButton, engine::Action<eInvitationOrder> chosen);
    void started() override;
    void disabled() override { object().destroy(); }
    engine::Action<eInvitationOrder> ACT_CLICK;

private:
    void choose(eInvitationOrder order);

    engine::Ref<engine::Button> m_BtnBack, m_BtnGrade, m_BtnArea;
};

// One of the rewards that a ticket may bring, with its chance.
class InvitationReward : public engine::Component {
    FIELDS(InvitationReward, engine::Component, m_LbName, m_LbDesc, m_RewardThum)
public:
    void SetThumbnail(int index, const RewardInfo& reward);

private:
    engine::Ref<engine::Label> m_LbName, m_LbDesc;
    engine::Ref<RewardThumbnail> m_RewardThum;
};

class ToolTipAwayTicket : public ToolTipCard {
    FIELDS(ToolTipAwayTicket, ToolTipCard, m_LbName, m_LbPower, m_LbStadium, m_TxTickect, m_Rewards)
public:
    // `position` is that of the ticket's card in the world.
    void SetData(const UserInvitationInfoData& ticket, engine::Vec3 position);

private:
    void SetRewardItem(const AwayGameTicket& ticket);

    engine::Ref<engine::Label> m_LbName, m_LbPower, m_LbStadium;
    engine::Ref<engine::Texture> m_TxTickect;
    engine::Ref<RewardRow> m_Rewards;
};

}  // namespace zorvane

#pragma once

// The popups that change a job or the list on the server.

#include "game/ui/missions/arbeit/arbeit_views.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

class CostLine;
enum class GoodsId : int;

// Confirming sends a request. Once that is granted the opener's action runs and the popup closes.
class PopupArbeitAction : public PopupConfirm {
    FIELDS(PopupArbeitAction, PopupConfirm)
public:
    void OnClickConfirm() override;

protected:
    using Done = engine::Action<bool>;
    // May tell the player why not instead.
    virtual void send(Done done) = 0;
    virtual void refused() {}  // it stays for another try
};

class PopupArbeitStart : public PopupArbeitAction {
    FIELDS(PopupArbeitStart, PopupArbeitAction, m_Facts)
public:
    void SetData(const ArbeitInfo& job, std::vector<int64_t> characterSns);

private:
    void RequestArbeitStart(Done done);
    void send(Done done) override { RequestArbeitStart(std::move(done)); }
    void refused() override { OnClickClose(); }  // back to the team

    engine::Ref<ArbeitFacts> m_Facts;
    ArbeitInfo m_info;
    std::vector<int64_t> m_listCharSn;
};

class PopupArbeitCancel : public PopupArbeitAction {
    FIELDS(PopupArbeitCancel, PopupArbeitAction)
public:
    void SetData(const ArbeitInfo& job, engine::Action<> cancelled);

private:
    void send(Done done) override;

    ArbeitInfo m_ArbeitInfo;
};

class PopupArbeitUnLock : public PopupArbeitAction {
    FIELDS(PopupArbeitUnLock, PopupArbeitAction, m_Cost)
public:
    void SetData(int index, engine::Action<> finish);

private:
    void send(Done done) override;

    engine::Ref<CostLine> m_Cost;
    int m_Index = 0;
};

// Draws the idle jobs anew, for friend points or for gems.
class PopupArbeitListChange : public PopupArbeitAction {
    FIELDS(PopupArbeitListChange, PopupArbeitAction, m_Friend, m_Gem)
public:
    void Init() override;
    void SetData(engine::Action<> change) { ACT_CONFIRM = std::move(change); }
    void OnClickFriend();
    void OnClickGem();

private:
    void send(Done done) override;
    void SetLabel();
    void SetButton();
    void choose(GoodsId goods);

    engine::Ref<engine::Button> m_Friend, m_Gem;  // each with a cost line and the children "Select" and "Black"
    GoodsId m_GoodsID{};
};

// Who works on a job and for how long still. Leads to its cancellation.
class PopupArbeitProgressInfo : public PopupBase {
    FIELDS(PopupArbeitProgressInfo, PopupBase, m_Facts, m_TimeBar, m_TfCharParent, m_BtnCancel, m_BtnConfirm)
public:
    void Init() override;
    void SetData(const ArbeitInfo& job, engine::Action<> cancelled);
    void OnClcikArbeitCancel();

private:
    UserCharacters GetWorkingChar() const;
    void SetCharList();

    engine::Ref<ArbeitFacts> m_Facts;
    engine::Ref<ArbeitTimeBar> m_TimeBar;
    engine::Ref<engine::Object> m_TfCharParent;
    engine::Ref<engine::Button> m_BtnCancel, m_BtnConfirm;
    ArbeitInfo m_ArbeitInfo;
    engine::Action<> m_ActCancel;
};

}  // namespace zorvane

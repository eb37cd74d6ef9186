/*
 * Declares the athletic event's team editor and the notice, shared with the event's window, that
 * the event is over. The overrides supply the base editor with the team and take its changes; the
 * window calls SetData with fresh entry counts and sets ACT_UPDATE to learn that the event has
 * ended.
 */
#pragma once

#include "game/ui/relay_raid/popup_team_editor.h"

namespace zorvane {

struct AthleticInfo;

void tellAthleticIsOver(engine::Action<> confirmed);

// Builds the team of six for the athletic event, and starts its match.
class PopupAthleticTeam : public PopupTeamEditor {
    FIELDS(PopupAthleticTeam, PopupTeamEditor, m_btnTeamMark, m_Athletic_Target, m_lblStartGoods, m_TeamMarkAdvice,
           m_btnTeamMarkAdvice, m_btnTeamMarkAdviceBack)

public:
    void Init() override;
    void SetData(const AthleticInfo& info);
    void ShowStartAnimationFinish() override;
    void Refresh() override;
    void SetPause() override;

    engine::Action<> ACT_UPDATE;  // the event is over

private:
    std::vector<TeamDraft> teams() const override;
    void store(const TeamDraft& team) override;
    void RefreshTeamMember() override;
    int battlePower() const override;
    int teamMark() const override;
    void UpdateStartButton() override;
    void OnClickStart() override;

    void OnClickTeamMark();
    void showAdvice(bool isShown);
    void toastOverTarget(std::string_view textId);
    bool CheckAthleticResult(int result);

    engine::Ref<engine::Button> m_btnTeamMark, m_btnTeamMarkAdvice, m_btnTeamMarkAdviceBack;
    engine::Ref<engine::Object> m_Athletic_Target, m_TeamMarkAdvice;
    engine::Ref<engine::Label> m_lblStartGoods;
    // Set by SetData: marks reached less tickets used. A start needs at least 1.
    int m_AbleCount = 0;  // entries
    // True while a toast is up in the target's place; Refresh then keeps the target hidden.
    bool m_isUseToast = false;
};

}  // namespace zorvane

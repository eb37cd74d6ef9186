/*
 * Collects finished jobs and shows what they paid. Callers ask hasRoomFor first, since collectJobs
 * does not check for room itself. A granted request opens PopupArbeitReward, and closing that one
 * shows PopupArbeitLevelUp if the level has risen. The level from before the request is handed
 * along through the callbacks, because the account holds the new one by then.
 */
#include "game/ui/missions/arbeit/arbeit_rewards.h"

#include "engine/base/format.h"
#include "engine/motion/animator.h"
#include "game/account/areas/user_data_arbeit.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/arbeit_requests.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/stages/entry/start_checks.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

COMPONENT(PopupArbeitReward)
COMPONENT(PopupArbeitLevelUp)

namespace {

void showNewLevel(int levelBefore) {
    const int level = account().arbeit.Level;
    if (level <= levelBefore) return;
    if (const auto popup = windows().ShowPopup<PopupArbeitLevelUp>()) popup->SetData(levelBefore, level);
}

}  // namespace

bool hasRoomFor(const ArbeitJob& job) {
    // A job without a reward counts as NONE and passes, as does any type that needs no room of its
    // own.
    switch (job.reward ? job.reward->type : ProductType::NONE) {
        case ProductType::CHARACTER:
            return passes({hasCharacterRoom()});
        case ProductType::EQUIP_ITEM:
            return passes({hasEquipmentRoom()});
        case ProductType::AWAY_GAME_TICKET:
            return passes({hasTicketRoom()});
        default:
            return true;
    }
}

void collectJobs(std::vector<ArbeitInfo> jobs, engine::Action<> collected) {
    std::vector<int> indexes;
    // The indexes are gathered before the lambda below moves `jobs` away. It keeps the old records
    // because the popup still has to show them after the reply.
    for (const ArbeitInfo& job : jobs) indexes.push_back(job.index);
    testPhotonServer::RequestArbeitReward(indexes, [jobs = std::move(jobs), collected](int levelBefore, bool ok) {
        if (!ok) return;
        if (const auto popup = windows().ShowPopup<PopupArbeitReward>())
            popup->SetData(jobs, [levelBefore] { showNewLevel(levelBefore); });
        // Runs even when the popup could not be shown, but not after a failed request.
        collected();
    });
}

void PopupArbeitReward::SetData(const std::vector<ArbeitInfo>& jobs, engine::Action<> finish) {
    m_actFinish = std::move(finish);
    RewardInfos rewards;
    int exp = 0;
    for (const ArbeitInfo& record : jobs) {
        const ArbeitJob job(record);
        if (job.reward) rewards.push_back(*job.reward);
        // Experience counts for each job, including one without a reward.
        exp += job.row->ArbeitExp;
    }
    m_Rewards->Show(rewards);
    setText(m_LbReliablilityValue, engine::format("+{0}", exp));
    run(SetButtonActive());
}

engine::Routine PopupArbeitReward::SetButtonActive() {
    const auto reveal = [this](bool isRevealed) {
        show(m_LbDesc2, isRevealed);
        show(m_btnClose, isRevealed);
        show(m_BtnConfirm, isRevealed);
    };
    reveal(false);
    // playThrough gives up if the animation does not start, so the buttons come back in that case
    // too.
    co_await playThrough(m_AniArbeitReward, "reward", "ArbeitReward");
    reveal(true);
}

void PopupArbeitReward::SetClose() {
    PopupBase::SetClose();
    // The action is taken out of the field before it runs, so closing again cannot run it twice.
    // The base closes first, and the level popup follows.
    std::exchange(m_actFinish, {})();
}

void PopupArbeitLevelUp::SetData(int levelBefore, int level) {
    setText(m_LbLevel, levelText(level));
    m_NowLevel->Show(levelBefore);
    m_NextLevel->Show(level);
}

}  // namespace zorvane

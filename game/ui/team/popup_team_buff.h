#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/team/team_buffs.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class PlayerThumbnail;
struct JTeamChallengeData;
struct ResAwayGameEnemyInfo;

// One buff: its kind, name and effect, and for friends and double shots those who bring it.
class PopupTeamBuffItem : public engine::Component {
    FIELDS(PopupTeamBuffItem, engine::Component, m_lblTitle, m_txtIcon, m_lblName, m_lblDesc, m_Thumbs, m_Names)
public:
    using eViewType = TeamBuff::Kind;

    void SetData(const TeamBuff& buff);

private:
    void SetTeamMark(const TeamBuff& buff) { showBuff(buff); }
    void SetLeaderPassive(const TeamBuff& buff) { showBuff(buff); }
    void SetTeamBuff(const TeamBuff& buff) { showBuff(buff); }
    void SetPersonalBuff(const TeamBuff& buff) { showBuff(buff, buff.members); }
    void SetDoubleShot(const TeamBuff& buff) { showBuff(buff, buff.members); }
    void showBuff(const TeamBuff& buff, const TeamMembers& shown = {});
    void SetView(eViewType kind);
    void showMembers(const TeamMembers& members);

    engine::Ref<engine::Label> m_lblTitle, m_lblName, m_lblDesc;
    engine::Ref<engine::Texture> m_txtIcon;
    std::vector<engine::Ref<PlayerThumbnail>> m_Thumbs;
    std::vector<engine::Ref<engine::Label>> m_Names;  // one for each card
};

// Lists the buffs of the player's team, or of the one that waits in a stage.
class PopupTeamBuff : public PopupBase {
    FIELDS(PopupTeamBuff, PopupBase, m_lblTitle, m_ScrollView)
public:
    void SetData(const TeamPtr& inTeamData);
    void SetData(UserCharacters listPlayer, int64_t leaderSn);
    void UpdateView();

    // Of a stage or floor of any kind.
    template <class Stage>
    void SetDataAway(const Row<Stage>& stage) {
        showEnemies(enemyMembers(stage->EnemyIdList), stage->EnemyTeamMark);
    }
    void SetDataAway(const Row<JTeamChallengeData>& challenge);
    void SetDataAway(const UserInvitationPtr& ticket,
                     const ResAwayGameEnemyInfo* opponent);  // none for a computer team

private:
    enum class Leader { BeforeTeamBuffs, AfterTeamBuffs };
    // Only another player's team has a leader's serial; otherwise the first one leads.
    void showEnemies(const TeamMembers& members, int markId, Leader leader = Leader::BeforeTeamBuffs,
                     int64_t leaderSn = 0);
    void showBuffs(std::string_view titleId, TeamBuffs buffs);

    engine::Ref<engine::Label> m_lblTitle;
    CUIListView m_ScrollView;

    UserCharacters m_listPlayer;
    int64_t m_LeaderSn = 0;
};

}  // namespace zorvane

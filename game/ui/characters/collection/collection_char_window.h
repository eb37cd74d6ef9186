/*
 * Splits the page into a window that remembers what is chosen and two kinds of parts, the slot and
 * the stat view, that keep none of the data they are shown. Init wires the buttons, SetData then
 * names the collection, and clicks lead through private handlers back to RefreshView. The book's
 * data is only read here; taking a reward goes through a request to the server.
 */
#pragma once

#include <memory>
#include <vector>

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/app/state/collection_book.h"
#include "game/ui/framework/base_sub_window.h"
#include "game/ui/widgets/cards/skill_kinds.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

class SkillThumbnail;
class StatRow;
class TabBar;

// One character of a collection, with the reward that waits for having had it.
class CollectionSlot : public engine::Component {
    FIELDS(CollectionSlot, engine::Component, Focus, Thumb, Star, Reward, RewardValue, Disable)
public:
    // Runs for the same slot at each redraw, so it sets its marks both on and off and leaves
    // nothing of the previous character.
    void Show(const CollectionBook::CollectionCharacter& character, bool isSelected);

private:
    engine::Ref<engine::Object> Focus, Reward, Disable;
    engine::Ref<engine::Texture> Thumb;
    engine::Ref<engine::Sprite> Star;
    engine::Ref<engine::Label> RewardValue;
};

// A character at its highest level, before its limits are broken or after so many of them.
class CollectionStatView : public engine::Component {
    FIELDS(CollectionStatView, engine::Component, m_lblLevel, m_lblName, m_txtTeamMark, m_lblTeamName, m_sprElement,
           m_sprAttribute, m_listStar, m_Transcend, m_lblTranscend, m_lblBattlePower, m_listStat)
public:
    // Takes any grade as given; the window keeps it within the character's range.
    void Show(const JCharacterData& row, int transcendGrade);

private:
    engine::Ref<engine::Label> m_lblLevel, m_lblName, m_lblTeamName, m_lblTranscend, m_lblBattlePower;
    engine::Ref<engine::Texture> m_txtTeamMark;
    engine::Ref<engine::Sprite> m_sprElement, m_sprAttribute;
    std::vector<engine::Ref<engine::Sprite>> m_listStar;
    engine::Ref<engine::Object> m_Transcend;
    std::vector<engine::Ref<StatRow>> m_listStat;
};

// A page of the collection book: the characters of one collection, and figure, stats and skills of the selected one.
class CollectionCharWindow : public BaseSubWindow {
    // Names the widgets, which the class's own code uses but never assigns. The fields that hold
    // the page's state are left out.
    FIELDS(CollectionCharWindow, BaseSubWindow, m_Figure, m_Background, m_lblCollectCntCur, m_lblCollectCntMax, m_Tabs,
           m_MessageBox, m_lblMessage, Btn_Left, Btn_Right, m_listSlot, m_StatView, m_btnTranscendLeft,
           m_btnTranscendRight, m_SkillView, m_listSkill, m_btnDuoSkill, m_sprDuoChange, m_ToolTipSlot)
public:
    using BaseSubWindow::Init;
    void Init(engine::Ref<BaseMainWindow> mainWindow) override;
    void OnStartWindow() override;
    void OnExitWindow() override;

    // By their places in the book's list of teams and among that team's collections.
    void SetData(int teamIdx, int index);
    // Does nothing until SetData has found a collection.
    void RefreshView();

private:
    enum class eState { Info, Skill };  // as the tabs stand

    const CollectionBook::CollectionTeamData& team() const;
    Row<JCharacterData> selected() const;
    void SetLeftPanel();
    void SetSlotView();
    void SetSlotItem(int index);
    void SetBackView(const JCharacterData& row);
    void SetFullCharColor(bool isActive);
    void SetMessageBox(const JCharacterData& row);
    void SetStatView(const JCharacterData& row);
    void SetSkillView(const JCharacterData& row);

    void OnClickTabInfo() { openTab(eState::Info); }
    void OnClickTabSkill() { openTab(eState::Skill); }
    void openTab(eState state);
    void OnClickSlot(int index);
    void ReqCollectionCharReward();
    // The protocol number is not used.
    void ResultCollectionCharReward(int protocol, int result, const std::vector<UserGoods>* gains);
    void OnClickTranscendLeft() { stepTranscend(-1); }
    void OnClickTranscendRight() { stepTranscend(1); }
    void stepTranscend(int step);
    void OnClickSkillSpecial();
    // This kind and the next three need no choice and go straight to explain. The special shot
    // first has to decide about the duo, and the double and personal skills have tooltips of their
    // own.
    void OnClickSkillPowerShot() { explain(eSkillKind::POWER_SHOT); }
    void OnClickSkillDefence() { explain(eSkillKind::DEFENCE); }
    void OnClickSkillTRANSCEND() { explain(eSkillKind::TRANSCEND); }
    void OnClickSkillLEADER() { explain(eSkillKind::LEADER); }
    void OnClickSkillDouble();
    void OnClickSkillPersonal();
    void explain(eSkillKind kind);
    void OnClickDuoSkill();
    void OnClickLeft() { turnPage(-1); }
    void OnClickRight() { turnPage(1); }
    void turnPage(int step);

    engine::Ref<engine::Texture> m_Figure, m_Background;
    engine::Ref<engine::Label> m_lblCollectCntCur, m_lblCollectCntMax, m_lblMessage;
    engine::Ref<TabBar> m_Tabs;
    engine::Ref<engine::Object> m_MessageBox, m_SkillView, m_ToolTipSlot;
    engine::Ref<engine::Button> Btn_Left, Btn_Right, m_btnTranscendLeft, m_btnTranscendRight, m_btnDuoSkill;
    // Drawing goes by these slots, so characters beyond their number would not appear.
    std::vector<engine::Ref<CollectionSlot>> m_listSlot;
    engine::Ref<CollectionStatView> m_StatView;
    std::vector<engine::Ref<engine::Object>> m_listSkill;  // an icon and its caption each, by eSkillKind from 1
    engine::Ref<engine::Sprite> m_sprDuoChange;

    // Shared, so the collection stays alive while the page uses it. Null means that there is
    // nothing to draw, and the handlers of slots check for it.
    std::shared_ptr<const CollectionBook::CollectionCharData> m_CollectData;
    // A place in collectionTeams(), not a team's id; 0 is the whole book. It outlives closing, as
    // does the index below.
    int m_TeamIdx = 0;
    int m_CharSelectIdx = 0;  // of the collection
    int m_SelectIDX = 0;      // of the slot
    // The grade previewed on the info tab, from 0 to the selected character's MaxTranscendGrade.
    // The skill tab ignores it and uses a model of grade 1.
    int m_LevelTranscend = 0;
    eState m_State = eState::Info;
    // Only the player's wish; whether the character has a duo shot is checked wherever this is
    // used.
    bool m_isDuoSkillClickAble = false;
    // One holder for the different skill tooltips, closed when the window exits.
    ScopedObject m_ToolTip;
};

}  // namespace zorvane

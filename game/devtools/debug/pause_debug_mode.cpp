/*
 * Builds a debug panel from one table, kRows, whose entries pair a label with a function acting on
 * the running match. DebugPanelKey opens it through DoShowPopup, which stores the managers, has
 * Create build tabs and rows as plain data, has Init wire the widgets and then selects the first
 * tab. All tabs share one set of row widgets: a click is resolved to the current tab's row, whose
 * DoSelect redraws it and runs its effect. A row's index in kRows ties its data to its widget.
 */
#include "game/devtools/debug/pause_debug_mode.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/widgets/grid.h"
#include "game/app/cheats.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/combat_types.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/match/teams/blocks/zv_in_game_ui_playing_block_object.h"
#include "game/match/teams/enemy_ai/zv_in_game_ai_enemy_manager.h"
#include "game/match/teams/team_types.h"
#include "game/match/turns/turn_types.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using namespace engine;

COMPONENT(ZVInGameUIPauseDebugMode)

using DebugPanel = ZVInGameUIPauseDebugMode;

// What a row is called and what it switches.
struct DebugRowKind {
    struct Effect {
        // Plain switches ignore value; rows with a choice receive the current curEnumType in it.
        void (*apply)(DebugPanel& panel, bool on, int value);
        const EnumList& (*values)() = nullptr;  // of a row that also chooses one
    };
    eDebugType type;
    std::string_view label;
    Effect effect;
};

namespace {

using Switches = ZVInGamePlayingManager::DebugSwitch;
using Pattern = UIIconTitleValuePatternObject;

constexpr std::string_view kTemplate = "InGame/IngameMain/UI/ZVInGameUIPauseDebugMode";

// The flag is a template argument, not a capture, because only a captureless lambda converts to
// the plain function pointer in Effect. Without a playing manager the row changes its look but
// switches nothing.
template <bool Switches::*flag>
constexpr DebugRowKind::Effect sets{[](DebugPanel& panel, bool on, int) {
    if (panel.params.playingMgr) panel.params.playingMgr->debugSwitch.*flag = on;
}};

// Extends sets with a choice whose enum type is deduced from the member it writes. The position in
// the list is cast straight to Value, so the enumerators must be numbered from 0 without gaps. The
// choice is stored even while the flag is off.
template <bool Switches::*flag, auto choice, class Value = std::remove_cvref_t<decltype(Switches().*choice)>>
constexpr DebugRowKind::Effect chooses{[](DebugPanel& panel, bool on, int value) {
                                           sets<flag>.apply(panel, on, value);
                                           if (panel.params.playingMgr)
                                               panel.params.playingMgr->debugSwitch.*choice = Value(value);
                                       },
                                       enumList<Value>};

void showStats(DebugPanel&, bool on, int) {
    const auto skills = ZVInGameSkillManager::existing();
    if (skills && skills->LocalMgr()) skills->LocalMgr()->DoShowUISkillDebug(on);
}
void showEnemyAI(DebugPanel&, bool on, int) {
    if (const auto ai = ZVInGameAIEnemyManager::existing()) ai->DoShowUIDebug(on);
}
// This flag is static, so it applies to every block at once and needs no manager.
void showDrags(DebugPanel&, bool on, int) { ZVInGameUIPlayingBlockObject::isShowDebugView = on; }
void killEnemies(DebugPanel& panel, bool on, int) {
    if (panel.params.playingMgr) panel.params.playingMgr->DoActionEnemyAllKillPlay(on);
}
void holdTime(DebugPanel& panel, bool on, int) { panel.HoldTime(on); }
// Written out by hand because the switch belongs to the skill manager, while sets reaches only
// those of the playing manager.
void forceSkills(DebugPanel& panel, bool on, int) {
    if (panel.params.skillMgr) panel.params.skillMgr->debugSwitch.isForceHitSkillProbSuceess = on;
}

using enum eDebugType;
// The position here is the row's number and the index of its widget, so reordering entries
// reorders the list. Create and Init both walk the table, and a new entry needs no further
// registration. Saved strings use the eDebugType number and don't depend on this order.
const DebugRowKind kRows[] = {
    {ShowSimpleCharStat, "캐릭터_상태_뷰 출력", {showStats}},
    {ShowEnemyAI, "적AI_블록_뷰 출력", {showEnemyAI}},
    {ShowOfnBlockDragStatus, "공격_블록_드래그_상태 출력", {showDrags}},
    {EnemyAllKeyPlayMode, "자동 적죽임 모드 활성화", {killEnemies}},
    {ForceOfnActionType, "공격_타입 설정", chooses<&Switches::isForceOffenceType, &Switches::forceOffenceType>},
    {ForceDefActionType, "방어_타입 설정", chooses<&Switches::isForceCatcherAction, &Switches::forceCatcherActionType>},
    {ForceEnemyTargetNo, "적_타겟 설정",
     chooses<&Switches::isForceEnemyTeamTarget, &Switches::forceEnemyTeamTargetNoType>},
    {ForceEnemyShooterNo, "적_공격자 설정",
     chooses<&Switches::isForceEnemyShooterNo, &Switches::forceEnemyShooterNoType>},
    {ForceOfnBlockTimingEventType, "공격블록_타이밍_타입 설정",
     chooses<&Switches::isForceOfnBlockTimingEventResut, &Switches::forceOfnBlockTimingEventResut>},
    {NoUseGameTime, "시간 무시 설정", {holdTime}},
    {ForceNoDamage, "데미지 무시 활성화", sets<&Switches::isForceNoDamage>},
    {ForceNoDamage_MyTeam, "아군_데미지 무시 활성화", sets<&Switches::isForceNoDamage_MyTeam>},
    {ForceSkillProbSuccess, "스킬_발동_확률100% 활성화", {forceSkills}},
    {ForceCaptainSkillGauge, "주장_스킬 활성화", sets<&Switches::isForceTeamPassSkillGauge>},
    {ForceCiritical, "크리_데미지 활성화", sets<&Switches::isForceCritical>},
    {ForcePassSteal, "스틸 활성화", sets<&Switches::isForcePassStill>},
    {ForceSubDamageType_1, "속성_1_데미지 활성화", sets<&Switches::isForceSubDamageType_1>},
    {ForceSubDamageType_2, "속성_2_데미지 활성화", sets<&Switches::isForceSubDamageType_2>},
};

// Opens and closes the panel at a key, where cheats are allowed. The match's scene carries it.
class DebugPanelKey : public Component {
    FIELDS(DebugPanelKey, Component, key)
public:
    void update() override {
        if (!touches().keyDown(key) || !allowsCheats()) return;
        // Only an active panel counts as open; one that was closed but kept in a cache doesn't
        // stop a new opening. The search works because the panel is created below this same
        // object.
        if (const auto open = object().getBelow<DebugPanel>(Search::ActiveOnly)) return open->OnClickCloseButton();
        // Looked up at each opening, so the panel acts on the managers present at that moment. Any
        // of them may be null, which the effects check.
        const DebugPanel::InitParams params{.gameMgr = world().first<ZVInGameManager>(),
                                            .playingMgr = world().first<ZVInGamePlayingManager>(),
                                            .skillMgr = ZVInGameSkillManager::existing()};
        DebugPanel::DoShowPopup(&params, &object());
    }

private:
    std::string key = "F1";
};

COMPONENT(DebugPanelKey)

}  // namespace

// Sets the starting state without calling the listener, so filling in a row has no effect on the
// match. The kind is kept by pointer and must outlive the row, as the entries of kRows do.
void DebugPanel::DebugStruct::SetData(const DebugRowKind& inKind, bool inIsUse, Action<bool, int> inOnChange) {
    kind = &inKind;
    isUse = inIsUse;
    onChangeTypeSelectListener = std::move(inOnChange);
    UpdateName();
}

std::string DebugPanel::DebugStruct::GetSaveString() const {
    // An active ForceSkillProbSuccess row gives "6,1". The chosen enum value is not part of the
    // string.
    return format("{0},{1}", static_cast<int>(kind->type), isUse ? 1 : 0);
}

void DebugPanel::DebugStruct::Load(std::string_view saved) {
    // Reads what follows the comma, so "6,1" turns the row on. Without a comma, npos + 1 wraps to
    // 0 and the whole text is parsed. Text that is no number counts as off, while an empty string
    // keeps the present state. Neither the view nor the match is updated.
    if (!saved.empty()) isUse = parseNumber<int>(saved.substr(saved.find(',') + 1)) == 1;
}

// The name is rebuilt before the view, which copies it to the widget. The listener runs even if
// the state is unchanged, which is how NextValue passes on a new choice.
void DebugPanel::DebugStruct::DoSelect(bool inBool) {
    isUse = inBool;
    UpdateName();
    UpdateView();
    onChangeTypeSelectListener(isUse, curEnumType);
}

void DebugPanel::DebugStruct::NextValue() {
    // Wraps at the end: with three members the index goes 0, 1, 2, 0. Only rows with a value list
    // may get here, since values is called unchecked.
    if (++curEnumType >= std::ssize(kind->effect.values().members)) curEnumType = 0;
    DoSelect(isUse);
}

void DebugPanel::DebugStruct::UpdateName() {
    name = enumName(kind->type);
    if (kind->effect.values) name += format(" : {0}", kind->effect.values().nameOf(curEnumType));
}

void DebugPanel::DebugStruct::UpdateView() {
    // Rows of tabs that aren't shown have no widget, so their state can change without drawing
    // over the visible tab.
    if (!uiObj) return;
    const auto values = kind->effect.values;
    uiObj->object().setName(name);
    uiObj->SetActiveFG(isUse);
    uiObj->SetTitle(values ? format("{0} :\n{1}", kind->label, values().nameOf(curEnumType))
                           : std::string(kind->label));
    uiObj->SetValue(std::to_string(no));
    // The widgets are alike, so the button for changing the value has to be hidden on rows that
    // offer no choice.
    show(uiObj->object().find("EnumBtn"), values != nullptr);
}

void DebugPanel::DebugGroup::UpdateView() {
    if (!uiTapObj) return;
    uiTapObj->object().setName(name);
    uiTapObj->SetTitle(name);
    uiTapObj->SetActiveFG(isSelect);
}

// Needs at least one child to copy, which callers ensure through hasModel. With two children,
// index 4 adds three copies before the lookup.
Ref<Pattern> DebugPanel::UIScrollGroup::widgetAt(size_t index) {
    while (rootObj->childCount() <= index) world().copy(*rootObj->child(rootObj->childCount() - 1), rootObj);
    if (const auto grid = rootObj->get<Grid>()) grid->arrange();
    return Pattern::DoCreate(rootObj->child(index));
}

Ref<DebugPanel> DebugPanel::DoShowPopup(const InitParams* inInitParams, const Ref<Object>& inParentObj) {
    if (!inInitParams) return nullptr;
    const Ref<Object> made = zvResourceManager::ins()->Instantiate(kTemplate, inParentObj);
    if (!made) return logWarning(format("(E> lGameObject == null : {0}", kTemplate)), nullptr;
    // The object may come back from the cache with its panel still attached. SetData then replaces
    // the managers, while Create finds its list filled and leaves the row states alone.
    const Ref<DebugPanel> panel = made->getOrAdd<DebugPanel>();
    panel->SetData(*inInitParams);
    panel->Create();
    // Relies on the list roots that InitView found on creation and on the groups from Create, so
    // it can't come earlier.
    panel->Init();
    panel->DoActionSelect(0);
    return panel;
}

void DebugPanel::InitView() {
    tapScrollGroup.rootObj = object().find("L/Body/TapList");
    debugScrollGroup.rootObj = object().find("L/Body/DebugList");
    const auto button = [this](const std::string& name) {
        const Ref<Object> found = object().find("L/Button/" + name);
        return found ? found->get<Button>() : nullptr;
    };
    onClick(button("CloseBtn"), this, &DebugPanel::OnClickCloseButton);
    onClick(button("ResetBtn"), this, &DebugPanel::OnClickResetButton);
    onClick(button("TeamKill_Btn_1"), this, [this] { wipeOut(true, false); });
    onClick(button("TeamKill_Btn_2"), this, [this] { wipeOut(false, true); });
    onClick(button("TeamKill_Btn_All"), this, [this] { wipeOut(true, true); });
}

void DebugPanel::Create() {
    // Filling the list just once also keeps curDebugGroup valid, since it points into the vector
    // and growth could move the groups.
    if (!debugGroupList.empty()) return;
    // Lets the automatic kill row start lit if the match already plays that way.
    const bool killsEnemies = params.playingMgr && params.playingMgr->debugSwitch.isAutoEnemyAllKillGamePlay;
    for (int no = 1; no <= params.tapCount; ++no) {
        DebugGroup& group = debugGroupList.emplace_back();
        group.SetNo(no);
        for (const DebugRowKind& kind : kRows) {
            DebugStruct& row = group.debugDataList.emplace_back();
            // The distance from the start of the table is the row's index.
            row.SetDataNo(static_cast<int>(&kind - kRows));
            row.SetData(kind, kind.type == EnemyAllKeyPlayMode && killsEnemies,
                        [this, apply = kind.effect.apply](bool on, int value) { apply(*this, on, value); });
        }
    }
}

void DebugPanel::Init() {
    // Both lists need a first widget to serve as the model for copies; otherwise nothing is wired.
    if (!tapScrollGroup.hasModel() || !debugScrollGroup.hasModel() || debugGroupList.empty()) return;
    for (int i = 0; DebugGroup & group : debugGroupList) {
        group.uiTapObj = tapScrollGroup.widgetAt(i);
        // i is captured by value, so each tab keeps its own number while the loop counts on.
        group.uiTapObj->classInfo.onClickOneselfButtonListener = [this, i] { DoActionSelect(i); };
        group.UpdateView();
        ++i;
    }
    for (size_t i = 0; i < std::size(kRows); ++i) {
        // The row is looked up at the time of the click, because the widget at i serves whichever
        // tab is current. It needs a current group, which DoShowPopup provides by selecting tab 0
        // after Init.
        const auto shownRow = [this, i]() -> DebugStruct& { return curDebugGroup->debugDataList[i]; };
        const PatternRef widget = debugScrollGroup.widgetAt(i);
        widget->classInfo.onClickOneselfButtonListener = [shownRow] { shownRow().DoSelect(!shownRow().isUse); };
        if (const auto next = widget->object().find("EnumBtn"))
            onClick(next->get<Button>(), this, [shownRow] { shownRow().NextValue(); });
    }
}

void DebugPanel::DoActionSelect(int inNo) {
    // With five tabs, 7 selects the last and -1 the first. The check for an empty list comes first
    // because clamp is undefined when its upper bound is below the lower one.
    if (!debugGroupList.empty())
        DoActionSelect(&debugGroupList[std::clamp(inNo, 0, static_cast<int>(debugGroupList.size()) - 1)]);
}

// Moves the shared row widgets to another tab. This only redraws: the new tab's states aren't
// applied to the match until one of its rows is clicked.
void DebugPanel::DoActionSelect(DebugGroup* inGroup) {
    if (!inGroup || inGroup == curDebugGroup) return;
    curDebugGroup = inGroup;
    const Ref<Object> rows = debugScrollGroup.rootObj;
    for (DebugGroup& group : debugGroupList) {
        group.isSelect = &group == inGroup;
        group.UpdateView();
        for (DebugStruct& row : group.debugDataList) {
            const Ref<Object> widget = group.isSelect && rows ? rows->child(row.no) : nullptr;
            // Rows of the other tabs lose their widget here, so later changes to them can't paint
            // over the shown tab.
            row.uiObj = widget ? widget->get<Pattern>() : nullptr;
            row.UpdateView();
        }
    }
}

void DebugPanel::OnClickCloseButton() { zvResourceManager::ins()->DestroyOrCache(&object()); }

void DebugPanel::OnClickResetButton() {
    // Covers the hidden tabs too, and each row runs its effect with off, so the switches in the
    // match are cleared along with the display. Chosen enum values stay as they are.
    for (DebugGroup& group : debugGroupList)
        for (DebugStruct& row : group.debugDataList) row.DoReset();
}

void DebugPanel::wipeOut(bool enemies, bool players) {
    if (!params.playingMgr) return;
    // Or-assignment only ever adds: a false argument leaves an earlier request for that team in
    // place.
    params.playingMgr->debugSwitch.isForceAllKillEnemyTeam |= enemies;
    params.playingMgr->debugSwitch.isForceAllKillPlayerTeam |= players;
}

// The clocks count their pauses, so one resume too many would undo somebody else's.
void DebugPanel::HoldTime(bool holds) {
    // exchange stores the new state and returns the old one, so the count moves only on a real
    // change: on, on, off gives one pause and one resume. The state lives in the playing manager,
    // so rows on different tabs share a single hold.
    if (params.playingMgr && std::exchange(params.playingMgr->debugSwitch.isNoUsedGameTime, holds) != holds)
        params.playingMgr->DoPauseCount(holds);
}

}  // namespace zorvane

/*
 * Tries out the chapter window with entries, stars, locks and bridges, beside smaller helpers for
 * buttons, names and lists. CreateStage() is the core: it numbers and shows the chosen entries,
 * joins them with bridges, then reads the account's cleared stages to set the stars. Last it opens
 * the stage after the last cleared one. These steps build on each other, so their order matters.
 */
#include "engine/base/format.h"
#include "engine/base/random.h"
#include "engine/widgets/grid.h"
#include "engine/widgets/popup_list.h"
#include "engine/widgets/texture.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/app/state/user_info.h"

namespace zorvane {

using namespace engine;

// Trials of the story's chapter window. Buttons of their scene drive them.
namespace {

// The position is set after the copy has its parent. The copy is then shown, so the model itself
// may stay hidden.
Ref<Object> placeCopy(const Object& model, Object& parent, Vec3 at) {
    const Ref<Object> made = world().copy(model, &parent);
    made->setTransform({.position = at});
    show(made);
    return made;
}

// One stage entry: locked while it has no stars.
class huxTest_StageContent : public Component {
    FIELDS(huxTest_StageContent, Component, lockCondition, StarGrid, StarList, btn_Lock)
public:
    bool LockCondition() const { return lockCondition; }
    // Stores the state and switches the lock picture in one step, so the two agree.
    void SetLockCondition(bool isLocked) { show(btn_Lock, lockCondition = isLocked); }
    void OpenStage() { SetLockCondition(false); }
    void DisplayStageContent(int number) { stage = number; }
    void SetStarGrade(int value) {
        SetLockCondition(value < 1);
        // Counts down while walking the list: a value of 2 with three stars shows the first two
        // and hides the third.
        for (const Ref<Object>& star : StarList) show(star, value-- > 0);
        if (StarGrid) StarGrid->arrange();
    }

    // Stays 0 until CreateStage() gives a number.
    int stage = 0;  // within the chapter, from 1

private:
    bool lockCondition = false;
    Ref<Grid> StarGrid;
    std::vector<Ref<Object>> StarList;
    Ref<Object> btn_Lock;
};

// Shows the chosen ones of twelve entries, known as 11 to 16 and 21 to 26, with bridges between neighbours.
class huxTest_WindowChaper : public Component {
    FIELDS(huxTest_WindowChaper, Component, stageGrid, brige, laStage, currentArea, currentChaper,
           selectChapterStageList)
    HANDLERS(CreateStage)
public:
    using Entry = Ref<huxTest_StageContent>;

    void created() override {
        // Children 0 to 5 get the keys 11 to 16, and children 6 to 11 get 21 to 26. The loop ends
        // at the first missing child. Every child before that needs a huxTest_StageContent, as the
        // later loops use the entries unchecked.
        for (int i = 0; i < 12 && stageGrid->child(i); ++i)
            dic_StageList[(i < 6 ? 11 : 21) + i % 6] = stageGrid->child(i)->get<huxTest_StageContent>();
    }

    void DisplayChapterWindow(int area, int chapter) {
        selectChapterStageList.clear();
        currentArea = area;
        currentChaper = chapter;
        setText(laStage, format("Chapter {0}", chapter));
        CreateStage();
    }

    void CreateStage() {
        // Numbers follow the key order, not the order of the list. A key that is listed twice uses
        // up two numbers and its entry shows the later one: 11, 12, 12, 21 gives 1, 3 and 4.
        for (int number = 0; const auto& [key, entry] : dic_StageList) {
            const auto times = static_cast<int>(std::ranges::count(selectChapterStageList, key));
            show(entry, times > 0);
            if (times > 0) entry->DisplayStageContent(number += times);
        }
        // Needs its own pass, because a bridge is built only to a neighbour that is active, and
        // that is settled once the loop above has ended.
        for (const auto& [key, entry] : dic_StageList)
            if (entry->object().activeSelf()) buildBridge(key, entry->object());
        // The stars come first, since an entry without stars is locked by them. Opening the next
        // stage must undo that lock afterwards.
        if (const Entry next = GetNextStageObj(showStars())) next->OpenStage();
    }

    Entry GetNextStageObj(int lastStage) const {
        // With stage 3 as the last cleared one, the entry numbered 4 is returned. With nothing
        // cleared the answer is null, and no entry is opened.
        for (const auto& [key, entry] : dic_StageList)
            if (lastStage >= 1 && entry->stage == lastStage + 1) return entry;
        return nullptr;
    }

private:
    void buildBridge(int key, Object& from) {
        // Key 13 leads down to 23 if that entry exists, and 23 leads sideways to 24. Key 26 finds
        // neither 36 nor 27 and gets no bridge.
        const bool leadsDown = dic_StageList.contains(key + 10);
        const auto to = dic_StageList.find(leadsDown ? key + 10 : key + 1);
        if (to == dic_StageList.end() || !to->second->object().activeSelf()) return;
        const Ref<Object> bridge = placeCopy(*brige, from, leadsDown ? Vec3{0, -90, 0} : Vec3{90, 0, 0});
        bridge->setName(format("{0}_{1}", bridge->name(), to->first));
    }

    // Answers the last stage that is cleared.
    int showStars() {
        const auto* chapter = account().storyData.GetChapterInfo(eDifficultyLevel::EASY, 1, currentArea, currentChaper);
        // Without a record of the chapter the list is empty, so all entries end up locked and the
        // answer is 0.
        const auto cleared = chapter ? chapter->m_ClearStageList : std::vector<cStageInfo>();
        int last = 0;
        for (const auto& [key, entry] : dic_StageList) {
            const auto record = std::ranges::find(cleared, entry->stage, &cStageInfo::m_Stage);
            if (record != cleared.end()) last = entry->stage;
            entry->SetStarGrade(record != cleared.end() ? record->GetClearStarCount() : 0);
        }
        return last;
    }

    Ref<Object> stageGrid, brige;
    Ref<Label> laStage;
    // Sorted by key, which gives the numbering and the meaning of "last" in showStars().
    std::map<int, Entry> dic_StageList;
    int currentArea = 0, currentChaper = 0;
    std::vector<int> selectChapterStageList;
};

// Chapter buttons before an area's map.
class huxTest_Capter : public Component {
    FIELDS(huxTest_Capter, Component, background, area, currentCapter, parnet, Button, maxwidth)
    HANDLERS(DisplayCatperObejct, OnClickCapter, SetRandChapter)
public:
    void created() override {
        // A child without a button is passed over but still counts, so the index passed on is the
        // child's place. The type is written engine::Button because the field Button hides the
        // shorter name.
        for (int i = 0; parnet->child(i); ++i)
            if (const auto button = parnet->child(i)->get<engine::Button>())
                button->onClick.add(this, [this, i] { OnClickCapter(i); });
    }
    void OnClickCapter(int chapter) { currentCapter = chapter; }
    void DisplayCatperObejct(int shownArea) {
        area = shownArea;
        // Areas count from 0 and pictures from 1, so area 0 loads the first picture.
        loadInto(background, format("Texture/Collection/WorldMap/story_worldMap_{0:00}", area + 1));
    }
    void SetRandChapter() {
        const auto draw = [this] { return static_cast<float>(globalRandom().whole(-maxwidth, maxwidth)); };
        // Each call adds another hundred copies. created() connects only the buttons that are
        // there when it runs.
        for (int i = 0; i < 100; ++i) placeCopy(*Button, *parnet, {draw(), draw(), 0});
    }

private:
    Ref<Texture> background;
    Ref<Object> parnet, Button;
    int area = 0, currentCapter = 0, maxwidth = 200;
};

// Names its children by their order.
class huxTest_ChapterNumber : public Component {
    FIELDS(huxTest_ChapterNumber, Component)
    HANDLERS(SetChapterNumber)
public:
    void SetChapterNumber() {
        for (int number = 0; const Ref<Object>& child : object().children())
            child->setName(format("chapterNumber_{0}", ++number));
    }
};

// A list of tables, which so far can only be emptied.
class hux_TableCheck : public Component {
    FIELDS(hux_TableCheck, Component, plTableList)
    HANDLERS(ResetPopupList)
public:
    void ResetPopupList() { plTableList->clear(); }

private:
    Ref<PopupList> plTableList;
};

COMPONENT(huxTest_StageContent)
COMPONENT(huxTest_WindowChaper)
COMPONENT(huxTest_Capter)
COMPONENT(huxTest_ChapterNumber)
COMPONENT(hux_TableCheck)

}  // namespace

}  // namespace zorvane

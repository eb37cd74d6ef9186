#pragma once

#include <vector>

#include "engine/widgets/basic_widgets.h"
#include "game/match/lifecycle/in_game_rule.h"
#include "game/ui/stages/story/story_dialog_script.h"

namespace zorvane {

class UIIconTitleValuePatternObject;
enum class StoryIngameType : int;

// The scene that a story match plays before its first throw or after its result: the rows of one dialogue group, one
// after the other. It lives in the match's scene; whoever made it takes it away when the finish listener runs.
class zvPopupStoryDialog : public engine::Component {
    FIELDS(zvPopupStoryDialog, engine::Component, fadeSprite, bgTexture, bodyParent, characterTexture, m_emotions,
           cutInTexture, dialogParent, nameLabel, textLabel, nextArrow, buttonParent, btn_Next, btn_Skip, m_auto,
           m_autoDeco, m_summary, storyTitleParent, m_title)
    HANDLERS(OnClickSummaryYes, OnClickSummaryNo)
public:
    // Made inactive. None where the stage has no such dialogue.
    static engine::Ref<zvPopupStoryDialog> DoShowPopup(StoryIngameType type, eInGameRule inInGameType, int stageId,
                                                       engine::Ref<engine::Object> inParent);
    // Starts the dialogue; it never ends inside this call.
    void InitViewData();
    // The same for a group of the tutorial, which has no auto play, no fades and no shaking of the scene.
    void playOutsideMatch(int group);
    void Open(const engine::Action<>& inOnFinish) { inOnFinish(); }
    engine::Action<> dialogFinishListener;  // once per setting

    void OnClickNext();
    void OnClickSkip();
    void OnClickAuto();
    void OnClickBackKey();
    void OnClickSummaryYes();
    void OnClickSummaryNo() { engine::hide(m_summary); }

    void created() override;

private:
    enum class Then { GoOn, Wait };  // for the player, or for the end of what the row has begun
    using Info = StoryDialogInfo;
    struct Event;
    static const Event kEvents[];

    engine::Routine UpdateViewData();
    void advance();
    void advanceFrom(size_t order);
    void takeAdvances();
    void SetDialogViewData();
    void Close();

    // The events. Numbered ones get their slot, from 0.
    Then showBackground(const Info& row, size_t);
    Then playMusic(const Info& row, size_t);
    Then stopMusic(const Info&, size_t);
    Then playSound(const Info& row, size_t);
    Then stopSound(const Info&, size_t);
    Then showTitle(const Info& row, size_t);
    Then showCutIn(const Info& row, size_t slot);
    Then hideCutIn(const Info&, size_t slot);
    Then showCharacter(const Info& row, size_t slot);
    Then hideCharacter(const Info&, size_t slot);
    Then narrate(const Info& row, size_t);
    Then shakeScene(const Info&, size_t);
    Then fade(const Info& row, size_t);

    Then say(const std::string& line);
    void highlight(std::string_view list);
    void bringForward(size_t speaker);
    void SetCharTexture(const Info& row, size_t slot);
    void SetCutInTexture(engine::Ref<engine::Texture> cutIn, const std::string& name);
    void showEffects(const Info& row, size_t slot);
    void load(const std::string& name, engine::AssetType type, engine::Action<engine::AssetPtr> loaded);

    engine::Routine TypingText(std::string line);
    engine::Routine CoEndTitle();
    engine::Routine CoEndFade(float time, bool uncovers);
    engine::Routine CrtShakeTransform(engine::Ref<engine::Object> target);

    engine::Ref<engine::Sprite> fadeSprite, m_autoDeco;
    engine::Ref<engine::Texture> bgTexture;
    std::vector<engine::Ref<engine::Texture>> characterTexture, cutInTexture;
    std::vector<engine::Ref<engine::Object>> m_emotions;  // named after their emotions
    engine::Ref<engine::Object> bodyParent, dialogParent, nextArrow, buttonParent, m_summary, storyTitleParent;
    engine::Ref<engine::Label> nameLabel, textLabel;
    engine::Ref<engine::Button> btn_Next, btn_Skip, m_auto;
    engine::Ref<UIIconTitleValuePatternObject> m_title;

    StoryIngameType currentIngameType{};
    int dialogGroupId = 0;
    std::vector<Info> currentDialogDataList;  // empty while it is closed
    size_t currentDialogOrder = 0;
    int m_advances = 0;         // asked for and not yet taken
    bool m_isPlaying = false;   // a row is being put on the screen
    bool isBtnClicked = false;  // it takes advances
    bool isTyping = false;
    bool isTitleAni = false;
    bool isAuto = false;
    bool m_isInMatch = true;
    engine::RoutineSlot m_typing, m_fading;
};

}  // namespace zorvane

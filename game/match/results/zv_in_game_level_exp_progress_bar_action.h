#pragma once

#include "game/match/timing/zv_in_game_action.h"
#include "game/match/timing/zv_in_game_timer.h"

namespace zorvane {

// Moves a bar of level and experience from one point to another, filling it once for each level on the way. It draws
// nothing: its owner does, from `curExpData`. The gauge's sound plays while it moves.
class ZVInGameLevelExpProgressBarAction : public ZVInGameAction {
public:
    struct ExpStruct {
        ExpStruct() = default;
        ExpStruct(int level, float curExp, float startExp, float endExp, int maxLevel = 0);
        void UpdatePercent();
        void SetInfo(const ExpStruct& other) { *this = other; }

        int level = 0;
        float curExp = 0;  // these three are totals
        float startExp = 0;
        float endExp = 0;
        float curExpPercent = 0;  // 0 to 1
        int maxLevel = 0;         // there the bar is full
    };

    ~ZVInGameLevelExpProgressBarAction() override;

    // "37.50%"
    static std::string percentText(float share);

    ExpStruct curExpData, beginExpData, finishExpData;
    float time = 0;                         // for all levels together
    engine::Action<> onUpdateListener;      // in every frame
    engine::Action<> onChangeLoopListener;  // at each next level
    engine::Action<> onFinishListener;
    engine::Action<ZVInGameLevelExpProgressBarAction&> onChangeListener;  // of the percentage

private:
    void OnDoAction(engine::Action<> done) override;
    void OnDoPause() override;
    void OnDoResume() override;

    bool goesUp() const { return finishExpData.level > beginExpData.level; }
    float percentNow() const;
    void advance();
    void enterNextLevel();
    void startSound();
    void stopSound();

    TimerPtr timerObject;  // while it runs
    bool m_sounds = false;
};

}  // namespace zorvane

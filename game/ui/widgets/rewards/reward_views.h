#pragma once

#include <string_view>
#include <vector>

#include "engine/layouts/template.h"

namespace zorvane {

// Arranges lines of rewards that its owner has made, each an object of its own.
class RewardLines : public engine::Component {
    FIELDS(RewardLines, engine::Component)
public:
    using Lines = std::vector<engine::Ref<engine::Object>>;

    void LoadPrefabs(std::string_view path);
    engine::TemplatePtr prefabObject;  // of a line; none when there is no such template

protected:
    // Hides the lines before and returns the list to its start. False, with nothing changed, without any line.
    bool replaceLines(Lines lines, std::string_view scrollViewName, int fitting);

    Lines CurrentRewardList;
};

// In two columns, on a ground that it builds itself.
class RewardViewBase : public RewardLines {
    FIELDS(RewardViewBase, RewardLines, UIStartPos, MaxLine)
public:
    virtual void setup();
    virtual void AddRewardList() {}
    virtual void UpdateRewardView(Lines RewardList);

private:
    engine::Vec2 UIStartPos{-320, 155};
    int MaxLine = 9;  // in the first column
};

// In one column.
class RankingRewardInfoBase : public RewardLines {
    FIELDS(RankingRewardInfoBase, RewardLines, UIStartPos, column, interval)
public:
    void UpdateRewardView(Lines RewardList);

private:
    engine::Vec2 UIStartPos{310, 155};
    int column = 10;  // lines that need no scrolling
    float interval = 53;
};

}  // namespace zorvane

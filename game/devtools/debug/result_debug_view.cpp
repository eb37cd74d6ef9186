/*
 * Builds a popup that prints a match result as plain text. DoShowPopup() instantiates the
 * template, puts the view on it, hands over the data and then asks for the text. The text widget
 * comes from created(), and without it UpdateView() does nothing.
 */
#include "game/devtools/debug/result_debug_view.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "game/content/zv_resource_manager.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using namespace engine;

COMPONENT(ZVInGameUIResultDebugViewObj)

namespace {

using View = ZVInGameUIResultDebugViewObj;
using Result = BattleResultBase;

// The order of kLines is the order on screen, and the numbers are counted while printing, so a new
// entry shifts those after it. The blank lines fall after numbers 2 and 4.
constexpr std::string_view kTemplate = "InGame/IngameMain/UI/ZVInGameUIResult_DebugView";
constexpr struct {
    std::string_view name;
    int Result::*value;
    bool endsParagraph = false;
} kLines[] = {
    {"outCount", &Result::outCount},         {"killCount", &Result::killCount, true},
    {"battleResult", &Result::battleResult}, {"remainTime", &Result::remainTime, true},
    {"normalShoot", &Result::normalShoot},   {"powerShoot", &Result::powerShoot},
    {"specialSkill", &Result::specialSkill}, {"defenceSucc", &Result::defenceSucc},
    {"leaderSkill", &Result::leaderSkill},   {"teamSkill", &Result::teamSkill},
    {"stealSucc", &Result::stealSucc},       {"doubleShootSkill", &Result::doubleShootSkill},
    {"passCount", &Result::passCount},
};

}  // namespace

Ref<View> View::DoShowPopup(Data inData, const ObjectRef& inParent) {
    const ObjectRef made = zvResourceManager::ins()->Instantiate(kTemplate, inParent);
    // The caller gets null when the template cannot be made.
    if (!made) return logWarning(format(" lGameObject == null : {0}", kTemplate)), nullptr;
    const Ref<View> view = made->getOrAdd<View>();
    // The data must be set before the update, since GetDebugString() answers an empty text without
    // it.
    view->SetData(std::move(inData));
    view->UpdateView();
    return view;
}

void View::created() {
    zvPopupBase::created();
    if (isUsed) InitUI();
}

void View::InitUI() { myPattern = UIIconTitleValuePatternObject::DoCreate(&object()); }

void View::UpdateView() {
    if (!myPattern) return;
    myPattern->SetTitle("BattleResultData");
    myPattern->SetValue(GetDebugString());
}

std::string View::GetDebugString() const {
    if (!resultBaseData) return {};
    std::string text;
    for (int number = 0; const auto& line : kLines) {
        // An outCount of 3 becomes "1. outCount : 3".
        text += format("{0}. {1} : {2} \n", ++number, line.name, (*resultBaseData).*line.value);
        if (line.endsParagraph) text += "\n";
    }
    return text;
}

}  // namespace zorvane

/*
 * Reads the active views of the scene and compares them from one look to the next. Messages are
 * held against those of the previous look, screens against those kept by noteTouch. So noteTouch
 * and begin have to come before the first look that counts; without noteTouch, any screen in sight
 * would pass for a new one.
 */
#include "game/program/witness.h"

#include "engine/base/lists.h"
#include "engine/base/text.h"
#include "engine/objects/world.h"
#include "game/match/results/series/popup_repeat_battle_info.h"
#include "game/ui/framework/popup_message.h"
#include "game/ui/framework/popup_system_toast.h"

namespace zorvane {

using engine::Ref;
using engine::Search;

namespace {

std::vector<Ref<BaseView>> viewsInSight() {
    std::vector<Ref<BaseView>> views;
    for (engine::Object* root : engine::world().rootsNow())
        if (root->activeInScene())
            for (const Ref<BaseView>& view : root->allBelow<BaseView>(Search::ActiveOnly)) views.push_back(view);
    return views;
}

// Toasts and messages do, and so does the record of a series, which names why it has ended.
bool speaks(engine::Object& view) {
    return view.get<PopupSystemToast>() || view.get<Popup_Message>() || view.get<PopupRepeatBattleInfo>();
}

// Line breaks become spaces, so that each message stays on one line: labels "A" and "B\nC" give "A
// | B C" in quotes.
std::vector<std::string> messagesInSight() {
    std::vector<std::string> messages;
    for (const Ref<BaseView>& view : viewsInSight()) {
        if (!speaks(view->object())) continue;
        std::vector<std::string> texts;
        for (const auto& label : view->object().allBelow<engine::Label>(Search::ActiveOnly))
            texts.push_back(engine::replaceAll(label->text(), "\n", " "));
        messages.push_back('"' + engine::join(texts, " | ") + '"');
    }
    return messages;
}

}  // namespace

std::set<std::string> screensInSight() {
    std::set<std::string> names;
    for (const Ref<BaseView>& view : viewsInSight()) names.emplace(view->type().fields.name);
    return names;
}

// What shows now is stored as already seen, so the first look does not add it to m_heard.
void Witness::begin() { m_showing = messagesInSight(); }

void Witness::look() {
    // A message that stays is heard once. One that goes and comes back, or changes its text, is
    // heard again.
    const std::vector<std::string> before = std::exchange(m_showing, messagesInSight());
    for (const std::string& message : m_showing)
        if (!engine::contains(before, message)) m_heard.push_back(message);
    // Worked out anew at each look, so it turns false again when the new screen has closed.
    m_hasMoved =
        std::ranges::any_of(screensInSight(), [&](const auto& name) { return !m_screensBefore.contains(name); });
}

std::string Witness::heard() const { return engine::join(m_heard, ", "); }

}  // namespace zorvane

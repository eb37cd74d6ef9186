/*
 * Drives the top bar's icons and the button for game tips. An icon gets its type and click action
 * from Init(), and its picture and whether it can be pressed from SetActiveIcon(). The tips button
 * blinks as long as the device settings hold no key for its tip group, and opening the tips writes
 * that key.
 */
#include "game/ui/framework/top_bar_icon_menu.h"

#include "engine/base/format.h"
#include "engine/device/device.h"
#include "engine/motion/widget_tween.h"
#include "engine/widgets/basic_widgets.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/lobby/tutorial/popup_advice.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

COMPONENT(TopBarIconMenu)
COMPONENT(SetGameAdviceInfo)

namespace {

// In the lobby, and elsewhere; by icon type.
constexpr std::string_view kIcons[][2] = {{"", ""},
                                          {"Common_Inventory_Button_JP", "Common_Inventory_Button_JP2"},
                                          {"Common_Chat_Button_JP", "Common_Chat_Button2_JP"},
                                          {"Common_Mail_Button_JP", "Common_Mail_Button2_JP"},
                                          {"Common_Navi_Button_JP", "Common_Navi_Button_JP2"}};

// One key for each group, such as GameTipGroupId_12, so a new group blinks even when others have
// been seen.
std::string seenKey(int groupId) { return "GameTipGroupId_" + std::to_string(groupId); }

}  // namespace

void TopBarIconMenu::Init(eTopbarIconType type, engine::Action<> callback) {
    // The type, button and sprite must be set before SetActiveIcon(), which picks the picture by
    // type and gives up without a sprite.
    _iconType = type;
    _btnIcon = object().get<engine::Button>();
    onClick(_btnIcon, std::move(callback));
    _sprite = object().getBelow<engine::Sprite>();
    SetActiveIcon(eTopbarIconActiveType::LOBBY);
    ActvieAlarm(false);
}

void TopBarIconMenu::SetActiveIcon(eTopbarIconActiveType activeType) {
    _activeType = activeType;
    if (!_sprite)
        return engine::logError(engine::format("TopBarIcon Sprite is NULL : {0}", engine::enumName(_iconType)));
    ZorvaneUtil::SetButtonEnable(_btnIcon, activeType != eTopbarIconActiveType::DISABLE, false, 0.5f);
    // The comparison serves as the column: 0 in the lobby, 1 otherwise. A disabled chat icon thus
    // shows Common_Chat_Button2_JP.
    _sprite->setName(kIcons[static_cast<int>(_iconType)][activeType != eTopbarIconActiveType::LOBBY]);
}

void TopBarIconMenu::ActvieAlarm(bool isActive) { engine::show(m_iconAlarm, isActive); }

void SetGameAdviceInfo::started() {
    if (!btn_Advice) btn_Advice = object().get<engine::Button>();
    onClick(btn_Advice, this, &SetGameAdviceInfo::OnClickPopupAdvice);
    // Off at first, so that a button without a tip group does not blink.
    if (m_TweenAlpha) m_TweenAlpha->setEnabled(false);
    if (m_GameTipGroupId > 0) SetActiveTween();
}

void SetGameAdviceInfo::SetGameTipGroup(int id) {
    m_GameTipGroupId = id;
    SetActiveTween();
}

void SetGameAdviceInfo::SetActiveTween() {
    const bool seen = engine::device().settings.has(seenKey(m_GameTipGroupId));
    if (m_TweenAlpha) m_TweenAlpha->setEnabled(!seen);
    if (!seen) return;
    // The tween may have stopped halfway through a blink, so full opacity and size are put back.
    if (const auto sprite = object().get<engine::Sprite>()) sprite->setAlpha(1);
    object().setScale({1, 1, 1});
}

void SetGameAdviceInfo::OnClickPopupAdvice() {
    const auto tips = tables().GetGameTipGroupData(m_GameTipGroupId);
    // Without tips nothing opens, and the group is not marked as seen.
    if (m_GameTipGroupId == 0 || !tips) return;
    if (const auto popup = windows().ShowPopup<PopupAdvice>()) popup->UpdateView(tips->Id);
    if (engine::device().settings.has(seenKey(m_GameTipGroupId))) return;
    // Only the key's presence is asked for, so the value does not matter.
    engine::device().settings.setInt(seenKey(m_GameTipGroupId), 0);
    SetActiveTween();
}

}  // namespace zorvane

/*
 * Fills a list with the account's buffs, each row with an icon, its texts and a countdown. When a
 * countdown ends, the row clears its time label and calls the action that the list gave it, which
 * makes the tooltip look at the buffs again. If none is left the owner is asked to close it,
 * otherwise the list is shown anew.
 */
#include "game/ui/lobby/tool_tip_global_buff.h"

#include "game/app/state/game_manager.h"
#include "game/app/state/user_global_buff_info.h"
#include "game/net/protocol/enums.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

COMPONENT(GlobalBuffItem)
COMPONENT(ToolTipGlobalBuff)

namespace {

std::string_view iconOf(BuffType type) {
    using enum BuffType;
    // Each entry covers a closed range of the enum, so it depends on the order in which BuffType
    // declares its values. A type outside these ranges gets an empty sprite name.
    static constexpr struct {
        BuffType first, last;
        std::string_view icon;
    } kIcons[] = {
        {Gold_Get_Story, Gold_Get_WeeklyGame, "Common_Buff_GoldUp_Icon_JP"},
        {Gold_Reduce_Character_LevelUp, Gold_Reduce_Character_Transcend, "Common_Buff_Cha_Cost_Down_Icon_Event_JP"},
        {Gold_Reduce_Equip_LevelUp, Gold_Reduce_Equip_ReinForce, "Common_Buff_Equip_Cost_Down_Icon_Event_JP"},
        {Gold_Reduce_Item_Combine, Gold_Reduce_Item_Combine, "Common_Buff_Equip_Cost_Down_Icon_Event_JP"},
        {AccountExp_Get_Story, AccountExp_Get_WeeklyGame, "Common_Buff_ExpUp_Icon_JP"},
        {CharacterExp_Get_Story, CharacterExp_Get_WeeklyGame, "Common_Buff_ExpUp_Icon_JP"},
    };
    for (const auto& [first, last, icon] : kIcons)
        if (first <= type && type <= last) return icon;
    return {};
}

}  // namespace

void GlobalBuffItem::SetData(const GlobalBuffInfo& info) {
    setSprite(m_sprIcon, iconOf(static_cast<BuffType>(info.buffType)));
    setText(m_lblName, info.title);
    setText(m_lblDesc, info.desc);
    countDown(m_lblTime, engine::Ticks(info.endTime), timeLeftText, bound(this, [this] {
                  setText(m_lblTime, "");
                  ACT_TIMER_FINISH();
              }));
}

void ToolTipGlobalBuff::SetView() {
    m_ScrollView.Show<GlobalBuffItem>("GlobalBuffItem", GameManager::ins()->ListGlobalBuff(),
                                      [this](GlobalBuffItem& item, const UserGlobalBuffInfo& buff) {
                                          // Set before SetData, which starts the countdown whose
                                          // end calls it.
                                          item.ACT_TIMER_FINISH = bound(this, [this] { RefreshView(); });
                                          item.SetData(buff.buffInfo);
                                      });
}

void ToolTipGlobalBuff::RefreshView() { GameManager::ins()->ListGlobalBuff().empty() ? ACT_CLOSE() : SetView(); }

}  // namespace zorvane

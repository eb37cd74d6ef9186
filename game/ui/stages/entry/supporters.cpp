/*
 * Decides when a borrowed supporter is free again, sorts the supporters for the list and draws a
 * row for each. The end of the rest is worked out from the last use and a cooldown in the tables,
 * and compared with the server's clock. UpdateView stores that end in the row; update then counts
 * down to it and unlocks the row by itself.
 */
#include "game/ui/stages/entry/supporters.h"

#include "engine/base/format.h"
#include "engine/widgets/basic_widgets.h"
#include "engine/window/text_layout.h"
#include "game/account/models/user_character_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/friend_records.h"
#include "game/tables/mission_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

using engine::format;

COMPONENT(SupportItem)

engine::Ticks restsUntil(const FriendInfo& supporter) {
    return engine::Ticks(supporter.lastSupportTime) +
           engine::oneMinute * tables().GetFriendData(0)->UseSupporterCoolTime;
}

bool isResting(const FriendInfo& supporter) { return restsUntil(supporter) > serverNow(); }

// The cooldown is the same for everyone, so after the first sort those who rest form the tail.
// With a cooldown of 60 minutes at 12:00, take A (level 5, used 10:00), B (level 9, used 10:30)
// and C (used 11:30): the result is B, A, the recommended player, C. No entry of friends may be
// null.
Friends supporterOrder(Friends friends, const FriendPtr& recommended) {
    std::ranges::stable_sort(friends, {}, &FriendInfo::lastSupportTime);
    const auto resting = std::ranges::find_if(friends, [](const FriendPtr& one) { return isResting(*one); });
    std::ranges::stable_sort(friends.begin(), resting, std::greater(), &FriendInfo::level);
    if (recommended) friends.insert(resting, recommended);
    return friends;
}

void SupportItem::Init() { onClick(m_BtnSelect, this, &SupportItem::OnClickSelect); }

void SupportItem::UpdateView(const FriendPtr& inData, bool isSelect, bool isRecommend) {
    // Without data the row keeps what it showed before.
    if (!inData) return;
    FriendInfoData = inData;
    const Row<JCharacterData> character = tables().GetCharacterData(inData->mainCharacterID);
    show(m_Thumbnail, bool(character));
    if (character) m_Thumbnail->UpdateView(character, inData->transcendGrade, std::ssize(inData->awaken));
    setText(m_UserNameLabel, format("[FFA400]Lv.{0}[-] {1}", inData->level, engine::escapeMarkup(inData->name)));
    setText(m_CharNameLabel, character ? GetUIText(character->NameId) + " : " : "");
    setText(m_SkillLabel, character ? UserCharacterInfo(character->Id).SKILL_LEADER_DESC() : "");

    m_LockTime = restsUntil(*inData);
    m_IsLock = isResting(*inData);
    ActiveSelect(isSelect);
    // Must come before showLock, which reads this object's active state to decide whether to show
    // the friend mark.
    show(m_RecommondObj, isRecommend);
    showLock();
    show(m_ConnectLabel, isRecommend);
    setText(m_ConnectLabel, lastSeenText(serverNow() - engine::Ticks(inData->loginTime)));
}

void SupportItem::ActiveSelect(bool isEnable) { show(m_SelectObj, isEnable); }

void SupportItem::showLock() {
    show(m_LockObj, m_IsLock);
    show(m_FriendObj, !m_IsLock && !m_RecommondObj->activeSelf());
}

void SupportItem::OnClickSelect() {
    if (!m_IsLock) ACT_SELECT(FriendInfoData);
}

void SupportItem::update() {
    if (!m_IsLock) return;
    // Clamped at zero, so the last frame of the rest shows 00 and not a negative time.
    const engine::TimeSpan left = std::max(m_LockTime - serverNow(), engine::TimeSpan());
    m_IsLock = left > engine::TimeSpan();
    showLock();
    setText(m_TimeLabel, format(GetUIText("Commodity_TimeCount"), left.hours(), engine::toText(left.minutes(), "D2"),
                                engine::toText(left.seconds(), "D2")));
}

}  // namespace zorvane

/*
 * Shows how much of a team's damage each of its characters has dealt. Initialize turns the
 * characters who are inside into records, and draw pairs the row at index i with the record at
 * index i. UpdateListView adds a hit to the records and draws again. The rows are looked up once
 * in created, so it has to run before the first draw.
 */
#include "game/match/hud/zv_in_game_ui_damage_status.h"

#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"

namespace zorvane {

COMPONENT(DamageStatusListItem)
COMPONENT(ZVInGameUIDamageStatus)

void DamageStatusListItem::created() {
    m_hpFront = partOf<engine::Sprite>(&object(), "hpParent/front");
    m_percentLabel = partOf<engine::Label>(&object(), "hpParent/labelPercent");
    m_damageLabel = partOf<engine::Label>(&object(), "hpParent/labelDamage");
}

std::string DamageStatusListItem::percentText(float share) {
    // Less than a tenth of a percent cannot be shown with one decimal, so a plain zero stands for
    // it.
    if (share < 0.001f) return "0%";
    const std::string number = engine::toText(share * 100);
    const size_t point = number.find('.');
    // Counting the point and one digit, "66.67" has its point at 2 and keeps four characters.
    return (point == std::string::npos ? number : number.substr(0, point + 2)) + "%";
}

void DamageStatusListItem::OnItemUpdate(const DamageStatusItemData& data) {
    static constexpr std::string_view elementalIconList[] = {"Thumnail_Attribute1_JP", "Thumnail_Attribute2_JP",
                                                             "Thumnail_Attribute3_JP"};
    loadInto(m_texCharThumbnail, data.thumbnail);
    setSprite(m_sprElemental, spriteOf(elementalIconList, static_cast<int>(data.elementalType)));
    setSprite(m_sprAttribute, attributeIconOf(data.attributeType));
    const float share = filledShare(data.damage, data.damageMax);
    setFill(m_hpFront, share);
    setText(m_percentLabel, percentText(share));
    setText(m_damageLabel, GetPrettyNumber(data.damage));
}

void ZVInGameUIDamageStatus::created() {
    constexpr int kRows = 6;
    // The rows are named from 1. A missing one is skipped, so itemList can be shorter than kRows
    // and draw goes by its size.
    for (int i = 1; i <= kRows; ++i)
        if (const auto row = object().find(engine::format("itemRoot/DamageStatusListItem{0}", i)))
            itemList.push_back(row->getOrAdd<DamageStatusListItem>());
}

void ZVInGameUIDamageStatus::Initialize(const ZVInGameTeamController& myTeamCtr) {
    MakeItemDataList(myTeamCtr);
    draw();
}

void ZVInGameUIDamageStatus::MakeItemDataList(const ZVInGameTeamController& teamCtr) {
    // Damage starts at zero again here, so a later call drops the totals so far.
    itemDataList.clear();
    for (const CharacterRef& character : teamCtr.info.insideCharCtrList)
        if (const CharacterDataPtr data = character ? character->info.charData : nullptr)
            itemDataList.push_back({data->sn, data->thumbResourceName, data->playerType, data->subPlayerType});
}

void ZVInGameUIDamageStatus::UpdateListView(int64_t charSn, float damageValue) {
    for (DamageStatusItemData& record : itemDataList) {
        // The total grows in each record, whoever dealt the hit. If A has 30 of 30 and B deals 10,
        // A drops to 30 of 40 and B stands at 10 of 40.
        record.damageMax += damageValue;
        if (record.charSn == charSn) record.damage += damageValue;
    }
    draw();
}

void ZVInGameUIDamageStatus::draw() {
    for (size_t i = 0; i < itemList.size(); ++i) {
        // Rows without a record are hidden, and records beyond the last row are counted but not
        // drawn.
        engine::show(itemList[i], i < itemDataList.size());
        if (i < itemDataList.size()) itemList[i]->OnItemUpdate(itemDataList[i]);
    }
}

}  // namespace zorvane

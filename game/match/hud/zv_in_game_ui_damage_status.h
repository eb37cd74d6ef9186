#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/match/combat/character_types.h"

namespace zorvane {

class ZVInGameTeamController;

struct DamageStatusItemData {
    int64_t charSn = 0;
    std::string thumbnail;
    eElementalType elementalType = eElementalType::NONE;
    eAttributeType attributeType = eAttributeType::None;
    float damage = 0;
    float damageMax = 0;  // of the whole team
};

// One character's share of the damage.
class DamageStatusListItem : public engine::Component {
    FIELDS(DamageStatusListItem, engine::Component, m_texCharThumbnail, m_sprElemental, m_sprAttribute)
public:
    void OnItemUpdate(const DamageStatusItemData& data);
    static std::string percentText(float share);  // cut after one decimal: "66.6%", "50%"

    void created() override;

private:
    engine::Ref<engine::Texture> m_texCharThumbnail;
    engine::Ref<engine::Sprite> m_sprElemental, m_sprAttribute, m_hpFront;
    engine::Ref<engine::Label> m_percentLabel, m_damageLabel;
};

// Who has dealt how much in an athletic match: a row for each who stood inside when it began.
class ZVInGameUIDamageStatus : public engine::Component {
    FIELDS(ZVInGameUIDamageStatus, engine::Component)
public:
    void Initialize(const ZVInGameTeamController& myTeamCtr);
    void MakeItemDataList(const ZVInGameTeamController& teamCtr);
    void UpdateListView(int64_t charSn, float damageValue);

    void created() override;

private:
    void draw();

    std::vector<engine::Ref<DamageStatusListItem>> itemList;
    std::vector<DamageStatusItemData> itemDataList;
};

}  // namespace zorvane

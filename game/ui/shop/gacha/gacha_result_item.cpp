/*
 * Takes one result of a draw from closed to revealed. SetData stores it, ShowItem dresses a ball
 * or a bag by its rarity, and ShowResult swaps that for the card of its kind. Both steps do
 * nothing while no result is stored, so SetData has to come first. The kind is settled by visiting
 * the variant, with one overload of reveal for each alternative.
 */
#include "game/ui/shop/gacha/gacha_result_item.h"

#include "engine/motion/particles.h"
#include "game/ui/shop/gacha/gacha_rules.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"

namespace zorvane {

COMPONENT(GachaResultItem)

namespace {

// Seconds an effect gets before it is asked whether it still plays.
constexpr float kShortestEffect = 0.1f;

// Brings the three kinds to one scale of rarity. A further kind in GachaResult needs an overload
// here and one of reveal.
struct RarityOf {
    int operator()(const Row<JCharacterData>& character) const { return character->Rarity; }
    int operator()(const UserEquipmentPtr& item) const { return static_cast<int>(item->TABLE().RARITY()); }
    int operator()(const Row<JGacha_ItemData>& reward) const { return reward->ItemGrade; }
};

}  // namespace

void GachaResultItem::SetData(int index, GachaResult result) {
    m_index = index;
    m_result = std::move(result);
}

void GachaResultItem::SetData(int index, const UserCharacterPtr& info) {
    // The tile keeps the character's table row, not the account's copy of it.
    SetData(index, tables().GetCharacterData(info->CharacterId));
}

void GachaResultItem::ShowItem() {
    if (!m_result) return;
    const int rarity = std::visit(RarityOf(), *m_result);
    show(m_sprBall, !isBag());
    show(m_sprBox, isBag());
    // Only the effect of the result's own kind is switched; the other stays as it was.
    engine::show(isBag() ? m_Effect_Box_Legend : m_EffectLegend, rarity >= kLegendRarity);
    const RarityLook& look = rarityLook(rarity);
    // A rarity without a look keeps the sprites that are already set.
    if (look.ball.empty()) return;
    setSprite(m_sprBall, look.ball);
    setSprite(m_sprBox, look.bag);
    setSprite(m_sprBox_Lid, look.lid);
}

void GachaResultItem::LeaveOutTeam() {
    hide(m_PlayerTeamName);
    hide(m_PlayerTeamMark);
}

void GachaResultItem::ShowResult() {
    if (!m_result) return;
    hide(m_sprBall);
    hide(m_sprBox);
    engine::show(m_panelResult);
    std::visit([this](const auto& result) { reveal(result); }, *m_result);
    // The effect runs beside the card, which is already filled in by now.
    m_coEffectTimer = run(CoEffect(isBag() ? m_Effect_Box : m_Effect));
}

void GachaResultItem::reveal(const Row<JCharacterData>& character) {
    show(m_ThumbPlayer);
    m_ThumbPlayer->UpdateView(character);
    setText(m_PlayerName, GetUIText(character->NameId));
    // Without a team row, the name and mark keep what they held.
    if (const Row<JTeamMarkData> team = tables().GetTeamMarkData(character->TeamId)) {
        setText(m_PlayerTeamName, GetUIText(team->NameId));
        replacePicture(m_PlayerTeamMark, team->IconName);
    }
    // Exact matches, unlike the closed tile's effect, which also covers rarities above legend.
    engine::show(m_Effect_Tier_Legend, character->Rarity == kLegendRarity);
    engine::show(m_Effect_Tier_Hero, character->Rarity == kHeroRarity);
}

void GachaResultItem::reveal(const UserEquipmentPtr& item) {
    show(m_ThumbEquip);
    m_ThumbEquip->UpdateView(item);
    setText(m_PlayerName, item->TABLE().NAME());
}

void GachaResultItem::reveal(const Row<JGacha_ItemData>& reward) {
    const auto type = ProductType(reward->ProductType);
    show(m_ThumbReward);
    m_ThumbReward->UpdateView(RewardInfo{type, reward->ItemId, reward->ItemCount});
    if (const auto look = rewardLook(type, reward->ItemId)) setText(m_PlayerName, look->name);
}

engine::Routine GachaResultItem::CoEffect(engine::Ref<engine::Object> effect) {
    engine::show(effect);
    // An effect without particles has no end to wait for, so it is shown and left in place.
    const engine::Ref<engine::Particles> sparks = effect ? effect->get<engine::Particles>() : nullptr;
    if (!sparks) co_return;
    // Particles may not report that they play right after being shown; without this wait the
    // effect could be destroyed at once.
    co_await engine::seconds(kShortestEffect);
    while (sparks->isPlaying()) co_await engine::fixedStep();
    effect->destroy();
}

}  // namespace zorvane

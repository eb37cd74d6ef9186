/*
 * Shows how far a team meets what a job asks, from an ArbeitFit that has already been worked out.
 * UpdateConditionView colours the overall verdict, leaves rarity, level and head count to
 * showQualified, then gives each attribute badge its icon and tick. It keeps no team or job
 * between calls, so a change of team needs a new fit and another call.
 */
#include "game/ui/missions/arbeit/arbeit_conditions.h"

#include "engine/base/format.h"
#include "game/app/common/constants.h"
#include "game/tables/ui_text.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/kind_looks.h"

namespace zorvane {

COMPONENT(ArbeitConditionElement)
COMPONENT(ArbeitConditions)

namespace {

constexpr std::string_view kMetText = "[4EDD00]{0}[-]";

engine::Colour tint(bool isMet) { return isMet ? engine::Colour() : engine::Colour{0.5f, 0.5f, 0.5f, 1}; }

}  // namespace

void ArbeitConditionElement::SetAttribute(int attribute) { setSprite(m_Icon, attributeSprite(attribute)); }

void ArbeitConditions::UpdateConditionView(const ArbeitJob& job, const ArbeitFit& fit) {
    m_Condition_All_Check_Icon->setColour(tint(fit.holds()));
    m_Condition_All_Check_Label->setColour(tint(fit.holds()));
    showQualified(*job.row, fit);
    // The layout may hold more badges than the job has places: with four badges and two places,
    // the last two are hidden and skipped. The fit must come from the same job, because `matched`
    // has exactly one entry for each of its places.
    for (int place = 0; place < std::ssize(m_ConditionAttributeList); ++place) {
        const auto& badge = m_ConditionAttributeList[place];
        show(badge, place < job.places());
        if (place >= job.places()) continue;
        badge->SetAttribute(job.info.needAttributes[place]);
        badge->SetCheck(fit.matched[place]);
    }
}

void ArbeitConditions::showQualified(const JArbeitData& row, const ArbeitFit& fit) {
    if (row.NeedRarity > 0) {
        setText(m_ConditionRarity_Value, ZorvaneUtil::GetRarityText(row.NeedRarity));
        setSprite(m_ConditionRarity_BG, engine::format("Arbeit_PopUp_Fillter{0}", row.NeedRarity));
    }
    m_ConditionRarity_Value->setColour(tint(fit.hasQualified));
    m_ConditionRarity_BG->setColour(tint(fit.hasQualified));
    show(m_ConditionRarity_Check, fit.hasQualified);

    const std::string_view coloured = fit.hasQualified ? kMetText : Constants::COLOR_TEXT_RED_CODE;
    // The finished level text is put into the colour pattern, so all of it is coloured. In the
    // count below, only the number of qualified members is.
    setText(m_ConditionLevel,
            engine::format(coloured, engine::format(GetUIText("Commodity_Level"), row.NeedCharacterLv)));
    setText(m_ConditionCount, engine::format(GetUIText("Commodity_MissionAccount"),
                                             engine::format(coloured, fit.qualified), row.NeedRarityCount));
}

}  // namespace zorvane

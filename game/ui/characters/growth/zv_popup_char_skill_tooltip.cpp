/*
 * Creates a floating note from a layout and fills it with the description of one skill. The static
 * calls all end in the DoShowPopup that takes InitParams: it makes the object, stores the request,
 * looks up the table rows, writes the text and starts CoAppear. SetData has to run before
 * UpdateViewData, which reads the rows that it left in info. Closing the note, or hiding its
 * parent, hands the object back to the resource manager.
 */
#include "game/ui/characters/growth/zv_popup_char_skill_tooltip.h"

#include "game/app/zorvane_data_storage.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/skills/zv_skill_info_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

COMPONENT(zvPopupCharSkillTooltip)

namespace {

constexpr std::string_view kLayout = "OutGame/PrefabUI/Popup/Popup_CharSkillToolTip_2";
constexpr float kUnseen = 0.1f;  // seconds

}  // namespace

// The character row is read first because the search by type needs its skill group. An id of 1 or
// more wins over the type; with skillId 0 the type decides.
void zvPopupCharSkillTooltip::Info::UpdateData() {
    charTabelData = tables().GetCharacterData(charId);
    skillId >= 1 ? SetInfo(skillId) : SetInfo(skillType);
}

void zvPopupCharSkillTooltip::Info::SetInfo(int inSkillId) {
    skillTableData = ZorvaneDataStorage::Instance()->GetSkillData(inSkillId);
    if (skillTableData) skillType = eSkillType(skillTableData->SkillPattenNumberId);
}

// Takes the first skill whose group and type both match. Group 0 counts as no group, even if some
// skills in the list carry 0 too. When nothing is found, skillTableData and skillId stay as they
// were.
void zvPopupCharSkillTooltip::Info::SetInfo(eSkillType inSkillType) {
    const auto& skills = ZorvaneDataStorage::Instance()->ListSkillTableData;
    const int group = charTabelData->SkillGroupId;
    const auto found = std::ranges::find_if(skills, [&](const SkillPtr& skill) {
        return skill->SkillGroupId == group && skill->SkillTypeId == inSkillType;
    });
    if (group == 0 || found == skills.end()) return;
    skillTableData = *found;
    skillId = skillTableData->Id;
}

auto zvPopupCharSkillTooltip::DoShowTooltip(int charId, int skillId, int skillLevel, const ObjectRef& parent) -> Shown {
    return DoShowPopup({.charId = charId, .skillId = skillId, .skillLevel = skillLevel}, parent, false);
}

auto zvPopupCharSkillTooltip::DoShowPopup(int charId, eSkillType skillType, int skillLevel, const ObjectRef& parent)
    -> Shown {
    return DoShowPopup({.charId = charId, .skillLevel = skillLevel, .skillType = skillType}, parent, false);
}

auto zvPopupCharSkillTooltip::DoShowPopup(const InitParams& request, const ObjectRef& parent, bool transcend) -> Shown {
    const ObjectRef made = zvResourceManager::ins()->Instantiate(kLayout, parent, false, eResourceUseType::None);
    if (!made) return nullptr;
    made->setActive(true);
    // getOrAdd keeps it at one component when the instance already carries one.
    const Shown popup = made->getOrAdd<zvPopupCharSkillTooltip>();
    popup->SetData(request);
    popup->isTranscend = transcend;
    popup->UpdateViewData();
    popup->run(popup->CoAppear());
    return popup;
}

void zvPopupCharSkillTooltip::SetData(const InitParams& request) {
    // A fresh Info drops the rows of an earlier request; otherwise a search that finds nothing
    // would leave the old skill in place.
    info = {request};
    info.UpdateData();
}

void zvPopupCharSkillTooltip::UpdateViewData() {
    ZVSkillInfoTextStruct texts(info.skillType, info.skillTableData, info.skillLevel, false);
    texts.UpdateData();
    setText(label_RequestFront, texts.curLevelTextPattern ? texts.curLevelTextPattern->discriptionText : "");
}

// The place is read from info after the wait, so a SetPosition call made within that 0.1 seconds
// still counts. Without a panel the note cannot be hidden by alpha and is seen from the start.
engine::Routine zvPopupCharSkillTooltip::CoAppear() {
    const engine::Ref<engine::Panel> panel = object().get<engine::Panel>();
    if (panel) panel->setAlpha(0);
    co_await engine::seconds(kUnseen);
    UpdatePosition();
    if (panel) panel->setAlpha(1);
}

void zvPopupCharSkillTooltip::SetPosition(engine::Vec3 position, eAncherType anchor) {
    info.vecPos = position;
    info.curAncherType = anchor;
    object().setWorldPosition(position);
}

void zvPopupCharSkillTooltip::OnClickClose() {
    zvPopupBase::OnClickClose();
    returnToPool();
}

void zvPopupCharSkillTooltip::disabled() {
    zvPopupBase::disabled();
    // If the object's own switch is still on, it was a parent that got hidden, and the note goes
    // back from here. An object that was itself switched off is left alone.
    if (object().activeSelf()) returnToPool();
}

void zvPopupCharSkillTooltip::returnToPool() {
    if (const auto resources = zvResourceManager::existing()) resources->DestroyOrCache(&object());
}

}  // namespace zorvane

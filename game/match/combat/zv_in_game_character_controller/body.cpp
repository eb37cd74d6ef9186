// A character's body, the effects that hang on it, and what its animations ask for.

#include "engine/motion/effect.h"
#include "engine/motion/sprite_renderer.h"
#include "engine/widgets/widget.h"
#include "game/content/sound_manager.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/body_markers.h"
#include "game/match/combat/figure_look.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/effects/effect_controller.h"
#include "game/match/effects/effects.h"
#include "game/match/effects/fx_parts.h"
#include "game/match/effects/sort_order_depth_object.h"
#include "game/match/effects/zorvane_fx_setting_object.h"
#include "game/match/effects/zv_in_game_fx_manager.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/tables/item_records.h"

namespace zorvane {

using engine::Action;
using engine::Object;
using engine::Ref;
using engine::Vec3;
using Character = ZVInGameCharacterController;
using View = ZVInGameCharacterView;
using Point = eCharacterBodyFxType;
using Layer = eInGameSortOrderType;

namespace {

// Finds a marker component below the body and returns the object that carries it, or null. Each
// instance is a plain function, so the table below can hold it as a pointer.
template <class Marker>
Ref<Object> markedBy(const Object& body) {
    const Ref<Marker> marker = body.getBelow<Marker>();
    return marker ? &marker->object() : nullptr;
}

// The points of a body: how each is marked, where the view keeps it, and where an effect's settings ask for it.
constexpr struct {
    const char* name;
    Ref<Object> (*find)(const Object& body);
    Ref<Object> View::*kept;
    // A row with Point::None is optional: bindAnchors logs nothing when it is absent, and anchorOf
    // can't return it.
    Point point;
    eFxPosType placement;
} kAnchors[] = {
    {"DummyBall", markedBy<DummyBall>, &View::goBall, Point::Ball, eFxPosType::None},
    {"DummyCenter", markedBy<DummyCenter>, &View::goCenter, Point::Center, eFxPosType::Char_Center},
    {"DummyArmRight", markedBy<DummyArmRight>, &View::goArmRight, Point::Arm, eFxPosType::Char_Arm},
    {"DummyArmLeft", markedBy<DummyArmLeft>, &View::goArmLeft, Point::None, eFxPosType::None},
    {"DummyHead", markedBy<DummyHead>, &View::goHead, Point::Head, eFxPosType::Char_Head},
    {"DummyShootThrow", markedBy<DummyShootThrow>, &View::goShootThrow, Point::ShootThrow, eFxPosType::Char_ShootThrow},
    {"DummyBody", markedBy<DummyBody>, &View::goBody, Point::Body, eFxPosType::Char_Body}};

// Placements without a row, such as Char_Foot or the Field ones, give Point::None. The None test
// is needed because the ball and the left arm have None as their placement and would otherwise
// match.
Point pointOf(eFxPosType placement) {
    for (const auto& anchor : kAnchors)
        if (placement != eFxPosType::None && anchor.placement == placement) return anchor.point;
    return Point::None;
}

// Measures the length of each world axis, so the result is never negative and a mirrored object
// loses its mirroring. Callers set the direction afterwards with faceTo.
Vec3 worldScale(const Object& object) {
    const engine::Affine place = object.toWorld();
    return {place.x.length(), place.y.length(), place.z.length()};
}

// Takes the absolute width first, so calling it again with the same side does not flip the effect
// back. Expects side to be 1 or -1.
void faceTo(Object& effect, float side) {
    effect.setScale({std::abs(effect.scale().x) * side, effect.scale().y, effect.scale().z});
}

// Layer::None means that the settings choose no layer; AddCharSubAniFx then creates the depth
// component with Sum instead of Set.
Layer layerOf(const ZorvaneFxSettingObject& settings) {
    switch (settings.fxFrontType) {
        case eFxFrontType::None:
            return Layer::None;
        case eFxFrontType::Back:
            return settings.fxPosType == eFxPosType::Char_Foot ? Layer::FX_Bottom : Layer::FX_Back;
        case eFxFrontType::Maximum_Front:
            return Layer::Max;
        default:
            return Layer::FX_Front;
    }
}

// The floor and the very front are the same for every character.
void followDepth(SortOrderDepthObject& effect, int characterDepth) {
    // Reads the layer from the component, so curSortOrderType must be set before this is called.
    const Layer layer = effect.curSortOrderType;
    const bool fixed = layer == Layer::FX_Bottom || layer == Layer::Max;
    effect.SetSortOrderDepth(static_cast<int>(layer) + (fixed ? 0 : characterDepth));
}

void unplace(const Ref<Object>& effect) {
    FollowTargetObject::DoDestroy(effect);
    SortOrderDepthObject::DoDestroy(effect);
}

void showTopMenu(bool shown) {
    if (const auto hud = ZVInGameUIManager::existing()) hud->DoShowAnimationGamePlayingTopMenu(shown, 0.25f);
}

}  // namespace

// May be called again for another body. The view's references have to be filled before InitCharAni
// runs, which is why that comes last. A body without under_bone_1 leaves the former bone root in
// place.
void Character::SetCharBodyObject(const ObjectRef& body) {
    if (!body) return;
    info.charBodyObject = view->goPlayerFront = body;
    view->animFront = body->get<engine::Animator>();
    if (view->animFront) view->animFront->resetTriggers();
    view->partsFrontForDirectionLeft = body->get<ZorvanePartIndicatorFront>();
    if (const ObjectRef bones = body->find("under_bone_1")) view->goBodyBoneRoot = bones;
    if (const Ref<FigureLook> look = body->get<FigureLook>(); look && info.charData)
        look->Dress(info.teamTypeNo, info.charData->CharPersonId);
    bindAnchors(*body);
    view->InitCharAni();
}

void Character::bindAnchors(Object& body) {
    for (const auto& anchor : kAnchors) {
        // A reference to the view's own field, so the assignments below change the view.
        ObjectRef& kept = (*view).*anchor.kept;
        if (!IsMatter()) {
            // A missing point keeps what the view had, possibly a point of a former body; anchorOf
            // filters those out.
            if (const ObjectRef found = anchor.find(body))
                kept = found;
            else if (anchor.point != Point::None)
                engine::logError(body.path() + " has no " + anchor.name);
        } else if (anchor.point != Point::Head) {  // all its points lie in its middle
            // Looks for the child before adding it, so binding the same body twice does not pile
            // up points. The head is left out here, and goHead stays as it was.
            kept = body.find(anchor.name) ? body.find(anchor.name) : body.addChild(anchor.name);
            kept->setPosition({0, 1.3f, 0});
        }
    }
    if (view->goHead) view->goCharHead = view->goHead->parent();
}

// None when the body that is shown has no such point.
Ref<Object> Character::anchorOf(Point type) const {
    // Searches the points kept in the view and accepts one only if it lies below the body now
    // shown, which rejects leftovers of a former body. Callers must make sure that charBodyObject
    // is set, since it is dereferenced here.
    for (const auto& anchor : kAnchors) {
        const ObjectRef& kept = (*view).*anchor.kept;
        if (type != Point::None && anchor.point == type && kept && kept->isBelow(*info.charBodyObject)) return kept;
    }
    return nullptr;
}

// Replaces the skill body. The field is emptied before the old one is given up, so a key without a
// resource or a failed load leaves it null and not pointing at a returned object.
void Character::CreateCharBodySkill(std::string_view key) {
    zvResourceManager::ins()->DestroyOrCache(std::exchange(info.charBodySkillObject, nullptr));
    if (isNoResource(key)) return;
    const ObjectRef body = zvResourceManager::ins()->Instantiate(key, &object());
    if (!body) return engine::logOnce(engine::LogLevel::Warning, "there is no skill body " + std::string(key));
    if (info.charBodyObject) body->setTransform(info.charBodyObject->transform());
    if (info.charBodyOrginalObject) body->setLayerBelow(info.charBodyOrginalObject->layer());
    // The new body starts hidden; this method only prepares it, in the place of the body that is
    // shown and on the layer of the original one.
    body->setActive(false);
    info.charBodySkillObject = body;
}

void Character::InitFxObject() {
    // AddFx hangs effects under this object with an empty local transform, so they all take on its
    // tilt of 20 degrees. Until it exists, AddFx uses the character's own object.
    info.fxParent = object().addChild("FX");
    info.fxParent->setAngles({20, 0, 0});
    if (!view->goCenter) return;
    for (const ZVInGameCharacterItemData& item : info.charData->itemDataList) {
        if (item.bodyPartType != EquipParts::Ring) continue;
        info.ringEquipFxObject = makeFx(item.equipTableData->EffectResource, {.parent = view->goCenter});
        if (info.ringEquipFxObject) info.ringEquipFxObject->setPosition({0, -1, 0});
    }
}

void Character::ShowRingEquipFX(bool shown) { engine::show(info.ringEquipFxObject, shown); }

int Character::sortDepth() const { return info.sortOrderObject ? info.sortOrderObject->curSortOrderDepth : 0; }

// Places a whole effect on the character: it is listed, hung under the effect parent, given a
// depth, and then each part below it that has settings is placed by AddCharSubAniFx. The transform
// is reset, so callers must set scale and direction afterwards.
void Character::AddFx(const ObjectRef& inFxObject, Layer inSortOrderType) {
    if (!inFxObject) return;
    keepFx(info.skillFxObjectList, inFxObject);
    inFxObject->setParent(info.fxParent ? info.fxParent : &object(), engine::Keep::Local);
    inFxObject->setTransform({});
    const auto depth = SortOrderDepthObject::DoCreate(inFxObject, eSetSortOrderDepthType::Sum);
    if (info.sortOrderObject) {
        // The layer stays on the component because OnChangeSortOrderDepth computes the depth from
        // it again whenever the character's depth changes.
        depth->curSortOrderType = inSortOrderType;
        depth->SetSortOrderDepth(static_cast<int>(inSortOrderType) + sortDepth());
    } else {
        depth->DoActionSortOrderDepth();
    }
    for (const auto& settings : inFxObject->allBelow<ZorvaneFxSettingObject>()) AddCharSubAniFx(&settings->object());
}

// Places one part by its own settings: first the anchor, then position and following, then scale
// and direction, and the depth last. Parts without settings are left alone.
void Character::AddCharSubAniFx(const ObjectRef& part) {
    const Ref<ZorvaneFxSettingObject> settings = ZorvaneFxSettingObject::GetComponent(part);
    if (!settings) return;
    const Point point = pointOf(settings->fxPosType);
    // Without a shown body or a matching point the part hangs on the character itself. It is then
    // not entered in the table, so it does not displace the effect recorded for a point.
    ObjectRef anchor = info.charBodyObject ? anchorOf(point) : nullptr;
    if (anchor)
        info.bodyTypeFxObjectTable[point] = part;
    else
        anchor = &object();

    const Vec3 place = anchor->worldPosition();
    part->setWorldPosition(place);
    if (settings->fxPosType == eFxPosType::Field_Target) {
        // Given a position and not an object, so the part is bound to the spot where the anchor is
        // now.
        FollowTargetObject::DoCreate(part, place)->DoStart();
    } else if (settings->fxPosType == eFxPosType::Field_Inside_Center) {  // of the other half
        // At x = 3 the side is 1 and the part goes to x = -4; at x = -3 it goes to x = 4. Zero
        // counts as the positive half.
        const float side = place.x >= 0 ? 1 : -1;
        part->setScale({side, 1, 1});
        part->setWorldPosition({-4 * side, 0, 4.5f});
    } else {
        FollowTargetObject::DoCreate(part, anchor)->DoStart();
    }

    if (info.charBodyObject) {
        // Has to come before faceTo, because the measured scale carries no sign.
        if (settings->fxScaleType == eFxScaleType::Target_Scale) part->setScale(worldScale(*info.charBodyObject));
        part->setLayerBelow(info.charBodyObject->layer());
    }
    // Text must stay readable. Below a mirrored parent, whose world x axis points to negative x, a
    // width of -1 cancels the mirroring; other parts simply face the way the character does.
    const float readable = part->parent() && part->parent()->toWorld().x.x < 0 ? -1 : 1;
    faceTo(*part, settings->isTextFx ? readable : facing());

    const Layer layer = layerOf(*settings);
    const auto mode = layer == Layer::None ? eSetSortOrderDepthType::Sum : eSetSortOrderDepthType::Set;
    followDepth(*SortOrderDepthObject::DoCreate(part, {.setDepthType = mode, .sortOrderType = layer}), sortDepth());
    // Listed so that depth changes reach the part and SubCharSubAniFx can recognise it later.
    keepFx(info.skillFxSubObjectList, part);
}

// Undoes AddFx. Only an effect that was still listed is unplaced together with its parts, so a
// second call for the same one merely refreshes the list.
void Character::SubFx(const ObjectRef& effect) {
    if (!effect) return;
    if (std::erase(info.skillFxObjectList, effect)) {
        unplace(effect);
        for (const auto& settings : effect->allBelow<ZorvaneFxSettingObject>()) SubCharSubAniFx(&settings->object());
    }
    RefleshFxObjectList();
}

void Character::SubCharSubAniFx(const ObjectRef& part) {
    if (!part || !std::erase(info.skillFxSubObjectList, part)) return;
    // Removes the part from the table by value, since the point that it was placed on is not
    // stored with it.
    std::erase_if(info.bodyTypeFxObjectTable, [&](const auto& shown) { return shown.second == part; });
    unplace(part);
    ZorvaneFxSettingObject::DoReset(part);
}

void Character::RefleshFxObjectList() { dropFx(info.skillFxObjectList, nullptr); }

// Effects that are not active in the scene are passed over and keep the depth they had.
void Character::OnChangeSortOrderDepth() {
    for (const std::vector<ObjectRef>* effects : {&info.skillFxObjectList, &info.skillFxSubObjectList})
        for (const ObjectRef& effect : *effects)
            if (const auto depth = effect && effect->activeInScene() ? effect->get<SortOrderDepthObject>() : nullptr)
                followDepth(*depth, sortDepth());
}

// Shows an effect on a point in place of the current one. The list table remembers the effects
// given to a point and the other table holds the one shown, so DoUpdateViewFxBody can bring back
// an earlier one.
void Character::AddFxCharBody(const ObjectRef& effect, Point type) {
    if (!effect || type > Point::Foot) return;
    keepFx(info.bodyTypeFxObjectListTable[type], effect);
    // Hides the former effect before showing the new one. If both are the same object it is hidden
    // here and shown again by the next line, so the order matters.
    engine::hide(std::exchange(info.bodyTypeFxObjectTable[type], effect));
    effect->setActive(true);
    AddFx(effect, Layer::FX_Front);
    if (!info.charBodyObject) return;
    if (const ObjectRef anchor = anchorOf(type)) {
        FollowTargetObject::DoCreate(effect, anchor)->DoStart();
        // Set after AddFx, which resets the transform. Only the body point passes on its size; an
        // effect on another point gets scale 1, and one without a point takes the size of the
        // whole body.
        effect->setScale(type == Point::Body ? worldScale(*anchor) : Vec3{1, 1, 1});
    } else {
        effect->setScale(worldScale(*info.charBodyObject));
    }
    faceTo(*effect, info.teamTypeNo == 2 ? -1 : 1);
}

void Character::DoUpdateViewFxBody() {
    for (const Point type : {Point::None, Point::Head, Point::Body, Point::Arm, Point::Foot}) DoUpdateViewFxBody(type);
}

void Character::DoUpdateViewFxBody(Point type) {
    std::vector<ObjectRef>& former = info.bodyTypeFxObjectListTable[type];
    std::erase(former, nullptr);
    // When nothing is shown on the point, the newest remaining effect returns. It is passed as a
    // copy because AddFxCharBody hands this same list to keepFx, and a reference into it might not
    // survive the change.
    if (!info.bodyTypeFxObjectTable[type] && !former.empty()) AddFxCharBody(ObjectRef(former.back()), type);
}

void Character::DoShowFxCharBody(bool shown) {
    if (!info.fxParent) return;
    info.fxParent->setActive(shown);
    for (const auto& [point, effect] : info.bodyTypeFxObjectTable) engine::show(effect, shown);
}

// Only the lasting ones: what else hangs on the body ends by itself, or belongs to somebody else.
void Character::DoResetFx() {
    // Undoes an earlier hiding first, since the parent outlives the effects and would keep later
    // ones invisible.
    DoShowFxCharBody(true);
    // The table is moved out before the loop, so whatever removeFx does to the character's lists
    // can't disturb the iteration.
    for (const auto& [point, effects] : std::exchange(info.bodyTypeFxObjectListTable, {}))
        for (const ObjectRef& effect : effects) removeFx(effect);
}

Ref<Object> Character::DoShowFxSkillActive(int kind, Action<> inOnFinish) {
    constexpr std::string_view keys[] = {"InGame/FX/CommonFX_Cha_Skill_On_new", "InGame/FX/IngameFx_leader_skill",
                                         "InGame/FX/IngameFx_Team_skill", "InGame/FX/StatFx/StatFX_DoublePower"};
    // Kinds 1 to 3 pick their own effect; any other value, such as 0 or 4, falls back to the first
    // key.
    return playFx(keys[kind >= 1 && kind <= 3 ? kind : 0], {.on = this}, std::move(inOnFinish));
}

// Plays an effect once and then removes it. Without an effect the callback runs at once, so a
// caller that waits for it still goes on.
void Character::DoShowCharAniFx(const ObjectRef& effect, Action<> inOnFinish) {
    if (!effect) return inOnFinish();
    // An effect with settings on its root goes through the effect manager; any other is hung on
    // the character directly.
    if (effect->get<ZorvaneFxSettingObject>())
        ZVInGameFxManager::ins()->AddCharFx(effect, this);
    else
        AddFx(effect, Layer::FX_Front);
    faceTo(*effect, facing());
    // An effect whose length can't be told is taken to last 1.
    EffectController::DoFxFinishDurationForAnimator(effect, engine::effectLength(*effect).value_or(1),
                                                    [effect, inOnFinish] {
                                                        // Removed before the callback, so the effect is
                                                        // already given up when the caller continues.
                                                        removeFx(effect);
                                                        inOnFinish();
                                                    });
}

std::vector<Ref<Object>> Character::SpawnCharSkillFx(const InvokeRef& skill, Action<> inOnFinish) {
    std::vector<ObjectRef> made;
    const std::string name = skill ? skill->tableData->fxPrefab : "";
    // A name that contains "none" in any case, such as "None", means that the skill has no effect.
    if (!name.empty() && engine::lowerCase(name).find("none") == name.npos)
        if (const ObjectRef effect = makeFx("Prefab/Character/Skill/" + name)) made.push_back(effect);
    // Runs before the list is returned, so the callback can't rely on the caller having the
    // effects yet.
    inOnFinish();
    return made;
}

// Leaves one of each in its pool.
void Character::SpawnCharSkillFx(Action<> inOnFinish) {
    for (const auto& [slot, skill] : info.skillInvokeObjectTable)
        for (const ObjectRef& effect : SpawnCharSkillFx(skill, {})) removeFx(effect);
    inOnFinish();
}

// The original colours are restored first, or tints would multiply: a sprite at 0.8 tinted twice
// by 0.5 would end at 0.2, not 0.4. A default colour therefore only takes the tint off.
void Character::DoChageBodyColor(engine::Colour colour) {
    DoChageBodyColorOriginal();
    if (!view->goBodyBoneRoot || colour == engine::Colour{}) return;
    for (const auto& sprite : view->goBodyBoneRoot->allBelow<engine::SpriteRenderer>()) {
        const engine::Colour own = changeColorSpriteList.emplace_back(sprite, sprite->colour()).second;
        sprite->setColour({own.r * colour.r, own.g * colour.g, own.b * colour.b, own.a * colour.a});
    }
}

// Empties the list while restoring, so a second call does nothing. Sprites whose reference has
// become empty are skipped.
void Character::DoChageBodyColorOriginal() {
    for (const auto& [sprite, colour] : std::exchange(changeColorSpriteList, {}))
        if (sprite) sprite->setColour(colour);
}

void Character::OnCameraZoom(float value) { info.onCharAniEventCameraZoomListener(view->goCenter, value); }

void Character::OnShowFxForPrefab(const std::string& key) { DoShowCharAniFx(makeFx(key, {.parent = &object()}), {}); }

// The body and its shot stand still while the effect plays.
void Character::OnShowFXForPrefab_TimePause(const std::string& key) {
    const auto freeze = [this](bool frozen) {
        if (view->animFront) view->animFront->speed = frozen ? 0 : 1;
        showTopMenu(!frozen);
        frozen ? directShootAniTweenObject.Pause() : directShootAniTweenObject.Resume();
    };
    freeze(true);
    // The lambda is copied into the finish callback, because the local one is gone by the time the
    // effect ends.
    playFx(key, {.parent = &object()}, bound(this, [freeze] { freeze(false); }));
}

void Character::CameraDarknessControl_On(float alpha) {
    if (const auto camera = ZVInGameCameraController::existing()) camera->DoShowFxSkillBG(true, alpha);
    // The character is lifted even when there is no camera to darken the scene;
    // CameraDarknessControl_Off lowers it again.
    liftAboveBackdrop(true);
}

void Character::CameraDarknessControl_Off() {
    if (const auto camera = ZVInGameCameraController::existing()) camera->DoShowFxSkillBG(false, 0.45f);
    liftAboveBackdrop(false);
}

// The sort order object takes care of this when there is one; otherwise the view's order is
// switched between 10 and 0.
void Character::liftAboveBackdrop(bool lifted) {
    if (info.sortOrderObject) return info.sortOrderObject->liftAboveBackdrop(lifted);
    view->SetSortOrder(lifted ? 10 : 0);
}

void Character::OnPlaySFX_Json(const std::string& key) {
    if (!key.empty() && info.charData) SoundManager::ins()->PlaySFXSound_Character(key, *info.charData);
}

void Character::OnPlayVoice_Json(const std::string& key) {
    if (!key.empty() && info.charData) SoundManager::ins()->PlayVoiceSound_Character(key, *info.charData);
}

}  // namespace zorvane

/*
 * Builds one side of a match from its character data, sorts the characters into inside, outside
 * and bench, and answers questions and random picks about them. `SetInfo` stores the data,
 * `Create` makes the characters and ends in `Init`, and `GameInit` then readies them for play.
 * Everything works on the shared `info`, where a character's formation number, together with the
 * raid team, decides its list through `sortIn`. `ResetGame` sorts the same characters anew for a
 * replay, while `Clear` removes them.
 */
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"

#include "game/account/areas/relay_game_team_info.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/net/protocol/friend_records.h"

namespace zorvane {

using CharList = ZVInGameTeamController::CharList;

COMPONENT(ZVInGameTeamController)
COMPONENT(ZVInGameUserTeamCtr)
COMPONENT(ZVInGameEnemyTeamCtr)

namespace {

constexpr engine::Vec3 kCharacterScale{1.2f, 1.2f, 1.2f};

// The child object is named after the place, so a character's object can be told by its number.
template <class Controller>
CharacterRef addCharacter(engine::Object& team, int place) {
    const engine::Ref<engine::Object> object = team.addChild(std::to_string(place));
    object->setScale(kCharacterScale);
    return object->add<Controller>();
}

// Takes the list by value, so filtering leaves the side's own lists as they are. Empty entries are
// dropped before `test` could dereference them.
template <class Test>
CharList those(CharList characters, const Test& test) {
    std::erase_if(characters, [&](const CharacterRef& character) { return !character || !test(*character); });
    return characters;
}

// Gives 0 when the current team does not exist; `initOrdinary` keeps the first character as
// captain when no character has the number returned.
int64_t playersLeader() {
    const zvUserData& user = account().userData;
    if (currentMatchRule() == eInGameRule::INGAME_ATHLETIC) return user.ATHLETIC_INFO.TEAM_LEADER();
    const TeamPtr team = user.GetUserTeamInfo(user.currentTeamIndex);
    return team ? team->LeaderSn : 0;
}

}  // namespace

void ZVInGameTeamController::created() { info.skillInvokeParent = object().addChild("InvokeSkill"); }

// Only stores; no character is made before `Create`. The team type is not among the values set
// here.
void ZVInGameTeamController::SetInfo(const ZVInGameTeamBaseParams& params) {
    info.sn = params.sn;
    info.markId = params.markId;
    info.teamPassSkillGroupId = params.teamPassSkillGroupId;
    info.teamName = params.name;
    info.supporterCharCtr = params.supporterCharData;
    info.charDataList = params.ucDataList_2;
}

void ZVInGameTeamController::Create() {
    // Without data the present characters stay as they are.
    if (info.charDataList.empty()) return;
    // The list is emptied before the old objects are destroyed, so it never holds a destroyed
    // character while the new ones are made.
    for (const CharRef& former : std::exchange(info.charCtrList, {}))
        if (former) former->object().destroyNow();
    // Gaps do not shift the others: with data at 0 and 2 and nothing at 1, the two characters are
    // made for places 0 and 2.
    for (int place = 0; place < std::ssize(info.charDataList); ++place)
        if (const CharacterDataPtr& data = info.charDataList[place]; data && data->charId > 0)
            makeCharacter(place, data);
    Init();
}

CharacterRef ZVInGameTeamController::instantiateCharacter(const ObjectRef& parent) {
    const ObjectRef made = zvResourceManager::ins()->Instantiate("InGame/IngameMain/ZVInGameCharacterPrefab", parent);
    if (!made) return nullptr;
    made->setScale(kCharacterScale);
    return made->get<ZVInGameCharacterController>();
}

void ZVInGameTeamController::makeCharacter(int place, const CharacterDataPtr& data) {
    // If the template cannot be instantiated, the place stays without a character and nothing null
    // enters the list.
    if (const CharRef character = instantiateCharacter(&object())) join(character, place, data);
}

void ZVInGameUserTeamCtr::makeCharacter(int place, const CharacterDataPtr& data) {
    join(addCharacter<ZVInGameUserCharCtr>(object(), place), place, data);
}

void ZVInGameEnemyTeamCtr::makeCharacter(int place, const CharacterDataPtr& data) {
    const CharRef character = addCharacter<ZVInGameEnemyCharCtr>(object(), place);
    join(character, place, data);
    const bool isThing = currentMatchRule() == eInGameRule::INGAME_ATHLETIC;
    character->info.charSpecies = isThing ? eCharSpecies::Matter : eCharSpecies::Person;
}

void ZVInGameTeamController::join(const CharRef& character, int place, const CharacterDataPtr& data) {
    info.charCtrList.push_back(character);
    character->SetTeamInfo(this, place);
    character->SetUserCharacterData(data);
}

// Can run again on the same characters, as `ResetGame` does, because the three place lists are
// emptied first. The living list is filled before the branches, since `initRelay` strikes people
// from it.
void ZVInGameTeamController::Init() {
    if (info.charCtrList.empty()) return;
    emptyPlaces();
    info.aliveCharCtrList = info.charCtrList;
    if (IsRelayGameTeam())
        initRelay();
    else if (IsRaidTeam())
        initRaid();
    else
        initOrdinary();
    // Must follow the branches, each of which names the jumper.
    info.curHasBallCharCtr = info.jumperCharCtr;
    initSupporter();
}

void ZVInGameTeamController::initOrdinary() {
    // The first character is the fallback for both roles; only on the player's side can the chosen
    // leader replace it as captain.
    info.jumperCharCtr = info.captainCharCtr = info.charCtrList.front();
    if (const CharRef leader = info.teamTypeNo == 1 ? findBySn(playersLeader()) : nullptr) info.captainCharCtr = leader;
    for (const CharRef& character : info.charCtrList) sortIn(character);
}

void ZVInGameTeamController::initSupporter() {
    int supporter = 0;
    if (const auto& chosen = account().userData.teamInfoData.SupporterInfo; info.teamTypeNo == 1 && chosen)
        supporter = chosen->mainCharacterID;
    else if (info.teamTypeNo == 2 && currentMatchRule() == eInGameRule::INGAME_MAINLEAGUE)
        supporter = account().competitionData.LeagueData.targetTeamInfoData.supporterId;
    // Without a valid id, a supporter given through `SetInfo` remains.
    if (supporter < 1) return;
    info.supporterCharCtr = std::make_shared<ZVInGameCharacterData>(supporter, 0);
    info.supporterCharCtr->UpdateCharData();
}

void ZVInGameTeamController::emptyPlaces() {
    info.insideCharCtrList.clear();
    info.outsideCharCtrList.clear();
    info.benchCharCtrList.clear();
}

// A raid character with a valid place still rests while another raid team is on the court.
bool ZVInGameTeamController::rests(const ZVInGameCharacterController& character) const {
    return character.info.formationNo < 0 ||
           (IsRaidTeam() && character.info.charData->raidTeamIndex != info.raidTeamIndex);
}

// Into the list that its number stands for, and out of the others.
void ZVInGameTeamController::sortIn(const CharRef& character) {
    // Number 5 means outside in most matches but inside in an athletic one, which has six inside
    // places; -1 means the bench. Erasing from all three lists first keeps a character from
    // standing in two. It is added at the end, so the lists follow the order of sorting, not the
    // numbers.
    const int number = character->info.formationNo;
    const int insidePlaces = currentMatchRule() == eInGameRule::INGAME_ATHLETIC ? 6 : 4;
    for (CharList* list : {&info.insideCharCtrList, &info.outsideCharCtrList, &info.benchCharCtrList})
        std::erase(*list, character);
    (rests(*character)       ? info.benchCharCtrList
     : number < insidePlaces ? info.insideCharCtrList
                             : info.outsideCharCtrList)
        .push_back(character);
}

// The order matters: relay health is taken off after the characters' `Init` and the buffs, and the
// bars are animated last so that they show the resulting health.
void ZVInGameTeamController::GameInit() {
    if (info.charCtrList.empty()) return;
    for (const CharRef& character : info.charCtrList) character->Init();
    hideBenchBars();
    InitBuff();
    InitBattlePower();
    InitTeamFormationPosition(false);
    if (IsRelayGameTeam()) applyRelayHealth();
    for (const CharRef& character : info.charCtrList) {
        character->view->DoAnimationUpdateHealthBar(true, 0.3f);
        character->view->DoAnimationIdle();
    }
}

void ZVInGameTeamController::hideBenchBars() {
    for (const CharRef& character : info.benchCharCtrList) character->view->DoShowHpBar(false);
}

// Walks are called off first, so that none from the previous game moves someone or calls back
// during the replay. `Init` then refills the living list, so the knocked-out count again, and the
// supporter cleared here is chosen anew.
void ZVInGameTeamController::ResetGame() {
    m_walks.Renew();
    info.curHasBallCharCtr = info.nextHasBallCharCtr = info.curEnemyDefCharCtr = info.EnemyTargetingCharCtr = nullptr;
    info.enemyTargetingForceCharCtrList.clear();
    info.supporterCharCtr = nullptr;
    info.teamActionCount = {};
    info.isLose = false;
    info.raidTeamIndex = 0;
    for (const CharRef& character : info.charCtrList) character->ResetGame();
    InitTeamFormationPosition(true);
    Init();
    hideBenchBars();
    InitBuff();
}

void ZVInGameTeamController::RestorePowerSaveMode() {
    for (const CharRef& character : info.charCtrList) character->RestorePowerSaveMode();
}

void ZVInGameTeamController::Clear() {
    m_walks.Renew();
    // Goes through a copy, so the loop holds even if removing a character changes the list.
    for (const CharRef& character : CharList(info.charCtrList))
        if (character) character->RemoveSelf(true);
    // All else returns to its default, including team type, listener and random source. The parent
    // for skills is kept because only `created` makes it.
    info = {.skillInvokeParent = info.skillInvokeParent};
}

void ZVInGameTeamController::ResetCharCtrList() {
    // Copied before `Clear` wipes it. Name, numbers, mark and pass skill group come back through
    // `SetInfo`, and the team type separately because `SetInfo` does not take it.
    const ControllerInfo former = info;
    Clear();
    SetInfo({former.teamName, former.sn, former.markId, former.teamPassSkillGroupId});
    info.teamTypeNo = former.teamTypeNo;
}

// Depends on the team type, so that must be set before `Init`; otherwise the side would be set up
// as an ordinary one.
bool ZVInGameTeamController::IsRelayGameTeam() const {
    return info.teamTypeNo == 1 && currentMatchRule() == eInGameRule::INGAME_RELAYGAME;
}

bool ZVInGameTeamController::IsRaidTeam() const {
    return info.teamTypeNo == 1 && currentMatchRule() == eInGameRule::INGAME_RAID;
}

bool ZVInGameTeamController::IsRaidEnemyTeam() const {
    return info.teamTypeNo == 2 && currentMatchRule() == eInGameRule::INGAME_RAID;
}

CharacterRef ZVInGameTeamController::findBySn(int64_t sn) const {
    // The first match wins, and null means that nobody has this number. Entries are not tested for
    // null, so the list must hold none.
    for (const CharRef& character : info.charCtrList)
        if (character->info.charSn == sn) return character;
    return nullptr;
}

CharList ZVInGameTeamController::GetBossCharCtrList() const {
    return those(info.charCtrList, [](auto& one) { return one.info.charData->rankType == eCharacterRankType::Boss; });
}

CharList ZVInGameTeamController::GetDoubleShootableCharacterList() const {
    return those(info.insideCharCtrList, [](auto& one) { return bool(one.GetDoubleSkillableCharCtrForRandom()); });
}

// Empty entries add nothing, and an empty list gives 0.
float ZVInGameTeamController::GetCharacterListStatValue(const CharList& characters, eCharacterStat stat) {
    float sum = 0;
    for (const CharRef& character : characters)
        if (character) sum += character->GetCharStatApplyValue(stat);
    return sum;
}

// The side and its characters draw from the same source. Only characters present now receive it;
// those made by a later `Create` do not get it here.
void ZVInGameTeamController::SetRandomData(const RandomPtr& source) {
    info.randomData = source;
    for (const CharRef& character : info.charCtrList) character->SetRandomData(source);
}

CharacterRef ZVInGameTeamController::pick(const CharList& characters) {
    // An empty list returns before drawing, so it uses up no random number. The draw must leave
    // out its upper bound: for three characters the valid indices are 0 to 2.
    return characters.empty() ? nullptr : characters[GetRandom(0, static_cast<int>(characters.size()))];
}

CharacterRef ZVInGameTeamController::GetCharCtrInInsideForRandom() {
    const CharList open =
        those(info.insideCharCtrList, [](auto& one) { return !one.HasLock(eAbilityLock::isUntargetable); });
    // If everybody inside is untargetable, the pick falls back to all of them, so there is a
    // target as long as somebody stands inside.
    return pick(open.empty() ? info.insideCharCtrList : open);
}

void ZVInGameTeamController::UpdateNextHasBallCharacterControllerForRandom(eFormationSideType side) {
    CharList receivers = side == eFormationSideType::Inside ? info.insideCharCtrList : info.outsideCharCtrList;
    // The holder is left out only when somebody else is there: from A and B with the ball at A,
    // only B remains, but a lone A may receive it again. An empty side leaves the next holder
    // null.
    if (receivers.size() > 1) std::erase(receivers, info.curHasBallCharCtr);
    info.nextHasBallCharCtr = pick(receivers);
}

void ZVInGameTeamController::SetChangeTargetingCharListener(engine::Action<CharRef> inOnAction) {
    // There is a single listener; setting another replaces it.
    info.onChangeTargetingForceCharCtrListener = std::move(inOnAction);
}

void ZVInGameTeamController::DoChangeTargetingCharListener(const CharRef& character) const {
    info.onChangeTargetingForceCharCtrListener(character);
}

}  // namespace zorvane

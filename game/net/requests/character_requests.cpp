/*
 * Sends the requests that change owned characters and applies each reply to the account: the
 * character itself, the goods and item stacks it cost, and any characters used up. Most requests
 * capture the character or its serial, so the reply step can find its target later. Changes wait
 * for the reply, and the values come from the server except for a few, such as the levels after a
 * skill reset and the pieces spent on a combine. Shared helpers settle costs and skill levels, so
 * requests with the same kind of reply follow the same path.
 */
#include "game/net/requests/character_requests.h"

#include "engine/base/lists.h"
#include "game/account/account_steps.h"
#include "game/account/main_character.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_item_info_data.h"
#include "game/app/zorvane_scene.h"
#include "game/net/protocol/character_operations.h"
#include "game/net/requests/request.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane::testPhotonServer {

using namespace steps;

namespace {

// Answers the character that was handed in, once a reply has rewritten it.
template <class Reply>
OnValue<Reply> withCharacter(UserCharacterPtr character, OnCharacter done) {
    // The success flag is passed on untouched, while the character depends only on whether a reply
    // came. A caller should therefore test the pointer as well as the flag.
    return [character, done](bool ok, const Reply* reply) { done(ok, reply ? character : nullptr); };
}

template <class Reply>
void pay(const Reply& reply) {
    // Works for any reply that has these three fields. The stacks arrive as lists of what changed
    // and what is gone, so both must be applied for the inventory to match the server.
    replaceGoods(reply.updateGoods);
    setSubItems(reply.updateSubItemList);
    removeSubItems(reply.delSubItemList);
}

struct SkillLevels {
    int special, power, defence, transcend;
};

void setSkillLevels(int64_t characterSn, const SkillLevels& levels) {
    // The character is looked up when the reply arrives, not when the request is sent. If it has
    // left the owned list by then, the levels are dropped without an error.
    const UserCharacterPtr character = owned().GetUserCharacter(characterSn);
    if (!character) return;
    character->SpecialSkillLevel = levels.special;
    character->PowerSkillLevel = levels.power;
    character->DefenceSkillLevel = levels.defence;
    character->TranscendSkillLevel = levels.transcend;
    // Runs last because the four levels must be in place before the character refreshes what
    // depends on them.
    character->UpdateCharacterSkillLevel();
}

// Only the stacks that have grown count as gains.
RewardDatabase takePieces(const ResCombineCharacterPiece& reply) {
    removeSubItems(reply.delSubItemList);
    // The reply is const, so its updated stacks are copied into a separate bundle. That bundle
    // goes through takeGains and is then what the caller is shown.
    RewardDatabase gains{.subItemList = reply.updateSubItemList};
    takeGains(gains);
    replaceGoods(reply.goodsList);
    return gains;
}

}  // namespace

void RequestCharacterLevelUp(const UserCharacterPtr& character, std::vector<int64_t> materialSnList, OnCharacter done) {
    const ReqCharacterLevelUp request{.characterSn = character->Sn, .materialSnList = std::move(materialSnList)};
    send<Protocol::CharacterLevelUp>(request, [done](int result, const ResCharacterLevelUp* reply) {
        // A result of 0 without a reply reports success with no character, so the callback must
        // allow for a null pointer even when the flag is true.
        if (!reply) return done(result == 0, nullptr);
        removeCharacters(reply->delCharacterList);
        replaceGoods(reply->updateGoodsList);
        // The caller gets the character that replaceCharacter returns and should go on with that
        // one, as the pointer it passed in is not rewritten here.
        done(true, replaceCharacter(reply->updateCharacter));
    });
}

void RequestCharacterUpGrade(UserCharacterPtr character, const UserGoods& cost, std::vector<UserSubItem> subItemList,
                             OnCharacter done) {
    const ReqCharacterUpgrade request{
        .characterSn = character->Sn, .goodsList = cost, .subItemList = std::move(subItemList)};
    const auto apply = [character](const ResCharacterUpgrade& reply) {
        rewriteCharacter(character, reply.updateCharacter);
        // The next grade is another row of the table, with its own place in the collection.
        game().CollectCharHasUpdate(character->m_refCharacterTableData);
        pay(reply);
        countAchievement(MissionConditionType::Character_Count_GradeUp);
    };
    ask<Protocol::CharacterUpgrade>(request, withCharacter<ResCharacterUpgrade>(character, done), apply);
}

void RequestCharacterTrencend(UserCharacterPtr character, int64_t materialSn, const UserGoods& cost,
                              std::vector<UserSubItem> subItemList, OnSuccess done) {
    const ReqCharacterTranscend request{.characterSn = character->Sn,
                                        .materialSn = materialSn,
                                        .goodsList = cost,
                                        .subItemList = std::move(subItemList)};
    ask<Protocol::CharacterTrencend>(request, done, [character](const ResCharacterTranscend& reply) {
        rewriteCharacter(character, reply.updateCharacter);
        // The character spent as material is removed by the serial in the reply, after the target
        // has been rewritten.
        removeCharacters({reply.delCharacterSn});
        pay(reply);
        countAchievement(MissionConditionType::Character_Count_Transcendental);
    });
}

void RequestCharacterAwaken(UserCharacterPtr character, int awakenSlot, OnSuccess done) {
    const ReqCharacterAwaken request{.characterSn = character->Sn, .awakenSlot = awakenSlot};
    ask<Protocol::CharacterAwaken>(request, done, [character](const ResCharacterAwaken& reply) {
        rewriteCharacter(character, reply.updateCharacter);
        pay(reply);
        // Awakening counts towards the same mission condition as transcending, so progress on it
        // mixes both actions.
        countAchievement(MissionConditionType::Character_Count_Transcendental);
    });
}

void RequestCharacterSKillReinforce(int64_t characterSn, eSkillType skillType, OnSuccess done) {
    const ReqCharacterSkillReinforce request{.characterSn = characterSn, .skillType = static_cast<int>(skillType)};
    ask<Protocol::CharacterSkillReinforce>(request, done, [characterSn](const ResCharacterSkillReinforce& reply) {
        setSkillLevels(characterSn, {.special = reply.offenceSkillLevel,
                                     .power = reply.powerShootLevel,
                                     .defence = reply.defenceSkillLevel,
                                     .transcend = reply.trenscendSkillLevel});
        replaceGoods(reply.updateGoods);
        countAchievement(MissionConditionType::Character_Count_SkillUp);
    });
}

void RequestCharacterSKillClear(int64_t characterSn, OnSuccess done) {
    const auto apply = [characterSn](const ResCharacterSkillInitialization& reply) {
        // The levels after a reset are fixed here and only the goods are read from the reply.
        // Three skills go back to level 1 and transcend to 0, so levels of 5, 3, 4 and 2 become 1,
        // 1, 1 and 0. A change to the starting levels on the server has to be repeated here.
        setSkillLevels(characterSn, {.special = 1, .power = 1, .defence = 1, .transcend = 0});
        replaceGoods(reply.updateGoods);
    };
    ask<Protocol::CharacterSkillInitialization>({.characterSn = characterSn}, done, apply);
}

void RequestCharacterLock(UserCharacterPtr character, bool isLock, OnCharacter done) {
    const auto apply = [character](const ResCharacterLock& reply) {
        rewriteCharacter(character, reply.updateCharacter);
        // The message follows the character's state after the rewrite, not the value that was
        // asked for, so this line must stay below it.
        toast(character->IsLock ? "ToastMsg_CharacterLocked" : "ToastMsg_CharacterUnlocked");
    };
    ask<Protocol::ChracterLock>({.characterSn = character->Sn, .isLock = isLock},
                                withCharacter<ResCharacterLock>(character, done), apply);
}

void RequestCharacterMain(UserCharacterPtr character, OnSuccess done) {
    // The current main character is remembered before sending, because the reply step needs it to
    // clear the old mark. With none set, the request carries 0 as its serial.
    const UserCharacterPtr before = mainCharacter();
    const ReqCharacterMain request{.beforeCharacterSn = before ? before->Sn : 0, .selectedCharacterSn = character->Sn};
    ask<Protocol::CharacterMain>(request, done, [character, before](const ResCharacterMain& reply) {
        // The old mark is cleared before the new character is rewritten. If both are the same
        // character, the reply's data is then applied last; in the other order the mark would end
        // up false.
        if (before && reply.updateCharacter) before->IsMain = false;
        rewriteCharacter(character, reply.updateCharacter);
        toast("ToastMsg_RepresentativePlayer");
        ZorvaneScene::DoActionSceneBGM_Auto();
    });
}

void RequestCharacterSellItem(const std::vector<int64_t>& serials, OnGains done) {
    ReqCharacterSell request;
    // Each serial is sent once even if the caller lists it twice: 7, 7, 9 goes out as 7, 9.
    for (const int64_t serial : serials) engine::addOnce(request.sellCharacterSnList, serial);
    askForValue<Protocol::CharacterSell>(request, done, [](ResCharacterSell& reply) {
        for (const int64_t serial : reply.delCharacterSnList)
            if (const UserCharacterPtr sold = owned().GetUserCharacter(serial)) owned().DeleteUserCharacterList({sold});
        return takeGains(reply.rewardDatabase);
    });
}

void RequestCharacterExtract(int64_t characterSn, OnReply<std::vector<UserSubItem>> done) {
    send<Protocol::CharacterExtract>({.characterSn = characterSn}, [done](int, const ResCharacterExtract* reply) {
        if (!reply) return done(nullptr);
        removeCharacters({reply->delCharacterSn});
        pay(*reply);
        // The list is part of the reply, so the callback must copy it to use it later.
        done(&reply->updateSubItemList);
    });
}

void RequestCharacterPieceCombine(UserItemPtr pieces, int makeItemCount, int spentCount, OnGains done) {
    const ReqCombineCharacterPiece request{.itemId = pieces->ItemId, .makeItemCount = makeItemCount};
    send<Protocol::CombineCharacterPiece>(request, [=](int result, const ResCombineCharacterPiece* reply) {
        if (result != 0) return done(false, nullptr);
        // The count of the handed-in stack is lowered here by the caller's own figure, even when a
        // success brings no reply: 120 pieces less 100 spent leaves 20. Nothing checks the range,
        // so spentCount must not exceed the stack.
        pieces->Count -= spentCount;
        const RewardDatabase gains = reply ? takePieces(*reply) : RewardDatabase();
        // The gains live on this handler's stack and are gone once the callback returns. They are
        // empty, not null, when no reply came.
        done(true, &gains);
    });
}

void RequestCharacterSlotExpand(OnStatus done) {
    ask<Protocol::CharacterSlotExpand>(
        {}, done, [](const ResSlotExpand& reply) { expandSlots(reply, &TeamInfoData::UpdateExpandCharSlot); });
}

void RequestLockerCharacterSlotExpand(OnStatus done) {
    ask<Protocol::CharacterLockerSlotExpand>(
        {}, done, [](const ResSlotExpand& reply) { expandSlots(reply, &TeamInfoData::UpdateExpandLockerCharSlot); });
}

void RequestLockerCharIn(int64_t characterSn, OnResult done) {
    send<Protocol::CharacterLockerIn>({.updateLockerCharacterSnList = {characterSn}}, [=](int result, const ResEmpty*) {
        // The move needs both a result of 0 and a character that is still owned. It enters the
        // locker before it leaves the owned list, and the local pointer is used for the first
        // step. The caller hears the result in either case.
        if (const UserCharacterPtr character = owned().GetUserCharacter(characterSn); character && result == 0) {
            owned().SetUserLockerRoomCharacterData(character);
            owned().DelUserCharacterData(characterSn);
        }
        done(result);
    });
}

void RequestLockerCharOut(int64_t characterSn, OnResult done) {
    ask<Protocol::CharacterLockerOut>({.updateCharacterSnList = {characterSn}}, done);
}

}  // namespace zorvane::testPhotonServer

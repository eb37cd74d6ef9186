/*
 * Decides whether a character may be used up and tells the player why not. The caller's table
 * lists the obstacles in order, refuse acts on the first that applies, and depending on the entry
 * it shows a toast or opens a popup that removes the obstacle and then runs the matching remedy. A
 * separate function words the warning shown before valuable or trained characters are lost.
 */
#include "game/ui/characters/refusals.h"

#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/ui_text.h"
#include "game/ui/characters/popup_player_release.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

namespace {

constexpr int kValuableGrade = 4;

bool has(const UserCharacterInfo& character, Obstacle obstacle) {
    switch (obstacle) {
        case Obstacle::Captain:
            return character.IsMain;
        case Obstacle::InTeam:
            return character.IsInTeam();
        case Obstacle::AtWork:
            return character.IsInTeam_Arbeit();
        case Obstacle::Locked:
            return character.IsLock;
        case Obstacle::Equipped:
            return !character.GetUserEquipmentInfoDataList().empty();
    }
    return false;
}

template <class Popup>
void offer(const UserCharacterPtr& character, engine::Action<> done) {
    const engine::Ref<Popup> popup = windows().ShowPopup<Popup>();
    if (!popup) return;
    popup->ACT_CONFIRM = std::move(done);
    // SetData comes last, because the lock popup may close itself in it.
    popup->SetData(character);
}

}  // namespace

// The order of the table decides which of several obstacles is reported; null means that none
// applies.
const Refusal* firstRefusal(std::span<const Refusal> refusals, const UserCharacterInfo& character) {
    for (const Refusal& refusal : refusals)
        if (has(character, refusal.obstacle)) return &refusal;
    return nullptr;
}

void ShowPopupPlayerLock(const UserCharacterPtr& character, engine::Action<> unlocked) {
    offer<PopupPlayerLock>(character, std::move(unlocked));
}

// The character must not be null. True means the caller has to stop, even if a remedy is on offer:
// that runs later, and undressing looks the character up again by serial and does nothing if it is
// gone.
bool refuse(std::span<const Refusal> refusals, const UserCharacterPtr& character, const Remedies& remedies) {
    const Refusal* refusal = firstRefusal(refusals, *character);
    if (!refusal) return false;
    // Without a toast, every obstacle except Locked ends in the undressing popup, so entries such
    // as Captain need one.
    if (!refusal->toastId.empty())
        toast(refusal->toastId);
    else if (refusal->obstacle == Obstacle::Locked)
        ShowPopupPlayerLock(character, remedies.unlocked);
    else
        offer<PopupPlayerEquipRelease>(character, [undressed = remedies.undressed, serial = character->Sn] {
            if (const UserCharacterPtr current = account().userData.GetUserCharacter(serial)) undressed(current);
        });
    return true;
}

// Value outranks training, and no warning gives an empty text. A trainer of grade 5 and level 3
// that is fed counts as trained only, while for another kind of loss it counts as valuable.
std::string lossWarning(const UserCharacters& characters, Loss loss) {
    const auto isValuable = [loss](const UserCharacterPtr& one) {
        const JCharacterData& row = *one->m_refCharacterTableData;
        return row.Grade >= kValuableGrade && !(row.IsTrainer && loss == Loss::Fed);
    };
    const auto isTrained = [](const UserCharacterPtr& one) { return one->Level > 1; };
    if (std::ranges::any_of(characters, isValuable)) return GetUIText("Commodity_PopupText_NoticePlayerSell");
    return std::ranges::any_of(characters, isTrained) ? GetUIText("Commodity_PopupText_LevelUpPlayer") : "";
}

}  // namespace zorvane

/*
 * Lets the player choose characters to feed to another, previews the resulting level, and carries
 * out the level-up. Every change to the selection ends in RefreshSource, which recomputes price,
 * experience, marks and buttons from m_listSelect, so nothing is adjusted step by step. The
 * resulting m_preview also decides whether more may be added. After the question an effect plays,
 * then the request is sent, and the reply shows the result and refreshes the data.
 */
#include "game/ui/characters/growth/player_window_level_up.h"

#include "engine/base/lists.h"
#include "engine/layouts/template.h"
#include "engine/motion/animator.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/character_requests.h"
#include "game/tables/growth_rules.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/characters/growth/material_strip.h"
#include "game/ui/characters/growth/popup_player_level_up_result.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/card_rows.h"
#include "game/ui/widgets/effects/play_to_end.h"
#include "game/ui/widgets/forms/growth_cost.h"
#include "game/ui/widgets/growth_texts.h"
#include "game/ui/widgets/scopes.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;

COMPONENT(PlayerWindow_LevelUp)
COMPONENT(PopupPlayerLevelUpConfirm)

namespace {

// At the full pitch of 120 + 5 = 125, five thumbs take 4 * 125 + 120 = 620 of the 743 available.
// Six would need 745, so from there on they have to move closer together.
constexpr int SIZE_THUMB = 120;
constexpr int SIZE_THUMB_SPACE = 5;
constexpr int SIZE_SOURCE_PANEL = 743;
constexpr float kPauseAfterExp = 0.5f;  // real seconds

}  // namespace

void PlayerWindow_LevelUp::Init() {
    onClick(m_btnReset, this, &PlayerWindow_LevelUp::OnClickReset);
    onClick(m_btnLevelUp, this, &PlayerWindow_LevelUp::OnClickLevelUp);
    onClick(m_btnRegistration, this, &PlayerWindow_LevelUp::OnClickRegistration);
    // The strip also passes the card's index, which is not needed: materials are identified by
    // their serial.
    m_Materials->ACT_CLICK = bound(this, [this](int, UserCharacterPtr character) { OnClickItem(character); });
    hide(m_Effect);
}

void PlayerWindow_LevelUp::SetData(UserCharacterPtr character, const std::string& arg0) {
    // Compared before the base class takes over the new character. For the same one the selection
    // is kept, which matters when the data is merely refreshed.
    if (!character || !m_PlayerData || character->Sn != m_PlayerData->Sn) InitView();
    BasePlayerSubView::SetData(std::move(character), arg0);
    if (!m_PlayerData) return;
    // Some may have been sold from the list popup.
    std::erase_if(m_listSelect,
                  [](const UserCharacterPtr& one) { return !account().userData.GetUserCharacter(one->Sn); });
    // The strip must have its list before RefreshSource runs, because candidates() reads it and
    // the marks go onto its cards.
    m_Materials->SetData(m_PlayerData);
    RefreshSource();
}

void PlayerWindow_LevelUp::InitView() {
    initSourcePanel();
    m_preview = {};
}

// Choosing

void PlayerWindow_LevelUp::OnClickItem(const UserCharacterPtr& character) {
    // Tested first, so that a chosen material can be taken back even when the selection is full or
    // the preview has reached the cap.
    if (engine::contains(serialsOf(m_listSelect), character->Sn)) return RemoveSource(character->Sn);
    // The remedy for worn equipment leads back to this method, so the character then passes
    // through all the checks again.
    if (refuseMaterial(character, {.undressed = bound(this, &PlayerWindow_LevelUp::OnClickItem)})) return;
    if (std::ssize(m_listSelect) >= MAX_SOURCE_COUNT)
        return windows().ShowToastPopup(engine::format(GetUIText("ToastMsg_LimitedMaterialInfo"), MAX_SOURCE_COUNT));
    if (!refuseAtCap()) AddSource(character);
}

// Adds candidates in their order of preference until the places are full or the preview reaches
// the cap. AddSource renews the preview, so the cap test sees the effect of the material just
// added; the last one may overshoot. Chosen characters are not left out of the candidates, but
// RefreshSource shows this button only while none is chosen.
void PlayerWindow_LevelUp::OnClickRegistration() {
    if (refuseAtCap()) return;
    for (const UserCharacterPtr& candidate : candidates()) {
        if (std::ssize(m_listSelect) >= MAX_SOURCE_COUNT || refuseAtCap()) return;
        AddSource(candidate);
    }
}

// Starts from what the strip lists, so its filter limits the automatic choice as well.
UserCharacters PlayerWindow_LevelUp::candidates() const {
    return autoSelectionOrder(m_Materials->listed(), m_PlayerData->m_refCharacterTableData->ElementalType);
}

void PlayerWindow_LevelUp::OnClickReset() {
    initSourcePanel();
    RefreshSource();
}

bool PlayerWindow_LevelUp::refuseAtCap() const {
    // Goes by the previewed level, not the current one: if the chosen materials already reach the
    // cap, another would add nothing.
    if (m_preview.Now_LEVEL < m_PlayerData->GetLevelMax()) return false;
    toast("ToastMsg_AchievementMaximumLevel");
    return true;
}

void PlayerWindow_LevelUp::AddSource(UserCharacterPtr character) {
    m_listSelect.push_back(std::move(character));
    RefreshSource();
}

void PlayerWindow_LevelUp::RemoveSource(int64_t serial) {
    std::erase_if(m_listSelect, [serial](const UserCharacterPtr& chosen) { return chosen->Sn == serial; });
    RefreshSource();
}

// The preview

int64_t PlayerWindow_LevelUp::GetLevelUpExp(const UserCharacterInfo& material) const {
    // The table row of the target is passed along with that of the material, so the same material
    // can be worth a different amount to another character.
    return materialExp(*tables().GetGlobalData(), *material.m_refCharacterTableData, material.TotalExp,
                       *m_PlayerData->m_refCharacterTableData);
}

// Brings the whole tab in line with m_listSelect. Gold and experience are summed anew: three
// materials costing 100, 200 and 300 make a price of 600 before any discount. With an empty
// selection both are 0, and the automatic choice and the help text take the place of the reset
// button and the next level.
void PlayerWindow_LevelUp::RefreshSource() {
    GrowthPrice price{.goodsId = static_cast<int>(GoodsId::GOLD), .discount = BuffType::Gold_Reduce_Character_LevelUp};
    int64_t exp = 0;
    for (const UserCharacterPtr& material : m_listSelect) {
        price.goodsCost += material->m_refCharacterTableData->LevelupGoldCost;
        exp += GetLevelUpExp(*material);
    }

    const bool hasAny = !m_listSelect.empty();
    show(m_btnRegistration, !hasAny);
    ZorvaneUtil::SetButtonEnable(m_btnRegistration, !candidates().empty());
    show(m_lblMessage_Help, !hasAny);
    show(m_btnReset, hasAny);
    show(m_lblLevel_Next, hasAny);
    m_Materials->SelectInScrollViewItem(m_listSelect);
    showSourceRow();
    SetAddExp(exp);
    // Called on its own line so that the cost is drawn even if the selection is empty or the
    // character is at its highest level.
    const bool canPay = m_Cost->Show(price);
    ZorvaneUtil::SetButtonEnable(m_btnLevelUp, canPay && hasAny && !m_PlayerData->IsLevelMax());
}

int PlayerWindow_LevelUp::sourceSpacing(int count) {
    return squeezedPitch(count, SIZE_THUMB, SIZE_SOURCE_PANEL, SIZE_THUMB + SIZE_THUMB_SPACE);
}

void PlayerWindow_LevelUp::showSourceRow() {
    const size_t count = m_listSelect.size();
    // Thumbs are created on demand and kept. After a drop from five materials to two, the other
    // three are hidden and wait for reuse.
    while (m_listSourceThumb.size() < count)
        m_listSourceThumb.push_back(
            engine::instantiate("PlayerThumbnailSmall", &m_SourcePanel->object())->get<PlayerThumbnail>());

    const auto spacing = static_cast<float>(sourceSpacing(static_cast<int>(count)));
    const PlayerThumbnail::Click remove = bound(this, &PlayerWindow_LevelUp::OnClickSourceItem);
    for (int i = 0; i < std::ssize(m_listSourceThumb); ++i) {
        const engine::Ref<PlayerThumbnail> card = m_listSourceThumb[i];
        show(card, std::cmp_less(i, count));
        // Surplus thumbs have no entry in m_listSelect, so they must be skipped before it is
        // indexed.
        if (!card->object().activeSelf()) continue;
        card->UpdateButton(i, m_listSelect[i], remove);
        card->SetEffectExpUp(hasSameElement(*m_listSelect[i], *m_PlayerData));
        card->object().setPosition({placeInRow(i, count, spacing), 0, 0});
        // Depth rises with the index, starting one above the panel, so that each thumb lies over
        // the one before it.
        card->object().getOrAdd<engine::Panel>()->setDepth(m_SourcePanel->depth() + i + 1);  // a full row overlaps
    }
}

// Renews m_preview, on which refuseAtCap and the choice of effect depend, and then the labels. An
// exp of 0 gives the character's present state. With 30 of 120 the bar stands at 0.25 and the
// label at 25 percent.
void PlayerWindow_LevelUp::SetAddExp(int64_t exp) {
    m_preview = previewLevel(*m_PlayerData, exp);
    const bool isMax = m_preview.Now_LEVEL >= m_PlayerData->GetLevelMax();
    const std::string& max = GetUIText("Commodity_Max");
    setText(m_lblLevel_Current, levelText(m_PlayerData->Level));
    setText(m_lblLevel_Next, isMax ? max : levelText(m_preview.Now_LEVEL));
    setText(m_lblLevelExp, expText(m_preview.Now_Exp, m_preview.Next_Exp));
    setText(m_lblLevelExpPercent, isMax ? max : percentText(engine::toInt(m_preview.share() * 100)));
    // Set to 1 directly at the cap, because share() gives 0 when the tables leave no positive
    // need.
    setValue(m_ProgressBar, isMax ? 1 : m_preview.share());
}

// The level-up

void PlayerWindow_LevelUp::OnClickLevelUp() {
    if (m_listSelect.empty()) return;
    const auto popup = windows().ShowPopup<PopupPlayerLevelUpConfirm>();
    if (!popup) return;
    popup->SetInfo(MaterialCharacterList());
    // Character and serials are captured when the question opens, so confirming feeds exactly the
    // materials it was asked about, even if the selection has changed since.
    popup->ACT_CONFIRM = bound(this, [this, character = m_PlayerData, materials = serialsOf(m_listSelect)] {
        ShowLevelUpEffect(character, materials);
    });
}

void PlayerWindow_LevelUp::ShowLevelUpEffect(UserCharacterPtr character, std::vector<int64_t> materials) {
    // Read before the character is moved into the routine. The effect is chosen from the preview,
    // as the reply is not there yet.
    const bool gainsLevel = m_preview.Now_LEVEL != character->Level;
    // A run still under way is stopped first, so that it does not go on beside the new one.
    m_coLevelUpEffect.stop();
    m_coLevelUpEffect = run(CoLevelUpEffect(std::move(character), std::move(materials), gainsLevel));
}

// Plays the effect and then sends the request. The parameters are taken by value because the
// routine continues after its caller has returned. Both blocks are locals and so last until its
// end, over the animation and the pause.
engine::Routine PlayerWindow_LevelUp::CoLevelUpEffect(UserCharacterPtr character, std::vector<int64_t> materials,
                                                      bool gainsLevel) {
    const BackKeyBlock backKey;
    const TouchBlock touches;  // another tab would end the routine before its request
    show(m_Effect);
    co_await CoPlayToEnd(m_EffectAnimator, gainsLevel ? "LevelUp_Global" : "ExpUp_Global");
    // After a level gain one fixed step is enough; the shorter effect is followed by half a second
    // of real time.
    const engine::Wait pause = gainsLevel ? engine::fixedStep() : engine::realSeconds(kPauseAfterExp);
    co_await pause;
    hide(m_Effect);
    RequestLevelUp(character, std::move(materials));
}

void PlayerWindow_LevelUp::RequestLevelUp(const UserCharacterPtr& character, std::vector<int64_t> materials) {
    // Copied before the request, since the reply is judged by comparing levels with this state.
    m_LevelUpBeforeData = copyOf(*character);
    testPhotonServer::RequestCharacterLevelUp(character, std::move(materials),
                                              bound(this, &PlayerWindow_LevelUp::ReceiveCharacterLevelUp));
}

void PlayerWindow_LevelUp::ReceiveCharacterLevelUp(bool isSuccess, const UserCharacterPtr& updated) {
    // The level is compared with the copy, not with the preview, so the reply decides whether the
    // result popup appears. Experience gained within the same level opens none.
    const bool hasGrown = isSuccess && updated && updated->Level != m_LevelUpBeforeData->Level;
    const auto popup = hasGrown ? windows().ShowPopup<PopupPlayerLevelUpResult>() : nullptr;
    popup ? popup->SetData(m_LevelUpBeforeData, updated, true) : reportTrained();
    // After a failure neither the source panel is reset nor the data refreshed.
    if (!isSuccess) return;
    initSourcePanel();
    RefreshData();
}

// The question

void PopupPlayerLevelUpConfirm::SetInfo(UserCharacters materials) {
    // Stored before SetLabel, which builds the warning from this list.
    m_charInfoList = std::move(materials);
    SetLabel();
}

void PopupPlayerLevelUpConfirm::SetLabel() {
    const std::string warning = GetWarningMessage();
    setText(m_warningLabel, warning);
    // An empty warning hides the label, so that no blank line is left in the question.
    show(m_warningLabel, !warning.empty());
}

// Loss::Fed tells the shared warning text what is about to happen to the listed characters.
std::string PopupPlayerLevelUpConfirm::GetWarningMessage() const { return lossWarning(m_charInfoList, Loss::Fed); }

}  // namespace zorvane

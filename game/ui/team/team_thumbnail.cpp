/*
 * Dresses a row of team buttons in the look of a match type and keeps the account's current team
 * in step with the button clicked. InitView comes first: it finds the child patterns, paints them,
 * binds the buttons and then selects the current team itself, so OnClickTeamSlotListener is called
 * during the set-up too. A click repaints the buttons, loads the team's characters and battle
 * power, stores the number and then calls the listener.
 */
#include "game/ui/team/team_thumbnail.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"

namespace zorvane {

using engine::Colour;
using engine::format;
using engine::Ref;

COMPONENT(TeamThumbnail)

namespace {

// The prefix goes into the names of the button sprites, the frame fields dress the back sprite,
// and the rest belongs to the battle points.
struct Look {
    std::string_view prefix, frame, innerFrame, frameAtlas;
    Colour frameColour;
    std::string_view powerIcon, glow, glowAtlas;
    Colour titleOutline, glowColour;
};

// Takes channels from 0 to 255 and gives them from 0 to 1, so an alpha of 128 becomes about 0.5.
constexpr Colour bytes(float red, float green, float blue, float alpha = 255) {
    return {red / 255, green / 255, blue / 255, alpha / 255};
}

constexpr Look kPlain{"",
                      "common_frame2",
                      "manager_league_frame2",
                      "Common_New",
                      bytes(68, 255, 239),
                      "manager_power_icon",
                      "common_Back_effect",
                      "Common_New",
                      bytes(7, 75, 186),
                      bytes(255, 255, 255, 128)};
constexpr Look kChallenge{"raid_",
                          "manager_raid_frame",
                          "manager_raid_frame2",
                          "Management_Character",
                          bytes(255, 255, 0),
                          "manager_raid_powerIcon",
                          "raid_Back_effect1",
                          "Raid",
                          bytes(255, 0, 0, 80),
                          bytes(255, 0, 0, 128)};
constexpr Look kCompetition{
    "league_",         "manager_league_frame",   "manager_league_frame2", "Management_Character",
    bytes(0, 220, 57), "manager_power_icon",     "common_Back_effect",    "Common_New",
    bytes(7, 75, 186), bytes(255, 255, 255, 128)};

// Normal, Guild and values outside the enum get the plain look.
const Look& lookOf(UserTeamType type) {
    if (type == UserTeamType::Challenge) return kChallenge;
    return type == UserTeamType::Competition ? kCompetition : kPlain;
}

// A missing child gives null, and the view then goes without that part; users have to test the
// pointer.
Ref<UIIconTitleValuePatternObject> patternOf(const Ref<engine::Object>& child) {
    return child ? UIIconTitleValuePatternObject::DoCreate(child) : nullptr;
}

}  // namespace

std::string_view TeamThumbnail::GetSpriteName(UserTeamType type) { return lookOf(type).prefix; }

void TeamThumbnail::InitView(UserTeamType type, engine::Action<> inOnFinish) {
    backSprite = patternOf(object().find("BackSprite"));
    teamBattlePoint = patternOf(object().find("TeamBattlePoint"));
    teamType = type;
    // An unknown type is only logged, and the set-up goes on with the plain look.
    if (type < UserTeamType::Normal || type > UserTeamType::Guild) engine::logError("UserTeamType Not Found");

    if (backSprite) {
        const Look& look = lookOf(type);
        backSprite->SetIconName(look.frame);
        backSprite->SetSubIconName(look.innerFrame);
        if (const Ref<engine::Sprite> frame = backSprite->classInfo.iconSprite) {
            frame->setAtlas(look.frameAtlas);
            frame->setColour(look.frameColour);
        }
    }
    showButton(btnTeamCharacterChange, true);
    // Each handler captures its own number, taken before the increment: 1 for the first button, 2
    // for the second.
    for (int number = 1; const Ref<engine::Button>& button : SelectTeamBtn)
        onClick(button, bound(this, [this, index = number++] { OnClickTeamButton(index); }));
    // This reads the account's current team into selectTeamIndex, which the next call selects. In
    // the other order the initial 0 would be selected and written to the account.
    SetUI();
    OnClickTeamButton(selectTeamIndex);
    inOnFinish();
}

void TeamThumbnail::SetUI() {
    // Taken before the early return, because the index is needed even where there is no battle
    // point to paint.
    selectTeamIndex = account().userData.currentTeamIndex;
    if (!teamBattlePoint) return;
    const Look& look = lookOf(teamType);
    teamBattlePoint->SetIconName(look.powerIcon);
    teamBattlePoint->SetSubIconName(look.glow);
    if (const Ref<engine::Label> title = teamBattlePoint->classInfo.titleLabel) title->setOutline(look.titleOutline);
    if (const Ref<engine::Sprite> glow = teamBattlePoint->classInfo.subIconSprite) {
        glow->setAtlas(look.glowAtlas);
        glow->setColour(look.glowColour);
    }
}

void TeamThumbnail::showButton(const Ref<engine::Button>& button, bool isOn) const {
    if (!button) return;
    // In a challenge view the chosen button gets manager_raid_teamChoice_button_on; in a plain one
    // the prefix is empty and the name is manager_teamChoice_button_on.
    setSprite(button->object().get<engine::Sprite>(),
              format("manager_{0}teamChoice_button_{1}", GetSpriteName(teamType), isOn ? "on" : "off"));
}

void TeamThumbnail::OnClickTeamButton(int index) {
    for (int number = 1; const Ref<engine::Button>& button : SelectTeamBtn) showButton(button, number++ == index);
    UpdateSelectTeamInfo(index);
    selectTeamIndex = account().userData.currentTeamIndex = index;
    // Called last, so the listener finds the new index, characters and battle power in place.
    OnClickTeamSlotListener(index);
}

void TeamThumbnail::UpdateSelectTeamInfo(int teameNumber) {
    const TeamPtr team = account().userData.GetUserTeamInfo(teameNumber);
    // The list is replaced before the team is tested, so the characters of the team shown before
    // do not linger by mistake of the early return. The battle power, however, keeps its last
    // value when there is no team.
    UserTeamCharacterList = account().userData.GetTeamUcDataList(team);
    if (!team) return engine::logInfo(format("Not SingleUserTeamInfoData : {0}", teameNumber));
    // Members that the account lacks are only logged; the battle power is shown all the same.
    for (const int64_t serial : team->m_PlaceSnNo())
        if (serial != 0 && !account().userData.GetUserCharacter(serial))
            engine::logInfo(format("Not UserCharData SN : {0}", serial));
    SetTeamBattleValue(teameNumber);
}

void TeamThumbnail::SetTeamBattleValue(int selectTeam) {
    if (const TeamPtr team = account().userData.GetUserTeamInfo(selectTeam); team && teamBattlePoint)
        teamBattlePoint->SetValue(format("{0:N0}", team->TeamSnumPowerData.battlePower));
}

}  // namespace zorvane

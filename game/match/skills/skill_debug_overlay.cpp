/*
 * Writes the current stats of the characters on the pitch into two sets of labels, one label for
 * each character. Every late update fetches the team manager afresh and rebuilds all the text, so
 * nothing is remembered between frames. From there fill pairs labels with characters, columnOf
 * writes one character's heading, and lineOf adds a line for each entry of kLines.
 */
#include "engine/base/format.h"
#include "engine/widgets/label.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/teams/zv_in_game_team_manager.h"

namespace zorvane {

namespace {

// A line compares stat with reference. Left out, reference is stat itself, so ATK is held against
// the base Attack.
struct StatLine {
    const char* title;
    eCharacterStat stat;
    eCharacterStat reference = stat;
};

constexpr StatLine kLines[] = {{"HP", eCharacterStat::Health, eCharacterStat::HealthMax},
                               {"HP_M", eCharacterStat::HealthMax},
                               {"SLD", eCharacterStat::Shield, eCharacterStat::Shield_Max},
                               {"ATK", eCharacterStat::Attack},
                               {"DEF", eCharacterStat::Defence},
                               {"DEX", eCharacterStat::Dexterity},
                               {"ACC", eCharacterStat::Accuracy},
                               {"Catch", eCharacterStat::CatchProb},
                               {"Miss", eCharacterStat::MissProb},
                               {"Steal", eCharacterStat::StealProb},
                               {"Cri_P", eCharacterStat::CriticalProb},
                               {"Cri_D", eCharacterStat::CriticalDamage}};

std::string lineOf(const ZVInGameCharacterController& character, const StatLine& line) {
    // True for both HP and HP_M, since both name HealthMax as their reference.
    const bool isHealth = line.reference == eCharacterStat::HealthMax;
    const ZVInGameCharacterStatGroupSturct& base = *character.info.charData->statStruct;
    const float value = character.GetCharStatApplyValue(line.stat);
    // Shield is held against the character's current Shield_Max, the two health lines against the
    // base Health, and the others against the base value of their reference.
    const float reference = line.stat == eCharacterStat::Shield ? character.GetCharStatApplyValue(line.reference)
                            : isHealth                          ? base.GetStatApplyValue(eCharacterStat::Health)
                                                                : base.GetStatApplyValue(line.reference);
    const std::string text = engine::format("{0} : [b]{1:0.#}[/b]", line.title, value);
    // Any difference turns the line red, up or down. Attack 120 on a base of 100 reads "ATK : 120
    // / 100" in red; at 100 it stays plain. Health lines turn red too but leave out the reference.
    if (value == reference) return "\n" + text;
    return "\n[ff0000ff]" + text + "[-]" + (isHealth ? "" : engine::format(" / {0:0.#}", reference));
}

std::string columnOf(const ZVInGameCharacterController& character) {
    static constexpr const char* kElementColours[] = {"232338", "ff0000", "a413b8", "0000ff"};
    // The type picks the heading's colour. Values outside 0 to 3 take the first one; a negative
    // value becomes a huge size_t and so fails the same test.
    const auto element = static_cast<size_t>(character.info.playerType);
    std::string text = engine::format("[{0}]{1}\n{2}[-]", kElementColours[element < 4 ? element : 0],
                                      character.info.charId, character.info.charName);
    for (const StatLine& line : kLines) text += lineOf(character, line);
    return text;
}

}  // namespace

// For developers: the stats of everybody inside, in red where the match has changed them.
class SkillDebugOverlay : public engine::Component {
    FIELDS(SkillDebugOverlay, engine::Component, m_Team1, m_Team2)
public:
    void lateUpdate() override {
        const auto teams = ZVInGameTeamManager::curTeamMgr();
        // Without a team manager the labels keep their last text.
        if (!teams) return;
        fill(m_Team1, teams->info.playerTeamCtr);
        fill(m_Team2, teams->info.enemyTeamCtr);
    }

private:
    using Columns = std::vector<engine::Ref<engine::Label>>;

    static void fill(const Columns& columns, const engine::Ref<ZVInGameTeamController>& team) {
        if (!team) return;
        const auto& inside = team->info.insideCharCtrList;
        // The loop follows the labels, not the characters: with five labels and three characters
        // the last two are emptied, and characters beyond the last label are not shown. An empty
        // place in the list clears its label as well.
        for (size_t i = 0; i < columns.size(); ++i)
            columns[i]->setText(i < inside.size() && inside[i] ? columnOf(*inside[i]) : "");
    }

    Columns m_Team1, m_Team2;
};

COMPONENT(SkillDebugOverlay)

}  // namespace zorvane

/*
 * Gathers limits, press times and colours as compile-time constants, inline so that all files that
 * include them share one definition. Most colours are text templates whose markup opens with a hex
 * code and closes with [-]; two are Colour values with components from 0 to 1.
 */
#pragma once

#include <string_view>

#include "engine/base/math.h"

// Values that many screens share. Texts with "{0}" colour what is filled in.
namespace zorvane::Constants {

inline constexpr int MAX_ACCOUNT_LEVEL = 199;
// One more than MAX_CHARACTER_NUM_INSIDE, so a full team leaves one player off the court.
inline constexpr int MAX_CHARACTER_NUM_INTEAM = 5;
inline constexpr int MAX_CHARACTER_NUM_INSIDE = 4;  // of a team, on the court
inline constexpr int MAX_CHARACTER_NUM_RELAY_PLAYER = 12;
inline constexpr int MAX_CHARACTER_NUM_RELAY_ENEMY = 4;

// Seconds until a press counts as a long one.
inline constexpr float LONG_PRESS_INTERVAL = 0.1f;
inline constexpr float LONG_PRESS_INTERVAL_LONG = 0.5f;

// The same red as FF4E59 below: 0.3058 * 255 is about 78, or 4E, and 0.349 * 255 about 89, or 59.
// Change both together.
inline constexpr engine::Colour COLOR_TEXT_RED{1, 0.3058f, 0.349f, 1};
inline constexpr engine::Colour COLOR_GREEN{10 / 255.f, 1, 0, 1};
// Only the opening mark, without {0}: whoever uses it adds the text and the closing [-].
inline constexpr std::string_view COLOR_TEXT_GREEN = "[0AFF00]";
inline constexpr std::string_view COLOR_TEXT_RED_CODE = "[FF4E59]{0}[-]";
inline constexpr std::string_view COLOR_TEXT_GREEN_CODE = "[0AFF00]{0}[-]";
inline constexpr std::string_view COLOR_TEXT_PUPLE_CODE = "[D470FF]{0}[-]";
inline constexpr std::string_view COLOR_TEXT_BLUE_CODE = "[006FFF]{0}[-]";
inline constexpr std::string_view COLOR_TEXT_BLACK_CODE = "[000000]{0}[-]";
inline constexpr std::string_view COLOR_TEXT_YELLOW_CODE = "[FFEA00]{0}[-]";
inline constexpr std::string_view COLOR_TEXT_EQUIP_NORMAL_RARITY = "[878787]{0}[-]";
inline constexpr std::string_view COLOR_TEXT_EQUIP_NORMAL_NAME = "[373737]{0}[-]";
inline constexpr std::string_view COLOR_TEXT_EQUIP_SUPER_RARITY = "[009842]{0}[-]";
inline constexpr std::string_view COLOR_TEXT_EQUIP_SUPER_NAME = "[107100]{0}[-]";
inline constexpr std::string_view COLOR_TEXT_EQUIP_HERO_RARITY = "[8F0098]{0}[-]";
inline constexpr std::string_view COLOR_TEXT_EQUIP_HERO_NAME = "[5A0071]{0}[-]";
inline constexpr std::string_view COLOR_TEXT_EQUIP_LEGEND_RARITY = "[FF4500]{0}[-]";
inline constexpr std::string_view COLOR_TEXT_EQUIP_LEGEND_NAME = "[FD001E]{0}[-]";

inline constexpr int MAIL_SHOW_COUNT = 20;  // at a time
inline constexpr int MIN_TEAM_NAME_LENGTH = 2;
inline constexpr int MAX_TEAM_NAME_LENGTH = 10;
inline constexpr int MIN_CLUB_NAME_LENGTH = 2;
inline constexpr int MAX_CLUB_NAME_LENGTH = 10;

}  // namespace zorvane::Constants

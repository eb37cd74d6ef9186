#pragma once

#include <string>
#include <string_view>

namespace zorvane {

struct JRelayGameCheerBuffData;
enum class eSkillType : int;

// Colours in texts are tags such as "[0AFF00]"; "[-]" ends one.
namespace ZorvaneUtil {

// A skill's description, its values at this level in this colour. "" until the skills are loaded.
std::string ParserSkillDesc(std::string_view skillDescID, int level, std::string_view valueColor);
const std::string& ParserSkillDesc(std::string_view skillDescID);  // with its placeholders
std::string ParserSkillDesc_Relay(const JRelayGameCheerBuffData& buff);
std::string GetSkillTypeName(eSkillType type, bool inIsAutoColor);

}  // namespace ZorvaneUtil
}  // namespace zorvane

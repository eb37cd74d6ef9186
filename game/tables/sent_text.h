#pragma once

#include "game/tables/zv_table_json_data.h"

namespace zorvane {

// The server sends a text's key, or the text itself.
inline const std::string& sentText(const std::string& keyOrText) {
    const std::string& text = tables().GetUIText(keyOrText);
    return text.empty() ? keyOrText : text;
}

}  // namespace zorvane

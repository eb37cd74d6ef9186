/*
 * Reads a Trouble from JSON and refuses one for an unknown operation.
 */
#include "server/trouble.h"

#include "engine/base/format.h"
#include "engine/base/json.h"
#include "game/net/protocol/vocabulary.h"

namespace server {

std::optional<Trouble> Trouble::read(std::string_view json, std::string& why) {
    std::optional<Trouble> trouble = engine::fromJson<Trouble>(json, engine::Keys::Exact, &why);
    zorvane::Protocol known;
    // An empty name stands for whatever comes next and needs no check. A failed parse also returns
    // here, as an empty result.
    if (!trouble || trouble->protocol.empty() || engine::parseEnum(trouble->protocol, known)) return trouble;
    why = engine::format("there is no operation \"{0}\"", trouble->protocol);
    return std::nullopt;
}

}  // namespace server

#pragma once

namespace server {

struct Call;

// The tables may ask for more or less than when the player was last here. A level that was reached stays, with the
// experience that it takes now, and experience that has become enough for the next levels brings them.
void keepLevels(Call& call);

}  // namespace server

#pragma once

namespace server {

struct Call;

// Whoever was ahead for a while, by a wrong clock or a flight westwards, has stamps that lie in the future now. What
// has happened becomes now, no wait is longer than its full length, and what was done in a later period counts as not
// yet done. `renew` sees to the periods that it begins.
void comeBackToNow(Call& call);

}  // namespace server

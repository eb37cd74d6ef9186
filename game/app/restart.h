#pragma once

namespace zorvane {

// Destroys or resets what a former run has left, in one call. The game's state, the tables, the sound, the window and
// store managers and the bundles live on; all else is made again by who needs it.
void tearDownForRestart();

}  // namespace zorvane

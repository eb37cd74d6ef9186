/*
 * Adds up unscaled frame time and fires reachedEnd at the length, starting over from zero when
 * looping.
 */
#include "engine/widgets/video_player.h"

#include "engine/objects/world.h"

namespace engine {

COMPONENT(VideoPlayer)

void VideoPlayer::update() {
    if (m_played >= length) return;
    m_played += unscaledFrameTime();
    if (m_played < length) return;
    if (looping) m_played = 0;
    reachedEnd(*this);
}

}  // namespace engine

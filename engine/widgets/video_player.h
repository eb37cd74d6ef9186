#pragma once

#include "engine/widgets/calls.h"

namespace engine {

// Plays a film in real time. There is no decoder: the widgets around it are its picture, and it tells when a film of
// that length would be over.
class VideoPlayer : public Component {
    FIELDS(VideoPlayer, Component, length, looping, reachedEnd)
public:
    float length = 1;  // seconds
    bool looping = true;
    Event reachedEnd;  // each time round for a film that loops

    void enabled() override { m_played = 0; }
    void update() override;

private:
    float m_played = 0;
};

}  // namespace engine

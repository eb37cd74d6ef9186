#pragma once

#include "engine/motion/effect.h"
#include "engine/motion/sorted_visual.h"

namespace engine {

// A burst or a stream of sparks, in scaled time. It starts whenever its object is switched on, unless it `waits` for
// `play`. The calls reach the particles below its object too, unless told `Alone`.
class Particles : public SortedVisual, public Lasting {
    FIELDS(Particles, SortedVisual, loops, duration, startDelay, waits, colour, reach, size)
public:
    bool loops = false;
    float duration = 1;
    float startDelay = 0;
    bool waits = false;
    Colour colour{1, 0.85f, 0.4f, 1};
    float reach = 1;     // how far the sparks fly
    float size = 0.15f;  // of a spark

    enum Whom { WithChildren, Alone };
    void play(Whom whom = WithChildren);  // goes on undisturbed when it already plays
    void stop(Whom whom = WithChildren);  // the sparks under way still burn down
    void clear(Whom whom = WithChildren);
    bool isPlaying() const;  // there are sparks, or there will be

    std::optional<float> lasts() const override { return loops ? std::nullopt : std::optional(startDelay + duration); }

    void enabled() override;
    void draw(Canvas& canvas, const Seen& seen) override;

private:
    template <class Call>
    void each(Whom whom, const Call& call);
    float life() const;    // of a spark
    double until() const;  // no spark starts from then on

    // In game time. Where the sparks are follows from these alone.
    double m_began = 0;
    double m_cleared = 0;
    double m_stopped = 0;
};

}  // namespace engine

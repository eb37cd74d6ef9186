#pragma once

#include "engine/motion/tween.h"
#include "engine/widgets/calls.h"
#include "engine/widgets/view.h"

namespace engine {

// Changes something of its object between two values, in real time. It plays from the start whenever it is switched
// on, and switches itself off at its end.
class WidgetTween : public Component {
    FIELDS(WidgetTween, Component, duration, delay, curve, repeat, scaledTime, finished)
    HANDLERS(reset, forward, backward, restart)
public:
    float duration = 1;
    float delay = 0;
    Curve curve;
    Repeat repeat = Repeat::Once;
    bool scaledTime = false;
    Event finished;

    void reset();     // to the start, whether it plays or not
    void forward();   // from where it stands
    void backward();  // from where it stands
    void restart();

    void created() override;
    void enabled() override;
    void update() override;

protected:
    // One that was added by code and has no values yet does nothing.
    virtual bool leadsNowhere() const = 0;
    virtual void apply(float share) = 0;

private:
    void play(int direction);
    void show();

    float m_share = 0;  // of the way between the values
    float m_waited = 0;
    int m_direction = 1;
};

template <class T>
class TweenBetween : public WidgetTween {
public:
    T from{}, to{};

protected:
    bool leadsNowhere() const override { return from == to; }
    void apply(float share) override { set(share == 1 ? to : lerp(from, to, share)); }
    virtual void set(T value) = 0;
};

class TweenPosition : public TweenBetween<Vec3> {
    FIELDS(TweenPosition, WidgetTween, from, to)
    void set(Vec3 position) override { object().setPosition(position); }
};

class TweenScale : public TweenBetween<Vec3> {
    FIELDS(TweenScale, WidgetTween, from, to)
    void set(Vec3 scale) override { object().setScale(scale); }

public:
    TweenScale() { from = to = {1, 1, 1}; }
};

class TweenColor : public TweenBetween<Colour> {
    FIELDS(TweenColor, WidgetTween, from, to)
    void set(Colour colour) override;
};

class TweenAlpha : public TweenBetween<float> {
    FIELDS(TweenAlpha, WidgetTween, from, to)
    void set(float alpha) override;

public:
    TweenAlpha() { from = to = 1; }
};

class TweenHeight : public TweenBetween<float> {
    FIELDS(TweenHeight, WidgetTween, from, to)
    void set(float height) override;
};

// Of a camera, in degrees.
class TweenFOV : public TweenBetween<float> {
    FIELDS(TweenFOV, WidgetTween, from, to)
    void set(float degrees) override;
};

// Plays the object's own tween of that kind, or a new one, from its start. Returns it for further wishes.
template <class T>
Ref<T> playTween(const Tweened& what, decltype(T::from) from, decltype(T::to) to, float duration) {
    if (!what.object()) return nullptr;
    const Ref<T> tween = what.object()->template getOrAdd<T>();
    tween->from = from;
    tween->to = to;
    tween->duration = duration;
    tween->restart();
    return tween;
}

// Plays all tweens of an object and of everything below it from their start. Returns the seconds until the last one
// is over.
float restartTweens(const Tweened& what);

}  // namespace engine

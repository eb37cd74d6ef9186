/*
 * Two readouts of the frame rate that reach their number in different ways. One counts frames over
 * a window of real time and draws its text through the immediate GUI on each update; the other
 * blends every unscaled frame time into a running average and writes that into a label.
 */
#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/objects/world.h"
#include "engine/widgets/immediate_gui.h"

namespace zorvane {

using namespace engine;

namespace {

// Draws the frame rate of the last measuring window, in the colours of a traffic light.
class SimpleFps : public Component {
    FIELDS(SimpleFps, Component, gui, showFps, textSize, dpi, updateInterval)
public:
    void started() override { prevTime = realTime(); }
    void update() override {
        measure();
        if (!showFps) return;
        const Ref<Label> label = gui->label({20, 40, 300, 110}, text);
        label->setAlign(TextAlign::Right);
        // A size of 14 at 320 dots an inch becomes 28.
        label->setFontSize(static_cast<float>(roundToInt(dpi / 160 * static_cast<float>(textSize))));
        label->setColour(fps < 10 ? Colour{1, 0, 0, 1} : fps < 30 ? Colour{1, 0.92f, 0.016f, 1} : Colour{0, 1, 0, 1});
    }

private:
    void measure() {
        ++frames;
        const auto elapsed = static_cast<float>(realTime() - prevTime);
        // Lifting a negative interval to 0 keeps elapsed above 0 past this line, so the divisions
        // below hold. With 36 frames in 0.6 s the text reads 60 fps and 16.667 ms.
        if (elapsed <= std::max(updateInterval, 0.f)) return;
        fps = frames / elapsed;
        text = format("{0:F2} fps  {1:F3}ms", fps, elapsed / frames * 1000);
        prevTime = realTime();
        frames = 0;
    }

    Ref<ImmediateGui> gui;
    bool showFps = false;
    int textSize = 14;  // at 160 dots an inch
    float dpi = 160, updateInterval = 0.5f, frames = 0, fps = 0;
    double prevTime = 0;
    std::string text;
};

// Writes the smoothed frame time into a label.
class FPSDisplay : public Component {
    FIELDS(FPSDisplay, Component, Label_fps)
public:
    void update() override {
        // Moves a tenth of the way to the newest frame: from 20 ms, a 30 ms frame gives 21 ms.
        deltaTime = lerp(deltaTime, unscaledFrameTime(), 0.1f);
        if (deltaTime > 0) setText(Label_fps, format("{0:F1} ms ({1:F0} fps)", deltaTime * 1000, 1 / deltaTime));
    }

private:
    Ref<Label> Label_fps;
    float deltaTime = 0;
};

COMPONENT(SimpleFps)
COMPONENT(FPSDisplay)

}  // namespace

}  // namespace zorvane

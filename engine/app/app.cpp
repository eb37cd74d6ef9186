/*
 * Joins the command line, device, content, sound and world into a running program. The parsed
 * options shape the device profile and the content folder, the constructor connects the world's
 * parts to the assets, and run() opens what was asked for and then hands over to a headless run or
 * a window loop. Both advance through frame() and end in finish(), which writes the picture and
 * the tree. The window loop adds events, pausing while hidden, drawing and text entry.
 */
#include "engine/app/app.h"

#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <stdexcept>

#include "engine/app/driver.h"
#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/layouts/skeleton.h"
#include "engine/motion/animation.h"
#include "engine/widgets/drawing.h"
#include "engine/widgets/input.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/pictures.h"
#include "engine/widgets/touch.h"
#include "engine/window/theme.h"
#include "engine/window/window.h"

namespace engine {

namespace {

// The options win over the file. A size counts only when both sides are above 0, so a width alone
// leaves the profile's resolution as it is.
DeviceProfile profileFor(const AppOptions& options) {
    DeviceProfile profile = loadProfile(options.data + "/device.json");
    if (options.width > 0 && options.height > 0) profile.setResolution(options.width, options.height);
    if (!options.settings.empty()) profile.dataFolder = options.settings;
    return profile;
}

void passOn(const WindowEvent& event, World& world) {
    Touches& touches = world.part<Touches>();
    switch (event.kind) {
        case WindowEvent::PointerDown:
            return touches.press(event.at);
        case WindowEvent::PointerMoved:
            return touches.move(event.at);
        case WindowEvent::PointerUp:
            return touches.release(event.at);
        case WindowEvent::Wheel:
            return touches.scroll(event.at, event.amount);
        case WindowEvent::Key:
            return touches.pressKey(event.text);
        case WindowEvent::Text:
            return touches.type(event.text);
        case WindowEvent::Composing:
            return touches.compose(event.text);
        case WindowEvent::Focus:
            return world.setFocus(event.held);
        // Closing is not the world's matter: runInWindow() notes it before it passes the event on.
        case WindowEvent::Close:
            return;
    }
}

Script scriptOf(Language language) {
    switch (language) {
        case Language::Japanese:
            return Script::Japanese;
        case Language::ChineseSimplified:
            return Script::Chinese;
        case Language::ChineseTraditional:
            return Script::TraditionalChinese;
        // Languages without a case of their own use the Korean script.
        default:
            return Script::Korean;
    }
}

}  // namespace

const char* AppOptions::usage() {
    return "./run [options]\n"
           "  --open NAME       begin with this window, popup or scene\n"
           "  --headless        run without a window, as fast as it can\n"
           "  --script FILE     play a file of touches, keys and waits, then end\n"
           "  --picture FILE    write a PNG of the last frame\n"
           "  --tree            print what is visible at the end\n"
           "  --seconds N       how long to run without a window and a script (1)\n"
           "  --size WxH        the screen's size in pixels\n"
           "  --data FOLDER     the content (data)\n"
           "  --settings FOLDER where settings, account and downloads are kept; a new folder is a new player\n";
}

// Options that take a value move the index on through next(), so the value is not read as an
// option itself. Words that are not known are no error: they are kept in `rest`, in their order.
AppOptions AppOptions::parse(int count, const char* const* words) {
    AppOptions options;
    // Word 0 is the program's own name.
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        const auto next = [&]() -> std::string {
            if (++i >= count) throw std::invalid_argument(word + " needs a value");
            return words[i];
        };
        if (word == "--headless") {
            options.headless = true;
        } else if (word == "--open") {
            options.open = next();
        } else if (word == "--script") {
            options.script = next();
            options.headless = true;
        } else if (word == "--picture") {
            options.picture = next();
        } else if (word == "--tree") {
            options.tree = true;
        } else if (word == "--seconds") {
            // Text that is not a number counts as 1 second, whereas a wrong --size throws.
            options.seconds = parseNumber<float>(next()).value_or(1);
        } else if (word == "--data") {
            options.data = next();
        } else if (word == "--settings") {
            options.settings = next();
        } else if (word == "--size") {
            // "1280x720" splits at index 4 into 1280 and 720. Without an "x" the height stays
            // empty and the check below throws. Each side must lie between 16 and 16384.
            const std::string size = next();
            const size_t cross = size.find('x');
            const auto width = parseNumber<int>(std::string_view(size).substr(0, cross));
            const auto height =
                cross == size.npos ? std::nullopt : parseNumber<int>(std::string_view(size).substr(cross + 1));
            if (!width || !height || *width < 16 || *height < 16 || *width > 16384 || *height > 16384)
                throw std::invalid_argument("--size takes a width and a height, such as 1280x720");
            options.width = *width;
            options.height = *height;
        } else {
            options.rest.push_back(word);
        }
    }
    return options;
}

// Members are built in the order of their declaration, and `options` comes first because the
// device, the assets and the mixer read it. These read the member and not `asked`, which has been
// moved from by then. The world is declared after the assets and so is destroyed before them,
// which matters because its parts hold functions that call the assets.
App::App(AppOptions asked)
    : options(std::move(asked)),
      device(profileFor(options)),
      assets(options.data),
      mixer(options.headless ? Mixer::Silent : Mixer::Audible) {
    world.part<Screen>().setSize(static_cast<float>(device.profile.screenWidth),
                                 static_cast<float>(device.profile.screenHeight));
    world.part<Screen>().setSafeArea(device.profile.safeArea);
    world.part<Touches>();
    Templates& templates = world.part<Templates>();
    templates.source = [this](std::string_view name) { return assets.load(name, AssetType::Template); };
    templates.otherwise = makeSkeleton;
    world.part<Animations>().source = [this](std::string_view name) { return assets.load(name, AssetType::Text); };
    world.part<Pictures>().source = [this](std::string_view name) { return assets.load(name, AssetType::Texture); };
    // Unlike the source above, this one returns at once and hands the texture to `answer` when it
    // has been loaded.
    world.part<Pictures>().loader = [this](const std::string& name, AssetAnswer answer) {
        assets.loadLater(name, AssetType::Texture, std::move(answer));
    };
    loadTheme(options.data + "/theme.json");
    // The result tells run() whether anything was made under that name; whoever replaces this
    // function must keep to that.
    open = [](const std::string& name) { return bool(instantiate(name, uiRoot())); };
}

// Defined here because the header only declares Window and Canvas, and a unique_ptr needs the
// whole type to delete it.
App::~App() = default;

// The script is set anew each frame, so a change of language takes effect with the next one. The
// world steps after the device, assets and mixer, and afterFrame comes last, so its listeners see
// the frame complete.
void App::frame(float dt) {
    setScript(scriptOf(device.profile.language));
    device.step(dt);
    assets.step();
    mixer.step(dt);
    world.step(dt);
    afterFrame();
}

int App::run() {
    // A name that cannot be opened ends the program with exit code 1 before any frame has run.
    if (!options.open.empty() && !open(options.open)) {
        logError(format("nothing is called \"{0}\"", options.open));
        return 1;
    }
    return options.headless ? runAlone() : runInWindow();
}

int App::runAlone() {
    // The driver's frames last 1/60 s by their own count and wait for no clock: one second is 60
    // frames, however soon they are done.
    Driver(*this).seconds(options.seconds);
    finish();
    return 0;
}

int App::runInWindow() {
    m_window = std::make_unique<Window>(title, device.profile.screenWidth, device.profile.screenHeight);
    Screen& screen = world.part<Screen>();
    // Size travels both ways: a change of the screen resizes the window here, and the loop below
    // gives the canvas's size back to the screen.
    screen.changed.connect([&] { m_window->resize({screen.width(), screen.height()}); });
    device.outside.useDesktop();
    assets.setPatient(true);
    Ref<Input> typing;
    bool closed = false;
    while (!closed && !world.quitAsked()) {
        for (const WindowEvent& event : m_window->poll()) {
            // Gathered over the whole batch, so events after a Close do not undo it. The current
            // pass still finishes its frame.
            closed |= event.kind == WindowEvent::Close;
            passOn(event, world);
        }
        // A hidden window still runs frames, with world and sound paused and nothing drawn.
        world.setPaused(!m_window->isSeen());
        mixer.pause(!m_window->isSeen());
        const Vec2 size = m_window->canvas().size();
        screen.setSize(size.x, size.y);
        // The cap keeps a long stall from reaching the world as one leap: after 3 seconds of
        // standing still, the frame counts 0.25.
        frame(std::min(m_window->waitForFrame(device.profile.frameRate), 0.25f));
        if (m_window->isSeen()) drawWorld(m_window->canvas(), theme().groundLower);
        // Null when nothing has the focus or when it is not an Input. Comparing with the last one
        // means that the window is told only about changes; a move from one Input to another
        // starts typing anew with the new area.
        const Ref<Input> selected = dynamic_cast<Input*>(touches().focus().get());
        if (selected == typing) continue;
        typing = selected;
        typing ? m_window->startTyping(typing->typingArea()) : m_window->stopTyping();
    }
    // Reached by a closed window as well as by a game that quit, so the world is told in both
    // cases.
    world.quit();
    finish();
    return 0;
}

void App::finish() {
    if (!options.picture.empty()) savePicture(options.picture);
    if (options.tree) std::cout << visibleTree() << std::flush;
}

// Draws to a canvas of its own, so it works without a window. The canvas is kept for the next
// picture and made anew only when the screen's size has changed.
void App::savePicture(const std::string& path) {
    const Screen& screen = world.part<Screen>();
    if (!m_canvas || m_canvas->size() != Vec2{screen.width(), screen.height()})
        m_canvas = std::make_unique<Canvas>(static_cast<int>(screen.width()), static_cast<int>(screen.height()));
    drawWorld(*m_canvas, theme().groundLower);
    // An error from making the folder is dropped, since the folder may be there already or the
    // path may name none; whether savePng succeeds decides what is logged.
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    if (!m_canvas->savePng(path)) logError(format("{0}: the picture cannot be written", path));
}

// Repeated calls return the same object, because the UIRoot added here is found the next time.
Ref<Object> uiRoot() {
    if (const Ref<UIRoot> root = world().first<UIRoot>()) return &root->object();
    const Ref<Object> root = world().make("UI Root");
    root->setLayerBelow(layerNumber("UI"));
    root->add<UIRoot>();
    root->add<Panel>();
    const Ref<Camera> camera = world().make("Camera", root)->add<Camera>();
    camera->object().setPosition({0, 0, -1000});
    return root;
}

}  // namespace engine

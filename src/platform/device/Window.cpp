/*
 * Opens an SDL window, turns SDL's events into calls on the device, and brings finished pictures
 * to the screen. Pictures take one of two ways, chosen once when the window opens: copied into the
 * window's surface, or uploaded to a texture that a renderer stretches. Each turn, takeEvents()
 * gathers the pending events and goes through them twice, for the lifecycle and then for input.
 * The flag needsPicture links the two sides: events that cost the window its picture set it, and
 * show() clears it.
 */
#include "platform/device/Window.hpp"

#include "base/Numbers.hpp"
#include "base/PlayArea.hpp"
#include "platform/device/WindowNumber.hpp"
#include "platform/input/SystemKeyboard.hpp"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <vector>

namespace {

// The function is part of the type, so a handle is no larger than a plain pointer. A unique_ptr
// does not call it for null.
template <auto release> struct Release {
    template <class T> void operator()(T* thing) const { release(thing); }
};
using WindowHandle = std::unique_ptr<SDL_Window, Release<SDL_DestroyWindow>>;
using RendererHandle = std::unique_ptr<SDL_Renderer, Release<SDL_DestroyRenderer>>;
using TextureHandle = std::unique_ptr<SDL_Texture, Release<SDL_DestroyTexture>>;
using CursorHandle = std::unique_ptr<SDL_Cursor, Release<SDL_FreeCursor>>;

struct Library {
    Library() {
        // SDL must hear that the program brings its own main function before it is initialised.
        SDL_SetMainReady();
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // A finger is a finger, a mouse is a mouse.
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"); // The click that brings the keyboard back counts, too.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"); // The surface of a window is plain memory.
        SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");
        SDL_SetHint(SDL_HINT_ANDROID_BLOCK_ON_PAUSE, "0"); // Timers and answers go on in the background.
        // Without a display, SDL silently falls back to an offscreen driver.
        const bool isSeen = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0
            && (SDL_GetHint(SDL_HINT_VIDEODRIVER) || SDL_GetCurrentVideoDriver() != std::string_view("offscreen"));
        // An offscreen driver is accepted when the driver hint is set, because then it was asked
        // for and is no silent fallback.
        if (!isSeen) throw std::runtime_error("Munchwall needs a screen to show itself on, and found none.");
    }
    ~Library() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }
    Library(const Library&) = delete;
    Library& operator=(const Library&) = delete;
};

/// Whether some display is so large that a window on it shows a magnified picture.
bool displaysMagnify() {
    // Every display counts, not just the first, because the player can drag the window to another
    // one later.
    for (int i = 0; i < SDL_GetNumVideoDisplays(); ++i)
        if (SDL_DisplayMode mode; SDL_GetDesktopDisplayMode(i, &mode) == 0 && magnification(mode.w, mode.h) > 1)
            return true;
    return false;
}

/// Twice the play area, or the same shape as large as the screen has room for.
SDL_Point suitableSize() {
    constexpr int WIDTH = 2 * PLAY_WIDTH;
    constexpr int HEIGHT = 2 * PLAY_HEIGHT;
    constexpr double TITLE_BAR = 50; // What desktops put on top of a window, generously.
    SDL_Rect room {};
    if (SDL_GetDisplayUsableBounds(0, &room) != 0) return {WIDTH, HEIGHT};
    // The smallest ratio wins, so both sides shrink alike and the shape is kept. If WIDTH were
    // 1000 and the room 800 wide and high enough, the scale would be 0.8. The 1 keeps the window
    // from growing beyond the wanted size.
    const double scale = std::min({1., 1. * room.w / WIDTH, (room.h - TITLE_BAR) / HEIGHT});
    return {toInt(WIDTH * scale), toInt(HEIGHT * scale)};
}

SDL_Rect pixelsAround(const Rect& area) {
    const int left = toInt(std::floor(area.x));
    const int top = toInt(std::floor(area.y));
    return {left, top, toInt(std::ceil(area.right())) - left, toInt(std::ceil(area.bottom())) - top};
}

} // namespace

double magnification(int windowWidth, int windowHeight) {
    // With a limit of 2.5, a window that has 5 pixels per unit gives 2. One that has 2 pixels per
    // unit gives 1, not 0.8, so pictures are never made smaller this way.
    return std::max(pixelsPerUnit(windowWidth, windowHeight) / MAX_PIXELS_PER_UNIT, 1.);
}

// What the window owns. The order of the members matters, because they are destroyed from the last
// to the first: cursors and texture go before the renderer, the renderer before the window, and
// SDL's video system ends after all of them.
struct Window::System {
    Device& device;
    Library library;
    WindowHandle window;
    // A graphics card is worth its slow start only where it magnifies; elsewhere the finished picture is copied into
    // the window, and there is no renderer.
    RendererHandle renderer;
    TextureHandle texture;
    bool needsPicture = true;
    CursorHandle arrow, hand;
    bool handShown = false;
    std::vector<SDL_Event> events; // The events of this turn.

    explicit System(Device& owner) : device(owner) {}

    // Takes a position as a share of the window, from 0 at the left or top to 1 at the right or
    // bottom. With a stage 800 pixels wide and a corner at -100, a share of 0.25 gives 0.25 * 800
    // - 100 = 100.
    Point toStage(double shareX, double shareY) const {
        const Stage& stage = device.stage();
        const Point corner = stage.corner();
        return {shareX * stage.pixelWidth() + corner.x, shareY * stage.pixelHeight() + corner.y};
    }
    // SDL reports the mouse in window units, which can differ from pixels on dense displays.
    // Dividing by the window size in the same units gives a share that holds for both. The lower
    // limit of 1 avoids a division by zero.
    Point mouseToStage(int x, int y) const {
        int width = 0, height = 0;
        SDL_GetWindowSize(window.get(), &width, &height);
        return toStage(x / std::max<double>(width, 1), y / std::max<double>(height, 1));
    }

    // Depends on whether there is a renderer, so the constructor calls it only after that choice.
    // A renderer's output is measured in real pixels, of which there may be more than window
    // units.
    void reportSize() {
        int width = 0, height = 0;
        if (renderer)
            SDL_GetRendererOutputSize(renderer.get(), &width, &height);
        else
            SDL_GetWindowSize(window.get(), &width, &height);
        device.resizeWindow(width, height);
    }
    void handleLifecycle(const SDL_Event& event);
    /// Returns false when the window has no surface.
    bool showCopied(SDL_Surface* picture, std::span<const Rect> changes);
    void showMagnified(SDL_Surface* picture);
    /// Handles one of this turn's events.
    void handleInput(std::size_t index);

    /// Phones suspend the program right after these events, so they cannot wait for the next turn.
    static int handleAtOnce(void* system, SDL_Event* event) {
        // SDL calls this while the event is being added to the queue, not from takeEvents(), and
        // possibly on another thread.
        if (event->type == SDL_APP_WILLENTERBACKGROUND || event->type == SDL_APP_TERMINATING)
            static_cast<System*>(system)->device.setInBackground(true);
        // SDL ignores what an event watch returns; the event still reaches the queue.
        return 0;
    }
};

Window::Window(Device& device, int width, int height, const std::string& title)
    : _system(std::make_unique<System>(device)) {
    const auto demand = [](bool done) {
        if (!done) throw std::runtime_error("No window could be opened (" + std::string(SDL_GetError()) + ").");
    };
    constexpr int ANYWHERE = SDL_WINDOWPOS_UNDEFINED;
    // Only the width decides: with a width of 0 or less, the given height is ignored as well.
    const SDL_Point size = width > 0 ? SDL_Point {width, height} : suitableSize();
    _system->window.reset(SDL_CreateWindow(
        title.c_str(), ANYWHERE, ANYWHERE, size.x, size.y, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI));
    demand(_system->window != nullptr);
    // SDL does not allow a window surface and a renderer on the same window. When a display
    // magnifies, the surface is therefore not even asked for; otherwise the renderer is the way
    // out if there is no surface.
    if (displaysMagnify() || !SDL_GetWindowSurface(_system->window.get())) {
        _system->renderer.reset(SDL_CreateRenderer(_system->window.get(), -1, 0));
        demand(_system->renderer != nullptr);
    }
    _system->reportSize();
    SDL_StopTextInput(); // It begins when somebody wants text.
    // Drop events carry strings that the receiver has to free, and the event handling here frees
    // none.
    SDL_EventState(SDL_DROPFILE, SDL_IGNORE);
    SDL_EventState(SDL_DROPTEXT, SDL_IGNORE);
    // This comes last, so that a constructor that throws leaves no watch behind. SDL keeps the
    // bare pointer, which stays valid because the System lives on the heap.
    SDL_AddEventWatch(System::handleAtOnce, _system.get());
}

Window::~Window() {
    // The watch must go before the System that it points to is destroyed.
    SDL_DelEventWatch(System::handleAtOnce, _system.get());
}

void Window::takeEvents() {
    auto& events = _system->events;
    events.clear();
    // The whole queue is collected first, because typing is judged together with the neighbouring
    // events.
    for (SDL_Event event; SDL_PollEvent(&event);) events.push_back(event);
    // Lifecycle events overtake input. If a click is followed by a size change in the same turn,
    // the click is already placed on the resized stage.
    for (const SDL_Event& event : events) _system->handleLifecycle(event);
    for (std::size_t i = 0; i < events.size(); ++i) _system->handleInput(i);

    // Asked after the events, so that what they changed on the stage counts in this turn. The
    // system cursors are created when first needed and then reused.
    if (const bool hand = _system->device.stage().handCursor(); hand != _system->handShown) {
        _system->handShown = hand;
        CursorHandle& cursor = hand ? _system->hand : _system->arrow;
        if (!cursor) cursor.reset(SDL_CreateSystemCursor(hand ? SDL_SYSTEM_CURSOR_HAND : SDL_SYSTEM_CURSOR_ARROW));
        SDL_SetCursor(cursor.get());
    }
}

void Window::System::handleLifecycle(const SDL_Event& event) {
    if (event.type == SDL_QUIT) device.exit();
    if (event.type == SDL_APP_DIDENTERFOREGROUND) device.setInBackground(false);
    if (event.type == SDL_RENDER_TARGETS_RESET || event.type == SDL_RENDER_DEVICE_RESET) {
        // The graphics card may have lost the contents. Without a texture, showMagnified() makes a
        // new one.
        texture.reset();
        needsPicture = true;
    }
    if (event.type != SDL_WINDOWEVENT) return;
    switch (event.window.event) {
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_MAXIMIZED: // In place of "restored" for a window that was maximised before.
    case SDL_WINDOWEVENT_HIDDEN:
    case SDL_WINDOWEVENT_SHOWN:
        // The flags are read instead of trusting the kind of event, because a window can be both
        // hidden and minimised. If it is shown while still minimised, it remains in the
        // background.
        device.setInBackground(SDL_GetWindowFlags(window.get()) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN));
        break;
    case SDL_WINDOWEVENT_FOCUS_LOST: device.setHasKeyboard(false); break;
    case SDL_WINDOWEVENT_FOCUS_GAINED: device.setHasKeyboard(true); break;
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        reportSize();
        needsPicture = true; // The window has a new surface, even if the stage keeps its size.
        break;
    case SDL_WINDOWEVENT_EXPOSED: needsPicture = true; break;
    }
}

void Window::System::handleInput(std::size_t index) {
    const SDL_Event& event = events[index];
    Pointers& pointers = device.pointers();
    // SDL gives finger positions as shares of the window already. This is a function because the
    // event holds finger data only in the finger cases below.
    const auto finger = [&] { return toStage(event.tfinger.x, event.tfinger.y); };
    switch (event.type) {
    case SDL_MOUSEMOTION: pointers.move(Pointers::MOUSE, mouseToStage(event.motion.x, event.motion.y)); break;
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT)
            pointers.press(Pointers::MOUSE, mouseToStage(event.button.x, event.button.y));
        break;
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT)
            pointers.release(Pointers::MOUSE, mouseToStage(event.button.x, event.button.y));
        break;
    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_LEAVE) pointers.leaveWindow();
        break;
    case SDL_FINGERDOWN: pointers.press(event.tfinger.fingerId, finger()); break;
    case SDL_FINGERMOTION: pointers.move(event.tfinger.fingerId, finger()); break;
    case SDL_FINGERUP: pointers.release(event.tfinger.fingerId, finger()); break;
    default: {
        // A key press and the text it produces are separate events, so the typing code gets the
        // neighbours as well. They are null at the ends of this turn's events.
        const SDL_Event* previous = index > 0 ? &events[index - 1] : nullptr;
        const SDL_Event* next = index + 1 < events.size() ? &events[index + 1] : nullptr;
        takeTyping(previous, event, next, device.keyboard());
    }
    }
}

void Window::show(const std::uint32_t* pixels, int width, int height, std::span<const Rect> changes) {
    _system->needsPicture = true; // If this one fails, the next frame shows all.
    const int rowBytes = width * static_cast<int>(sizeof *pixels);
    // The surface borrows the pixels without copying them, and freeing it leaves them alone. The
    // cast is needed because SDL takes no const pointer, though the picture is only read. The
    // format has no alpha, so blits replace what was there instead of blending.
    const std::unique_ptr<SDL_Surface, Release<SDL_FreeSurface>> picture(SDL_CreateRGBSurfaceWithFormatFrom(
        const_cast<std::uint32_t*>(pixels), width, height, 32, rowBytes, SDL_PIXELFORMAT_RGB888));
    if (!picture) return;
    if (_system->renderer) {
        _system->showMagnified(picture.get());
    } else if (!_system->showCopied(picture.get(), changes)) {
        return;
    }
    _system->needsPicture = false;
}

bool Window::System::showCopied(SDL_Surface* picture, std::span<const Rect> changes) {
    // The surface changes whenever the window is resized.
    SDL_Surface* target = SDL_GetWindowSurface(window.get());
    if (!target) return false;
    // When the sizes differ, the changed areas do not match the window's pixels, so the whole
    // picture is stretched and the list is ignored.
    if (target->w != picture->w || target->h != picture->h) {
        SDL_BlitScaled(picture, nullptr, target, nullptr);
        SDL_UpdateWindowSurface(window.get());
        return true;
    }

    // Copying the whole picture would cost more than all the rest of a quiet frame.
    std::vector<SDL_Rect> copied;
    for (const Rect& change : changes) {
        const SDL_Rect area = pixelsAround(change);
        // SDL overwrites the target rectangle with the part that it really copied. The copy keeps
        // the area intact, and the update below gets only rectangles that lie within the surface.
        SDL_Rect place = area;
        SDL_BlitSurface(picture, &area, target, &place);
        copied.push_back(place);
    }
    SDL_UpdateWindowSurfaceRects(window.get(), copied.data(), static_cast<int>(copied.size()));
    return true;
}

void Window::System::showMagnified(SDL_Surface* picture) {
    int width = 0, height = 0;
    // Without a texture the size stays 0 by 0, which differs from the picture's and so leads to a
    // new texture.
    if (texture) SDL_QueryTexture(texture.get(), nullptr, nullptr, &width, &height);
    if (picture->w != width || picture->h != height) {
        // SDL reads this hint when a texture is created, so it must be set before.
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
        texture.reset(SDL_CreateTexture(
            renderer.get(), picture->format->format, SDL_TEXTUREACCESS_STREAMING, picture->w, picture->h));
    }
    if (!texture) return;
    // Everything is uploaded and drawn again, whatever has changed, because a renderer's buffer is
    // undefined after it has been presented.
    SDL_UpdateTexture(texture.get(), nullptr, picture->pixels, picture->pitch);
    // Without rectangles, the whole texture is stretched over the whole window.
    SDL_RenderCopy(renderer.get(), texture.get(), nullptr, nullptr);
    SDL_RenderPresent(renderer.get());
}

bool Window::needsPicture() const {
    // While this is true, the next show() has to name the whole picture as changed, because
    // showCopied() copies only the named areas when the sizes match.
    return _system->needsPicture;
}

void Window::sleep(int milliseconds) {
    // With a null pointer SDL leaves the event in the queue, where takeEvents() finds it.
    SDL_WaitEventTimeout(nullptr, milliseconds);
}

std::optional<std::uint64_t> Window::number() const {
    return windowNumber(_system->window.get());
}

void Window::setIcon(const Bitmap& icon) {
    const std::unique_ptr<SDL_Surface, Release<SDL_FreeSurface>> surface(
        SDL_CreateRGBSurfaceWithFormat(0, icon.pixelWidth(), icon.pixelHeight(), 32, SDL_PIXELFORMAT_ARGB8888));
    if (!surface) return;
    for (int y = 0; y < surface->h; ++y) {
        // Rows are found by the pitch in bytes, because SDL may pad them beyond the width.
        auto* row = reinterpret_cast<std::uint32_t*>(static_cast<std::byte*>(surface->pixels) + y * surface->pitch);
        for (int x = 0; x < surface->w; ++x) row[x] = icon.pixel(x, y);
    }
    SDL_SetWindowIcon(_system->window.get(), surface.get());
}

void Window::setKeepAwake(bool awake) {
    if (awake) {
        SDL_DisableScreenSaver();
    } else {
        SDL_EnableScreenSaver();
    }
}

bool Window::hasTouchScreen() const {
    for (int i = 0; i < SDL_GetNumTouchDevices(); ++i)
        if (SDL_GetTouchDeviceType(SDL_GetTouchDevice(i)) == SDL_TOUCH_DEVICE_DIRECT) return true;
    return false;
}

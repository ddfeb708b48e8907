/*
 * Starts a program on a virtual X screen, steers it with xdotool and reads its pixels through
 * Xlib. The constructor goes in a fixed order: screen, connection, process, window, size and
 * keyboard focus, and each step needs the ones before it. Whatever the program prints goes to a
 * file in a temporary home, from which output() and the error messages read it. All waiting goes
 * through waitUntil, which also notices when the program ends too early.
 */
#include "installed/RealProgram.hpp"

#include "base/Files.hpp"
#include "base/Numbers.hpp"

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <optional>
#include <stdexcept>
#include <thread>

// These come last, because they define macros with everyday names.
#include <X11/Xlib.h>
#include <X11/Xutil.h>

namespace {

constexpr double START_SECONDS = 120;
constexpr std::chrono::milliseconds PAUSE_BETWEEN_LOOKS {30};
constexpr const char* OUTPUT_FILE = "output.txt";

/// Returns the first line that xdotool prints, or nothing when it fails.
std::optional<std::string> askXdotool(const std::string& words) {
    // The words pass through a shell, so callers have to quote whatever it would interpret.
    FILE* output = popen(("xdotool " + words).c_str(), "r");
    if (!output) return std::nullopt;
    char line[100] {};
    const bool hasLine = std::fgets(line, sizeof line, output) != nullptr;
    // An exit status of zero counts as success even without output. The result is then an empty
    // string and not nothing, which tellXdotool relies on for commands that print nothing.
    if (pclose(output) != 0) return std::nullopt;
    return hasLine ? line : "";
}

void tellXdotool(const std::string& words) {
    if (!askXdotool(words)) throw std::runtime_error("xdotool " + words + " failed");
}

} // namespace

struct RealProgram::Process {
    Process(const std::filesystem::path& program, const char* argument, const std::filesystem::path& home) {
        // These are set before the fork so that the child inherits them. They also stay set in the
        // test's own process.
        setenv("XDG_DATA_HOME", home.c_str(), 1);
        setenv("SDL_VIDEODRIVER", "x11", 1);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        const std::filesystem::path outputFile = home / OUTPUT_FILE;
        id = fork();
        if (id < 0) throw std::runtime_error("no process can be started");
        // The parent leaves here. Everything below runs only in the child.
        if (id > 0) return;

        const int output = open(outputFile.c_str(), O_WRONLY | O_CREAT | O_APPEND, 0600);
        dup2(output, STDOUT_FILENO);
        dup2(output, STDERR_FILENO);
        // The working directory changes first, so the program's path must be absolute and nothing
        // is found by chance relative to the test's folder. A null argument simply ends the list
        // earlier.
        if (chdir("/") == 0) execl(program.c_str(), program.c_str(), argument, nullptr);
        // Reached only when the program could not be started. Unlike exit, it does not run the
        // handlers and flush the buffers copied from the test.
        _exit(EXIT_FAILURE);
    }
    ~Process() {
        if (hasEnded()) return;
        // Only a child not yet waited for is killed, since the number of a finished one may be in
        // use again. The wait afterwards removes its entry from the process table.
        kill(id, SIGKILL);
        waitpid(id, nullptr, 0);
    }

    // waitpid reports the end of a child only once, so the status is kept for later questions.
    bool hasEnded() {
        int result = 0;
        if (!status && waitpid(id, &result, WNOHANG) == id) status = result;
        return status.has_value();
    }

    pid_t id = 0;
    std::optional<int> status;
};

struct RealProgram::Connection {
    ~Connection() {
        if (display) XCloseDisplay(display);
    }

    Display* display = XOpenDisplay(nullptr);
};

RealProgram::RealProgram(const std::filesystem::path& program, const char* argument, const std::string& windowTitle) {
    if (!_screen.isRunning()) throw std::runtime_error("there is no Xvfb");

    // The server resets whenever its last client leaves, so this connection comes before xdotool's.
    _connection = std::make_unique<Connection>();
    if (!_connection->display) throw std::runtime_error("the virtual screen takes no connection");

    _process = std::make_unique<Process>(program, argument, _home.path());
    std::optional<std::string> found;
    const bool isShown = waitUntil(START_SECONDS, [&] {
        // The anchors ask for the exact title. While no window matches, xdotool fails and the
        // search is repeated.
        found = askXdotool("search --onlyvisible --name '^" + windowTitle + "$' 2>/dev/null");
        return found.has_value();
    });
    if (!isShown) throw std::runtime_error("xdotool finds no window. The program printed:\n" + output());
    _window = std::stoul(*found);

    XWindowAttributes window {};
    XGetWindowAttributes(_connection->display, _window, &window);
    _width = window.width;
    _height = window.height;

    // There is no window manager that would hand over the keyboard.
    tellXdotool("windowfocus " + std::to_string(_window));
}

// Defined here because the unique pointers need the complete Process and Connection to delete
// them.
RealProgram::~RealProgram() = default;

bool RealProgram::hasIcon() const {
    Display* display = _connection->display;
    const Atom icon = XInternAtom(display, "_NET_WM_ICON", False);
    Atom type = None;
    int bits = 0;
    unsigned long count = 0, bytesLeft = 0;
    unsigned char* start = nullptr;
    // Only the length matters, so nothing is read.
    XGetWindowProperty(display, _window, icon, 0, 0, False, AnyPropertyType, &type, &bits, &count, &bytesLeft, &start);
    if (start) XFree(start);
    // With a length of zero requested, the server reports the whole size as still left. A missing
    // property leaves 0.
    return bytesLeft > 0;
}

// The area counts in pixels of the window and has to lie within it, or the server refuses the
// request.
Picture RealProgram::picture(const Rect& area) const {
    const int width = toInt(area.width);
    const int height = toInt(area.height);
    XImage* image =
        XGetImage(_connection->display, _window, toInt(area.x), toInt(area.y), width, height, AllPlanes, ZPixmap);
    if (!image) throw std::runtime_error("the window cannot be read");

    // The top byte is set for each pixel because X promises no alpha there, and a comparison with
    // an opaque picture would otherwise fail.
    const auto picture = std::make_shared<Bitmap>(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) picture->setPixel(x, y, 0xFF000000 | XGetPixel(image, x, y));
    XDestroyImage(image);
    return picture;
}

void RealProgram::moveMouse(Point place) {
    const std::string where = std::to_string(toInt(place.x)) + " " + std::to_string(toInt(place.y));
    tellXdotool("mousemove --window " + std::to_string(_window) + " " + where);
}

void RealProgram::click() {
    tellXdotool("click 1");
}

void RealProgram::type(const std::string& text) {
    // The quotes protect spaces from the shell, so the text itself must not contain a single
    // quote.
    tellXdotool("type '" + text + "'");
}

void RealProgram::pressKey(const std::string& name) {
    tellXdotool("key " + name);
}

// The condition is tested before the time, so it gets at least one look. An ended program throws
// instead of using up the remaining seconds, unless quit() asked for the end.
bool RealProgram::waitUntil(double seconds, const std::function<bool()>& condition) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end) return false;
        std::this_thread::sleep_for(PAUSE_BETWEEN_LOOKS);
        if (_process->hasEnded() && !_isQuitting)
            throw std::runtime_error("the program has ended. It printed:\n" + output());
    }
    return true;
}

bool RealProgram::quit() {
    // Set before the signal, or waitUntil would take the end for a crash.
    _isQuitting = true;
    kill(_process->id, SIGTERM);
    // The raw status is 0 only after a normal exit with code 0. A program that the signal itself
    // kills gives false.
    return waitUntil(START_SECONDS, [this] { return _process->hasEnded(); }) && _process->status == 0;
}

std::string RealProgram::output() const {
    // Before the child has created the file, this is an empty text.
    return Files::read(_home.path() / OUTPUT_FILE).value_or("");
}

/*
 * Runs a web page in a child process and steers it by messages over a socket pair. Commands go out
 * at once through sendToProcess(), while answers wait until a timer calls listen(), which passes
 * them to take() to update the stored state or send events. picture() is the exception: it blocks
 * for its answer and puts other messages into _waiting for the next listen(). Without a process,
 * because the platform lacks support or after dispose(), commands have no effect.
 */
#include "platform/network/WebView.hpp"

#include "platform/device/Device.hpp"
#include "platform/device/Timer.hpp"
#include "platform/network/Address.hpp"
#include "platform/network/WebChannel.hpp"

#include <csignal>
#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cmath>
#include <cstdlib>
#include <deque>
#include <optional>
#include <span>

namespace {

constexpr double LISTENING_PERIOD = 30; // Milliseconds. Nobody plays while a page is shown.
constexpr int LONGEST_PICTURE = 2000;   // Milliseconds.
constexpr int SOCKET_OF_PROCESS = 3;    // Where the process finds its end of the channel.

// Allows what the network allows, and "about:" addresses, which empty frames and pages made from a text have.
bool isSafe(std::string_view address) {
    return address.starts_with("about:") || Address(address).isSafe();
}

// Finds the program beside the running executable, whatever the working directory is: for
// /opt/game/run it gives /opt/game/webview. It throws when the link cannot be read.
std::filesystem::path program() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "webview";
}

/// The child process. The destructor kills it.
class Process {
public:
    explicit Process(std::uint64_t window) {
        int sockets[2] {-1, -1};
        // If this fails, the channel closes at once.
        socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, sockets);
        channel.emplace(sockets[0]);
        posix_spawn_file_actions_t actions;
        posix_spawn_file_actions_init(&actions);
        // Both sockets close on exec, but a descriptor made by dup2 does not, so the child keeps
        // just its own end, under the agreed number.
        posix_spawn_file_actions_adddup2(&actions, sockets[1], SOCKET_OF_PROCESS);
        std::string path = program();
        std::string number = std::to_string(window);
        char* const arguments[] {path.data(), number.data(), nullptr};
        // An _id of 0 means that there is no child. The destructor has to check for it, because
        // kill() with 0 would signal the game's whole process group.
        if (posix_spawn(&_id, path.c_str(), &actions, nullptr, arguments, environ) != 0) _id = 0;
        posix_spawn_file_actions_destroy(&actions);
        // The parent must give up its copy of the child's end. Otherwise the socket would stay
        // connected after the child's death, and listen() would not notice the end.
        close(sockets[1]);
    }
    ~Process() {
        if (_id <= 0) return;
        kill(_id, SIGKILL); // It has nothing to save.
        // Collects the exit status, without which the dead child would remain as a zombie.
        waitpid(_id, nullptr, 0);
    }
    Process(const Process&) = delete;
    Process& operator=(const Process&) = delete;

    std::optional<WebChannel> channel;

private:
    pid_t _id = 0;
};

class ProcessView : public WebView {
public:
    ProcessView() {
        // Leaves _process empty and the timer stopped. Past this check the window number is known
        // to exist, so it can be dereferenced below.
        if (!isSupported()) return;
        _process.emplace(*Device::current().windowNumber());
        _onTimer = _timer.on(EventType::TIMER, [this] { listen(); });
        _onResize = Device::current().stage().on(EventType::RESIZE, [this] { place(); });
        _timer.start();
    }

    void setArea(const Rect& stagePixels) override {
        _area = stagePixels;
        place();
    }
    void setVisible(bool visible) override { sendToProcess(visible ? "show" : "hide"); }

    void load(std::string_view address) override {
        // A refused address is only noted here. listen() reports it at the next tick, so the
        // caller gets no event from inside load().
        if (isSafe(address))
            sendToProcess("load", address);
        else
            _unsafeLoad = true;
    }
    void loadText(std::string_view html) override { sendToProcess("text", html); }
    void reload() override { sendToProcess("reload"); }
    void stop() override { sendToProcess("stop"); }
    void goBack() override { sendToProcess("back"); }
    void goForward() override { sendToProcess("forward"); }
    bool canGoBack() const override { return _canGoBack; }
    bool canGoForward() const override { return _canGoForward; }
    std::string location() const override { return _location; }
    std::string title() const override { return _title; }
    void focus() override { sendToProcess("focus"); }
    void runScript(std::string_view script) override { sendToProcess("script", script); }

    Picture picture() override {
        if (!_process) return nullptr;
        _process->channel->send("picture");
        // The timeout starts anew for each message, so a process that keeps sending other kinds
        // can hold this loop for longer than LONGEST_PICTURE. Those messages are kept in order,
        // and no listener runs during the wait.
        while (auto message = _process->channel->receive(LONGEST_PICTURE)) {
            if (message->kind == "picture") return readPicture(std::as_bytes(std::span(message->text)));
            _waiting.push_back(*std::move(message));
        }
        return nullptr;
    }

    void dispose() override {
        _timer.stop();
        _process.reset();
        _waiting.clear();
    }

private:
    void sendToProcess(std::string_view kind, std::string_view text = {}) {
        if (_process) _process->channel->send(kind, text);
    }

    void place() {
        const Rect area = Device::current().toWindow(_area);
        std::string text;
        // Sends whole window pixels, each followed by a space: 10.4, 20, 300.6 and 200 become "10
        // 20 301 200 ".
        for (const double side : {area.x, area.y, area.width, area.height})
            text += std::to_string(std::lround(side)) + " ";
        sendToProcess("area", text);
    }

    void listen() {
        const auto keptAlive = shared_from_this(); // A listener may drop or dispose the view.
        // The flag is cleared before the event is sent, so a load() from a listener can set it
        // again for the next tick.
        if (std::exchange(_unsafeLoad, false)) fail("Only pages that come by https can be shown");
        // Checks _process in each round, because a listener called by take() or fail() may have
        // disposed the view.
        while (_process) {
            std::optional<WebChannel::Message> message;
            // Messages set aside by picture() arrived before those still in the channel, so they
            // go first.
            if (_waiting.empty()) {
                message = _process->channel->receive();
            } else {
                message = std::move(_waiting.front());
                _waiting.pop_front();
            }
            if (!message) break;
            take(*message);
        }
        // This is reached after the last whole message was handled, so what the process sent
        // before it ended still counts. A view that a listener has disposed reports no failure.
        if (!_process || _process->channel->isOpen()) return;
        // Disposing first stops the timer, so the failure is reported once, and listeners find the
        // view already shut down.
        dispose();
        fail("The process that shows the page has ended");
    }

    void take(const WebChannel::Message& message) {
        const auto& [kind, text] = message;
        if (kind == "location") {
            _location = text;
        } else if (kind == "title") {
            _title = text;
        } else if (kind == "history") {
            // The text is a set of letters: "bf" allows both directions, "b" only going back, and
            // an empty text neither.
            _canGoBack = text.find('b') != text.npos;
            _canGoForward = text.find('f') != text.npos;
        } else if (kind == "complete") {
            send(EventType::COMPLETE);
        } else if (kind == "failure") {
            fail(text);
        } else if (kind == "leaving") {
            decide(text);
        }
    }

    void decide(const std::string& address) {
        LocationEvent leaving(address);
        send(leaving);
        // The process gets an answer in either case. The address is checked here as well, since
        // links and redirects in the page do not pass through load(), and a listener can forbid an
        // address but not allow an unsafe one.
        sendToProcess("decision", isSafe(address) && !leaving.defaultPrevented ? "go" : "stay");
    }

    void fail(std::string_view text) {
        FailureEvent failure(EventType::IO_ERROR, std::string(text), 2032);
        send(failure);
    }

    using EventSource::send;
    std::optional<Process> _process;
    Timer _timer {LISTENING_PERIOD};
    Listening _onTimer, _onResize;
    // The messages that arrived while picture() was waiting.
    std::deque<WebChannel::Message> _waiting;
    Rect _area;
    std::string _location, _title;
    bool _canGoBack = false, _canGoForward = false, _unsafeLoad = false;
};

} // namespace

bool WebView::isSupported() {
    const char* const display = std::getenv("DISPLAY"); // The process knows X11 only.
    return display && *display && access(program().c_str(), X_OK) == 0 && Device::current().windowNumber();
}

std::shared_ptr<WebView> WebView::create() {
    // The view has to be owned by a shared_ptr, because listen() calls shared_from_this().
    return std::make_shared<ProcessView>();
}

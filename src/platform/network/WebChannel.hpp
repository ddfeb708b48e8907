#pragma once

#include <optional>
#include <string>
#include <string_view>

/// Carries messages between the game and the process that shows web pages. Each has a kind and a text, and they arrive
/// whole and in order. src/webview lists the kinds.
class WebChannel {
public:
    struct Message {
        std::string kind, text;
    };

    /// Takes ownership of the socket.
    explicit WebChannel(int socket);
    ~WebChannel();
    WebChannel(const WebChannel&) = delete;
    WebChannel& operator=(const WebChannel&) = delete;

    void send(std::string_view kind, std::string_view text = {});
    /// Returns nothing when no whole message arrives within the timeout.
    std::optional<Message> receive(int milliseconds = 0);
    /// False once sending has failed, or the other side has closed and all its data was read.
    bool isOpen() const { return _open; }
    int socket() const { return _socket; }

private:
    std::optional<Message> take();
    int _socket;
    bool _open = true;
    std::string _received;
};

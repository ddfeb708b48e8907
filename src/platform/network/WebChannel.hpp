#pragma once

#include <optional>
#include <string>
#include <string_view>

/// What the game and the process that shows web pages say to each other: a kind and a text, whole and in order. See
/// src/webview for what they say.
class WebChannel {
public:
    struct Message {
        std::string kind, text;
    };

    explicit WebChannel(int socket); // Takes it over.
    ~WebChannel();
    WebChannel(const WebChannel&) = delete;
    WebChannel& operator=(const WebChannel&) = delete;

    void send(std::string_view kind, std::string_view text = {});
    std::optional<Message> receive(int milliseconds = 0); // None when nothing whole comes within this time.
    bool isOpen() const { return _open; }                 // The other side is there, or has left something to read.
    int socket() const { return _socket; }

private:
    std::optional<Message> take();
    int _socket;
    bool _open = true;
    std::string _received;
};

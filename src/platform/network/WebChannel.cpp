/*
 * Frames messages over a stream socket. send() writes a message in as many pieces as the socket
 * takes, and receive() gathers bytes in _received until take() can cut a whole message off its
 * front. A write or read that fails for good clears _open, and send() then writes nothing more.
 */
#include "platform/network/WebChannel.hpp"

#include <poll.h>
#include <sys/socket.h>
#include <sys/time.h>
#include <unistd.h>

#include <cerrno>
#include <cstdint>
#include <cstring>

// A message is its length in four bytes, its kind, a line break and its text.

namespace {
// A peer that reads nothing for this long is taken to hang.
constexpr timeval LONGEST_SEND {2, 0};
} // namespace

WebChannel::WebChannel(int socket) : _socket(socket) {
    setsockopt(_socket, SOL_SOCKET, SO_SNDTIMEO, &LONGEST_SEND, sizeof LONGEST_SEND);
}

WebChannel::~WebChannel() {
    close(_socket);
}

void WebChannel::send(std::string_view kind, std::string_view text) {
    const auto length = static_cast<std::uint32_t>(kind.size() + 1 + text.size());
    std::string message(reinterpret_cast<const char*>(&length), sizeof length);
    message.append(kind).append("\n").append(text);
    for (std::size_t sent = 0; _open && sent < message.size();) {
        // The socket may accept a part of the message, so the rest goes out in the next round.
        // After a failure the stream can end inside a message, so nothing may follow it.
        // MSG_NOSIGNAL makes a closed peer an error here instead of a SIGPIPE, which by default
        // ends the game.
        const ssize_t count = ::send(_socket, message.data() + sent, message.size() - sent, MSG_NOSIGNAL);
        if (count > 0)
            sent += static_cast<std::size_t>(count);
        else if (errno != EINTR)
            _open = false;
    }
}

std::optional<WebChannel::Message> WebChannel::receive(int milliseconds) {
    // An earlier read may have brought several messages, and poll() knows nothing of bytes already
    // in _received.
    auto message = take();
    for (pollfd ready {_socket, POLLIN, 0}; !message && _open && poll(&ready, 1, milliseconds) > 0; message = take()) {
        char bytes[65536];
        const ssize_t count = recv(_socket, bytes, sizeof bytes, 0);
        if (count > 0)
            _received.append(bytes, static_cast<std::size_t>(count));
        else if (count == 0 || errno != EINTR)
            _open = false;
    }
    return message;
}

std::optional<WebChannel::Message> WebChannel::take() {
    std::uint32_t length = 0;
    if (_received.size() < sizeof length) return std::nullopt;
    std::memcpy(&length, _received.data(), sizeof length);
    // For the kind "load" and the text "x" the length is 6, so ten bytes must have arrived. Until
    // then they stay in _received.
    if (_received.size() - sizeof length < length) return std::nullopt;
    const std::string whole = _received.substr(sizeof length, length);
    _received.erase(0, sizeof length + length);
    const std::size_t end = whole.find('\n');
    return Message {whole.substr(0, end), end == std::string::npos ? "" : whole.substr(end + 1)};
}

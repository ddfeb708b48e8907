/*
 * Serves scripted HTTP answers from one background thread, which polls a stop pipe, the listening
 * socket and the open connections. Bytes gather per connection until a request is whole; it is
 * then recorded and answered by its path. The test's thread shares the answers, requests and
 * connections with it under one mutex and is woken after each round. An answer has to be set
 * before its request arrives, or the client gets a 404.
 */
#include "support/ScriptedServer.hpp"

#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdlib>
#include <stdexcept>

ScriptedServer::ScriptedServer() : _listener(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    sockaddr_in place {};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof place;
    auto* const address = reinterpret_cast<sockaddr*>(&place);
    // The port is still 0 when binding, so the system picks a free one, and getsockname writes it
    // back into place.
    if (_listener < 0 || bind(_listener, address, size) != 0 || listen(_listener, 32) != 0
        || getsockname(_listener, address, &size) != 0 || pipe(_stop) != 0)
        throw std::runtime_error("no server on this machine");
    _port = ntohs(place.sin_port);
    // The thread starts last because it uses the listener and the pipe at once.
    _thread = std::thread([this] { serve(); });
}

ScriptedServer::~ScriptedServer() {
    close(_stop[1]); // The thread sees the end of the pipe.
    // The sockets may be closed only after the thread has ended, since it still polls them until
    // then.
    _thread.join();
    for (const Connection& connection : _connections) close(connection.socket);
    close(_stop[0]);
    close(_listener);
}

std::string ScriptedServer::address(const std::string& path) const {
    return "http://127.0.0.1:" + std::to_string(_port) + path;
}

void ScriptedServer::answer(const std::string& path, Answer answer) {
    const std::lock_guard lock(_mutex);
    _answers[path] = std::move(answer);
}

std::vector<ScriptedServer::Request> ScriptedServer::requests() const {
    const std::lock_guard lock(_mutex);
    return _requests;
}

// Counts all requests since the server started, not just new ones.
bool ScriptedServer::awaitRequests(std::size_t count) const {
    return await([&] { return _requests.size() >= count; });
}

// This is also true before the first connection, so wait for the request first.
bool ScriptedServer::awaitSilence() const {
    return await([&] { return _connections.empty(); });
}

void ScriptedServer::serve() {
    while (true) {
        // The order matters below: entry 0 is the pipe, entry 1 the listener, and connection i has
        // entry i + 2.
        std::vector<pollfd> sockets {{_stop[0], POLLIN, 0}, {_listener, POLLIN, 0}};
        for (const Connection& connection : _connections) sockets.push_back({connection.socket, POLLIN, 0});
        // The timeout of 100 milliseconds sets the pace of the trickled bytes. No lock is needed
        // to read the connections, as only this thread changes them while it runs.
        if (poll(sockets.data(), sockets.size(), 100) == 0)
            for (const Connection& connection : _connections)
                if (connection.trickles) send(connection.socket, ".", 1, MSG_NOSIGNAL);
        if (sockets[0].revents) return;

        const std::lock_guard lock(_mutex);
        // Going backwards, an erased connection shifts only entries already handled, so index + 2
        // still fits the rest.
        for (std::size_t index = _connections.size(); index-- > 0;) {
            if (!sockets[index + 2].revents || receive(_connections[index])) continue;
            close(_connections[index].socket);
            _connections.erase(_connections.begin() + static_cast<std::ptrdiff_t>(index));
        }
        // A new connection is added after the loop because it has no entry in sockets yet.
        if (sockets[1].revents) _connections.push_back({accept(_listener, nullptr, nullptr), {}});
        _changed.notify_all();
    }
}

// Called with the mutex held, like reply, so neither may lock it again.
bool ScriptedServer::receive(Connection& connection) {
    char bytes[65536];
    const ssize_t count = recv(connection.socket, bytes, sizeof bytes, 0);
    if (count <= 0) return false;
    std::string& received = connection.received.append(bytes, static_cast<std::size_t>(count));

    const std::size_t headEnd = received.find("\r\n\r\n");
    if (headEnd == std::string::npos) return true;
    // Without this header the search gives npos, which is not below headEnd, and the length counts
    // as 0.
    const std::size_t lengthPlace = received.find("Content-Length: ");
    const std::size_t length =
        lengthPlace < headEnd ? std::strtoul(received.c_str() + lengthPlace + 16, nullptr, 10) : 0;
    if (received.size() < headEnd + 4 + length) return true;

    // In "GET /a HTTP/1.1" the blanks are at 3 and 6, so the path is the 6 - 3 - 1 = 2 characters
    // from 4.
    const std::size_t blank = received.find(' ');
    const std::string path = received.substr(blank + 1, received.find(' ', blank + 1) - blank - 1);
    return reply(
        connection, {received.substr(0, blank), path, received.substr(0, headEnd), received.substr(headEnd + 4)});
}

bool ScriptedServer::reply(Connection& connection, Request request) {
    const auto scripted = _answers.find(request.path);
    const Answer answer = scripted == _answers.end() ? Answer {"not here", 404, {}} : scripted->second;
    // Recorded before the silent and broken answers return, so a test can wait for those requests
    // too.
    _requests.push_back(std::move(request));
    if (answer.silent) return true;
    if (answer.hangsUp) return false;

    std::string text = answer.raw;
    if (text.empty()) {
        // A body of 3 bytes with 2 missing announces 5.
        text = "HTTP/1.1 " + std::to_string(answer.status)
            + " Scripted\r\nConnection: " + (answer.keepsAlive ? "keep-alive" : "close")
            + "\r\nContent-Length: " + std::to_string(answer.body.size() + answer.missingBytes) + "\r\n";
        for (const auto& [name, value] : answer.headers) text += name + ": " + value + "\r\n";
        text += "\r\n" + answer.body;
    }
    for (std::size_t sent = 0; sent < text.size();) {
        // The call may take only part of the text, hence the loop. With MSG_NOSIGNAL a client that
        // has gone causes an error here instead of a signal that ends the test program.
        const ssize_t count = send(connection.socket, text.data() + sent, text.size() - sent, MSG_NOSIGNAL);
        if (count <= 0) break;
        sent += static_cast<std::size_t>(count);
    }
    connection.received.clear();
    connection.trickles = answer.trickles;
    // False makes serve close the connection.
    return answer.trickles || answer.keepsAlive;
}

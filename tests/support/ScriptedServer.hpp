#pragma once

#include <chrono>
#include <condition_variable>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <utility>
#include <vector>

/// A web server on this machine that answers as a test tells it to, and remembers what it was asked.
class ScriptedServer {
public:
    struct Answer {
        std::string body {};
        int status = 200;
        std::vector<std::pair<std::string, std::string>> headers {};
        /// The answer announces this many more bytes than it sends before the connection closes.
        std::size_t missingBytes = 0;
        /// Nothing is sent, and the connection stays open.
        bool silent = false;
        /// When this is set, it is sent unchanged instead of status, headers and body.
        std::string raw {};
        /// The missing bytes follow one by one, ten per second.
        bool trickles = false;
        /// The connection stays open for the next request.
        bool keepsAlive = false;
        /// The connection closes without an answer.
        bool hangsUp = false;
    };
    struct Request {
        std::string method;
        std::string path;
        /// The request line and the headers, as they arrived.
        std::string head;
        std::string body;
    };

    ScriptedServer();
    ~ScriptedServer();
    ScriptedServer(const ScriptedServer&) = delete;
    ScriptedServer& operator=(const ScriptedServer&) = delete;

    /// Returns "http://127.0.0.1:PORT" with the path appended.
    std::string address(const std::string& path = "") const;
    /// Sets the answer to all later requests for the path. Other paths get the status 404.
    void answer(const std::string& path, Answer answer);

    std::vector<Request> requests() const;
    /// Waits until this many requests have arrived. Returns false after a timeout of ten seconds.
    bool awaitRequests(std::size_t count) const;
    /// Waits until no connection is open. Returns false after a timeout of ten seconds.
    bool awaitSilence() const;

private:
    struct Connection {
        int socket;
        std::string received {};
        bool trickles = false;
    };
    void serve();
    /// Returns false when the connection has ended.
    bool receive(Connection& connection);
    bool reply(Connection& connection, Request request);
    template <class Condition> bool await(Condition condition) const {
        std::unique_lock lock(_mutex);
        return _changed.wait_for(lock, std::chrono::seconds(10), condition);
    }

    int _listener, _stop[2];
    int _port = 0;
    mutable std::mutex _mutex;
    mutable std::condition_variable _changed;
    std::map<std::string, Answer> _answers;
    std::vector<Request> _requests;
    std::vector<Connection> _connections;
    std::thread _thread;
};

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
        std::size_t missingBytes = 0; // Promised, but the connection ends before them.
        bool silent = false;          // Nothing comes, and the connection stays open.
        std::string raw {};           // Sent as it stands, in place of all the above.
        bool trickles = false;        // The missing bytes follow one by one, ten a second.
    };
    struct Request {
        std::string method, path, head, body; // The head with its first line, as it came.
    };

    ScriptedServer();
    ~ScriptedServer();
    ScriptedServer(const ScriptedServer&) = delete;
    ScriptedServer& operator=(const ScriptedServer&) = delete;

    std::string address(const std::string& path = "") const; // "http://127.0.0.1:..." and the path.
    void answer(const std::string& path, Answer answer);     // From now on; without one it is a status of 404.

    std::vector<Request> requests() const;
    /// False when there are not so many within some seconds.
    bool awaitRequests(std::size_t count) const;
    bool awaitSilence() const; // No connection is open any more.

private:
    struct Connection {
        int socket;
        std::string received {};
        bool trickles = false;
    };
    void serve();
    bool receive(Connection& connection); // False when it is over.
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

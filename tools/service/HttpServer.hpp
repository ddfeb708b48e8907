#pragma once

#include "stand_in/StandIn.hpp"

#include <httplib.h>

#include <mutex>

namespace standin {

/// Carries requests between HTTP and a StandIn. It listens on this machine only.
class HttpServer {
public:
    /// Port 0 takes a free one. Throws std::runtime_error when the port is taken.
    explicit HttpServer(int port);

    std::string address() const;
    /// Serves until the program ends, and writes the stand-in's complaints to the standard error.
    void serve(StandIn& standIn);

private:
    void post(const httplib::Request& request, httplib::Response& response, const httplib::ContentReader& reader);
    void answer(const httplib::Request& request, Fields form, httplib::Response& response);
    void printComplaints();

    httplib::Server _server;
    int _port;
    StandIn* _standIn = nullptr;
    /// Connections have threads of their own, and take turns with the stand-in.
    std::mutex _turn;
};

} // namespace standin

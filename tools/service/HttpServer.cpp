#include "HttpServer.hpp"

#include "base/ShownText.hpp"
#include "stand_in/Text.hpp"

#include <charconv>
#include <iostream>
#include <thread>

namespace standin {

namespace {

const std::string LOOPBACK = "127.0.0.1";
constexpr std::size_t MAX_BODY_BYTES = 64 << 10;

/// A connection holds a thread while it is open, also one that waits for a late or lost answer.
constexpr std::size_t THREAD_COUNT = 32;

/// A lost answer keeps its connection open for longer than the game waits for a call or a file.
constexpr std::chrono::seconds SILENCE {45};

/// Returns nothing when a percent sign is not followed by two hexadecimal digits.
std::optional<std::string> decode(std::string_view text) {
    std::string decoded;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] != '%') {
            decoded += text[i] == '+' ? ' ' : text[i];
            continue;
        }
        if (i + 2 >= text.size()) return std::nullopt;
        unsigned char byte = 0;
        const char* const digits = text.data() + i + 1;
        if (std::from_chars(digits, digits + 2, byte, 16).ptr != digits + 2) return std::nullopt;
        decoded += static_cast<char>(byte);
        i += 2;
    }
    return decoded;
}

std::optional<Fields> readForm(const std::string& body) {
    Fields form;
    for (const std::string& field : splitList(body, "&")) {
        const std::size_t equals = field.find('=');
        if (equals == std::string::npos) return std::nullopt;
        const auto name = decode(field.substr(0, equals));
        const auto value = decode(field.substr(equals + 1));
        if (!name || !value) return std::nullopt;
        form.emplace_back(*name, *value);
    }
    return form;
}

void refuse(httplib::Response& response, int status, const std::string& reason) {
    response.status = status;
    response.set_content(reason + '\n', "text/plain");
}

/// Every page in the player's browser can send requests to this machine, even under a host name of its own.
bool isFromForeignPage(const httplib::Request& request) {
    const std::string host = request.get_header_value("Host");
    const std::string name = host.substr(0, host.find(':'));
    if (name != LOOPBACK && name != "localhost") return true;
    return request.has_header("Origin") && request.get_header_value("Origin") != "http://" + host;
}

/// Only a POST has its body read by our own code, which limits it. The library would read any other without a limit.
httplib::Server::HandlerResponse checkRequest(const httplib::Request& request, httplib::Response& response) {
    const bool isForm = request.get_header_value("Content-Type").starts_with("application/x-www-form-urlencoded");
    if (isFromForeignPage(request))
        refuse(response, 403, "Pages of other sites are not served");
    else if (request.method != "GET" && request.method != "POST")
        refuse(response, 405, "Only GET and POST are served");
    else if (request.method == "POST" && !isForm)
        refuse(response, 415, "The body must be a form");
    else
        return httplib::Server::HandlerResponse::Unhandled;
    return httplib::Server::HandlerResponse::Handled;
}

} // namespace

HttpServer::HttpServer(int port) : _port(port) {
    // The library's own options would let two programs share a port.
    _server.set_socket_options([](socket_t socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    _server.set_tcp_nodelay(true);

    // After a refusal, the unread rest of a body must not be taken for the next request.
    _server.set_keep_alive_max_count(1);
    _server.new_task_queue = [] { return new httplib::ThreadPool(THREAD_COUNT); };

    if (port == 0) _port = _server.bind_to_any_port(LOOPBACK);
    const bool isBound = port == 0 ? _port > 0 : _server.bind_to_port(LOOPBACK, port);
    if (!isBound) throw std::runtime_error("Port " + std::to_string(port) + " is taken. Port 0 takes a free one.");
}

std::string HttpServer::address() const {
    return "http://" + LOOPBACK + ':' + std::to_string(_port);
}

void HttpServer::serve(StandIn& standIn) {
    _standIn = &standIn;
    printComplaints();
    _server.set_pre_routing_handler(checkRequest);
    _server.Get(".*", [this](const auto& request, auto& response) { answer(request, {}, response); });
    _server.Post(".*", [this](const auto& request, auto& response, const httplib::ContentReader& reader) {
        post(request, response, reader);
    });
    if (!_server.listen_after_bind()) throw std::runtime_error("The stand-in can take no more connections");
}

void HttpServer::post(
    const httplib::Request& request, httplib::Response& response, const httplib::ContentReader& reader) {
    // A long body is read to its end but not kept, so that its sender gets to see the refusal.
    std::string body;
    const bool isWhole = reader([&body](const char* bytes, std::size_t count) {
        if (body.size() <= MAX_BODY_BYTES) body.append(bytes, count);
        return true;
    });
    if (body.size() > MAX_BODY_BYTES) {
        refuse(response, 413, "The body is too long");
        return;
    }
    std::optional<Fields> form = readForm(body);
    if (!isWhole || !form) {
        refuse(response, 400, "The form is malformed");
        return;
    }
    answer(request, *std::move(form), response);
}

void HttpServer::answer(const httplib::Request& request, Fields form, httplib::Response& response) {
    const Fields headers(request.headers.begin(), request.headers.end());
    std::unique_lock turn(_turn);
    const Response answer = _standIn->answer({request.path, request.method == "POST", std::move(form), headers});
    _standIn->clearCalls();
    printComplaints();
    turn.unlock();

    if (answer.isLost) {
        std::this_thread::sleep_for(SILENCE);
        refuse(response, 504, "The answer was lost on purpose");
        return;
    }
    std::this_thread::sleep_for(std::chrono::duration<double, std::milli>(answer.delay));
    response.status = answer.status;
    if (!answer.body.empty()) response.set_content(answer.body, answer.contentType);
}

void HttpServer::printComplaints() {
    // A complaint quotes the request, and a terminal would obey the control characters in it.
    for (const std::string& complaint : _standIn->takeComplaints())
        std::cerr << "stand-in: " << shownMessage(complaint) << '\n';
}

} // namespace standin

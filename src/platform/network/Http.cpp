/*
 * Runs HTTP requests through one shared curl multi handle and reports each result as an event. A
 * request is checked first, and either joins the handle or is refused and never reaches the
 * server. Data moves only while step(), or the network's destructor, is running, so step() must be
 * called again and again. It first lets curl work and records what has ended, and then sends the
 * events. A transfer from send() belongs to the caller, and dropping it cancels it; the network
 * itself owns the forgotten ones until they end.
 */
#include "platform/network/Http.hpp"

#include "base/ErrorTrap.hpp"
#include "base/Strings.hpp"

#include <curl/curl.h>

#include <algorithm>
#include <chrono>

namespace {

constexpr int FAILURE_ID = 2032;
// The timeout of sendAndForget(), in milliseconds. Nothing else would end these transfers.
constexpr long FORGOTTEN_TIMEOUT = 60'000;
// When the program ends, it waits this long for the transfers of sendAndForget().
constexpr auto EXIT_WAIT = std::chrono::milliseconds(1'000);
constexpr long SLOWEST_SPEED = 500; // Bytes a second. Less than this counts as silence.
// This includes the trailers of a chunked answer.
constexpr std::size_t MAX_HEADER_BYTES = 256 << 10;
constexpr auto LONGEST_WORK_TIME = std::chrono::milliseconds(10); // A long download must leave time for play.

/// All connections. Transfers may outlive the network that began them.
struct Connections {
    Connections() {
        // The static runs curl's global setup once for the whole program, and its result is
        // remembered for later networks.
        static const CURLcode READY = curl_global_init(CURL_GLOBAL_DEFAULT);
        if (READY != CURLE_OK || !(multi = curl_multi_init())) throw std::runtime_error("The network cannot be used.");
    }
    ~Connections() { curl_multi_cleanup(multi); }
    Connections(const Connections&) = delete;
    Connections& operator=(const Connections&) = delete;

    CURLM* multi = nullptr;
    // Counts the transfers that are in the multi handle. The constructor of Transfer raises it and
    // release() lowers it.
    int open = 0;
};

class Transfer : public HttpTransfer {
public:
    Transfer(HttpRequest request, std::shared_ptr<Connections> connections)
        : _connections(std::move(connections)), _maxBytes(request.maxBytes) {
        // A refusal is only recorded here, since nobody can be listening yet. Without a curl
        // handle the transfer counts as over from the start.
        const Address address(request.url);
        if (!address.isSafe()) {
            _refusal = "Only https can be asked, and http on this machine";
        } else if (std::ranges::any_of(request.headers, isUnsafeHeader)) {
            _refusal = "A header holds control characters";
        } else {
            prepare(request, address);
            curl_multi_add_handle(_connections->multi, _easy);
            ++_connections->open;
        }
    }
    ~Transfer() override { release(); }

    const std::string& body() const override { return _body; }
    int status() const override { return _status; }
    void close() override {
        release();
        // Marks the event as sent, so a closed transfer stays silent even if step() already has it
        // in its list. The body and the status can still be read.
        _outcomeSent = true;
    }

    bool isRefused() const { return !_refusal.empty(); }
    bool isOver() const { return !_easy; }
    void limit(long milliseconds) {
        // A refused transfer has no handle to limit.
        if (_easy) curl_easy_setopt(_easy, CURLOPT_TIMEOUT_MS, milliseconds);
    }

    /// Records the result. The event is sent later, outside the loop over curl's messages.
    void end(CURLcode result) {
        // All that curl knows about the answer must be read before release() frees the handle.
        long status = 0;
        curl_easy_getinfo(_easy, CURLINFO_RESPONSE_CODE, &status);
        _status = static_cast<int>(status);
        if (result == CURLE_PEER_FAILED_VERIFICATION || result == CURLE_SSL_ISSUER_ERROR
            || result == CURLE_SSL_INVALIDCERTSTATUS) {
            _refusal = "The server could not prove who it is";
        } else if (result != CURLE_OK) {
            _failure = curl_easy_strerror(result);
        } else if (_status < 200 || _status > 299) {
            _failure = "The server answered with the status " + std::to_string(_status);
            // Redirects are not followed, so a 302 ends here as a failure. If it points to another
            // host, the refusal is set as well and takes precedence in sendOutcome().
            if (leadsElsewhere()) _refusal = "The server sends us to another one";
        }
        release();
    }

    void sendOutcome() {
        if (std::exchange(_outcomeSent, true)) return;
        if (_refusal.empty() && _failure.empty()) {
            EventSource::send(EventType::COMPLETE);
            return;
        }
        const bool isRefusal = !_refusal.empty();
        // The body goes along, so that a listener can read what the server wrote about the error.
        FailureEvent failure(
            isRefusal ? EventType::SECURITY_ERROR : EventType::IO_ERROR, isRefusal ? _refusal : _failure, FAILURE_ID,
            _body);
        EventSource::send(failure);
    }

private:
    static bool isUnsafeHeader(const std::pair<std::string, std::string>& header) {
        // The cast matters where char is signed: bytes from 128 up, as in UTF-8, would be negative
        // and count as control characters.
        const auto isControl = [](char character) {
            return static_cast<unsigned char>(character) < ' ' || character == 127;
        };
        // A line break would start a header of its own, and a colon or semicolon in the name would
        // change how curl reads the line.
        return header.first.empty() || header.first.find_first_of(": ;") != std::string::npos
            || std::ranges::any_of(header.first, isControl) || std::ranges::any_of(header.second, isControl);
    }

    void prepare(const HttpRequest& request, const Address& address) {
        _easy = curl_easy_init();
        if (!_easy) throw std::bad_alloc();
        // curl_easy_setopt takes variable arguments, so each value must already have the exact
        // type that curl reads: long, curl_off_t or a plain function pointer, which the + makes of
        // a lambda. A failed option throws, so no request goes out with a setting missing.
        const auto set = [this](CURLoption option, auto value) {
            if (curl_easy_setopt(_easy, option, value) != CURLE_OK)
                throw std::runtime_error("A request cannot be made.");
        };
        set(CURLOPT_PRIVATE, this);
        set(CURLOPT_URL, address.text.c_str());
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_FOLLOWLOCATION, 0L);
        set(CURLOPT_SSL_VERIFYPEER, 1L);
        set(CURLOPT_SSL_VERIFYHOST, 2L);
        set(CURLOPT_NOSIGNAL, 1L);
        if (address.scheme == "http") set(CURLOPT_NOPROXY, "*"); // This machine needs no help to reach itself.
        set(CURLOPT_MAXFILESIZE_LARGE, static_cast<curl_off_t>(_maxBytes));
        set(CURLOPT_CONNECTTIMEOUT, static_cast<long>(request.timeoutSeconds));
        set(CURLOPT_LOW_SPEED_LIMIT, SLOWEST_SPEED);
        set(CURLOPT_LOW_SPEED_TIME, static_cast<long>(request.timeoutSeconds));
        set(CURLOPT_WRITEDATA, this);
        set(
            CURLOPT_WRITEFUNCTION, +[](char* bytes, std::size_t, std::size_t count, void* transfer) {
                // Any number other than count makes curl abort the transfer, which then ends as a
                // failure.
                return static_cast<Transfer*>(transfer)->take({bytes, count}) ? count : 0;
            });
        set(CURLOPT_HEADERDATA, &_headerBytes);
        set(
            CURLOPT_HEADERFUNCTION, +[](char*, std::size_t, std::size_t count, void* total) {
                // The sum covers all header lines of the transfer: beyond 262144 bytes, the 0
                // makes curl abort.
                std::size_t& bytes = *static_cast<std::size_t*>(total);
                bytes += count;
                return bytes <= MAX_HEADER_BYTES ? count : 0;
            });

        // The pairs a=1 and b=2 become "a=1&b=2". The size is set before the copy, because curl
        // uses it to know how many bytes to copy. The form is local, so curl must have its own
        // copy.
        if (request.post) {
            std::string form;
            for (const auto& [name, value] : request.form)
                form += (form.empty() ? "" : "&") + percentEncodeForm(name) + "=" + percentEncodeForm(value);
            set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(form.size()));
            set(CURLOPT_COPYPOSTFIELDS, form.c_str());
            _headers = curl_slist_append(_headers, "Expect:"); // Long forms go out at once, too.
            // When a reused connection closes without an answer, curl silently sends the request again.
            set(CURLOPT_FRESH_CONNECT, 1L);
        }
        // For curl, "Name:" removes a header, while "Name;" sends it with an empty value.
        for (const auto& [name, value] : request.headers)
            _headers = curl_slist_append(_headers, (value.empty() ? name + ";" : name + ": " + value).c_str());
        set(CURLOPT_HTTPHEADER, _headers);
    }

    bool take(std::string_view bytes) {
        // The body never exceeds the limit, so the subtraction cannot wrap around, as a sum might.
        // With a limit of 100 and 90 bytes held, 10 more fit and 11 do not. This also catches
        // answers that announce no length.
        if (bytes.size() > _maxBytes - _body.size()) return false;
        _body += bytes;
        return true;
    }

    // Both texts belong to the curl handle, so this must run before release(). The target is null
    // when there is no redirect. Going from https to http on the same host counts as elsewhere
    // too.
    bool leadsElsewhere() const {
        char *target = nullptr, *own = nullptr;
        curl_easy_getinfo(_easy, CURLINFO_REDIRECT_URL, &target);
        curl_easy_getinfo(_easy, CURLINFO_EFFECTIVE_URL, &own);
        return target && own && !Address(target).hasSameHostAs(Address(own));
    }

    void release() {
        // This makes a second call harmless, as when the destructor follows end() or close().
        if (!_easy) return;
        curl_multi_remove_handle(_connections->multi, _easy);
        --_connections->open;
        curl_easy_cleanup(std::exchange(_easy, nullptr));
        // curl uses this list without copying it, so it is freed after the handle.
        curl_slist_free_all(std::exchange(_headers, nullptr));
    }

    std::shared_ptr<Connections> _connections;
    CURL* _easy = nullptr; // Null once the transfer has ended.
    curl_slist* _headers = nullptr;
    std::size_t _maxBytes;
    std::size_t _headerBytes = 0;
    std::string _body, _failure, _refusal;
    int _status = 0;
    bool _outcomeSent = false;
};

class CurlNetwork : public Network {
public:
    ~CurlNetwork() override {
        // Forgotten transfers get a last chance to finish, in waits of at most 10 ms. Those still
        // open afterwards are cancelled with the list. No events are sent here.
        const auto end = std::chrono::steady_clock::now() + EXIT_WAIT;
        while (!_forgotten.empty() && std::chrono::steady_clock::now() < end) {
            advance();
            if (!_forgotten.empty()) wait(10);
        }
    }

    std::shared_ptr<HttpTransfer> send(HttpRequest request) override {
        auto transfer = std::make_shared<Transfer>(std::move(request), _connections);
        // The error goes out in the next step(), which gives the caller time to add listeners.
        if (transfer->isRefused()) _refused.push_back(transfer);
        return transfer;
    }

    void sendAndForget(HttpRequest request) override {
        _forgotten.push_back(std::make_shared<Transfer>(std::move(request), _connections));
        _forgotten.back()->limit(FORGOTTEN_TIMEOUT);
    }

    void step() override {
        // The list is emptied first, so a request that a listener makes and that is refused waits
        // for the next step().
        auto ended = std::exchange(_refused, {});
        std::ranges::move(advance(), std::back_inserter(ended));
        for (const auto& transfer : ended) // A listener may have dropped or closed the next one.
            if (const auto present = transfer.lock()) ErrorTrap::run("answer", [&] { present->sendOutcome(); });
    }

    // Forgotten transfers count as open too.
    bool isBusy() const override { return _connections->open > 0 || !_refused.empty(); }

    void wait(int milliseconds) override {
        // A refused transfer already has an event to send, so there is no reason to sleep.
        if (_refused.empty()) curl_multi_poll(_connections->multi, nullptr, 0, milliseconds, nullptr);
    }

private:
    /// Receives all data that is waiting, and returns the transfers that have ended.
    std::vector<std::weak_ptr<Transfer>> advance() {
        const auto end = std::chrono::steady_clock::now() + LONGEST_WORK_TIME;
        int activeSockets = 0;
        do {
            int running = 0;
            curl_multi_perform(_connections->multi, &running);
            // With a timeout of 0 this only asks whether more data is ready. The loop runs at
            // least once and stops when nothing is waiting or the time is up; the rest is left for
            // the next call.
            curl_multi_wait(_connections->multi, nullptr, 0, 0, &activeSockets);
        } while (activeSockets > 0 && std::chrono::steady_clock::now() < end);
        std::vector<std::weak_ptr<Transfer>> ended;
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(_connections->multi, &left)) {
            Transfer* transfer = nullptr;
            // The plain pointer is still valid, because a transfer's destructor takes its handle
            // out of curl first.
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            // This removes the handle, after which curl's message must not be used. The result is
            // therefore passed by value.
            transfer->end(message->data.result);
            ended.push_back(std::static_pointer_cast<Transfer>(transfer->shared_from_this()));
        }
        // The list held the only owning pointers, so the weak ones in the result expire and step()
        // sends no event for forgotten transfers.
        std::erase_if(_forgotten, [](const auto& transfer) { return transfer->isOver(); });
        return ended;
    }

    std::shared_ptr<Connections> _connections = std::make_shared<Connections>();
    std::vector<std::weak_ptr<Transfer>> _refused;
    std::vector<std::shared_ptr<Transfer>> _forgotten;
};

} // namespace

std::unique_ptr<Network> openNetwork() {
    return std::make_unique<CurlNetwork>();
}

/*
 * Splits an address with curl's parser and judges it by the parts. When parsing fails the parts
 * stay empty, and an empty host fails both checks, so joinAddress() also refuses such a base.
 */
#include "platform/network/Address.hpp"

#include "base/Strings.hpp"

#include <arpa/inet.h>
#include <curl/curl.h>

#include <memory>

namespace {

bool isThisMachine(const std::string& host) {
    in_addr address; // "127.example.org" is another machine.
    if (inet_pton(AF_INET, host.c_str(), &address) == 1) return ntohl(address.s_addr) >> 24 == 127;
    return host == "localhost" || host == "[::1]";
}

} // namespace

Address::Address(std::string_view written) : text(replaceAll(written, " ", "%20")) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), curl_url_cleanup);
    if (curl_url_set(parts.get(), CURLUPART_URL, text.c_str(), CURLU_DISALLOW_USER) != CURLUE_OK) return;
    const auto part = [&](CURLUPart which) {
        char* found = nullptr;
        // The flag fills in the scheme's usual port, so https with and without ":443" compare as
        // equal.
        if (curl_url_get(parts.get(), which, &found, CURLU_DEFAULT_PORT) != CURLUE_OK) return std::string();
        std::string result = found;
        curl_free(found);
        return result;
    };
    scheme = part(CURLUPART_SCHEME);
    host = part(CURLUPART_HOST);
    port = part(CURLUPART_PORT);
}

bool Address::isSafe() const {
    return !host.empty() && (scheme == "https" || (scheme == "http" && isThisMachine(host)));
}

bool Address::hasSameHostAs(const Address& other) const {
    return !host.empty() && host == other.host && scheme == other.scheme && port == other.port;
}

std::string joinAddress(std::string_view base, std::string_view path) {
    std::string joined = std::string(base).append(path);
    // A path can extend the host: "example.org" and ".net/x" would lead to "example.org.net".
    return Address(joined).hasSameHostAs(Address(base)) ? joined : std::string();
}

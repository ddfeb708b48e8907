/*
 * Builds the address of the sign-up page and judges, from the text alone, where an answer came
 * from and whether it is a token.
 */
#include "screens/account/SignUpRules.hpp"

#include "base/Strings.hpp"
#include "platform/network/Address.hpp"

std::string signUpAddress(std::string_view path, std::string_view deviceId, std::string_view platform) {
    std::string address(path);
    // A path that already has a query is continued: "page" becomes "page?deviceId=..." and
    // "page?a=1" becomes "page?a=1&deviceId=...".
    address += path.find('?') == path.npos ? '?' : '&';
    address += "deviceId=" + escapeScript(deviceId.empty() ? "localTest" : deviceId);
    address += "&platform=" + escapeScript(platform);
    return address;
}

bool isSignUpSite(std::string_view location, std::string_view signUpPath) {
    const Address page(location);
    const Address site(signUpPath);
    if (!page.isSafe() || site.host.empty()) return false;
    // The dot keeps lookalikes out: for the host "site", "my.site" passes and "mysite" does not.
    return page.host == site.host || page.host.ends_with("." + site.host);
}

bool isSessionToken(std::string_view answer) {
    return !answer.empty() && answer != "null" && answer.find("error=") == answer.npos;
}

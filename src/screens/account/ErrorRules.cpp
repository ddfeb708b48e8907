#include "screens/account/ErrorRules.hpp"

#include "settings/ErrorCodes.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/RefusalCodes.hpp"

#include <algorithm>
#include <span>

namespace {

/// After these errors the session is of no more use.
constexpr int LOG_OUT_CODES[] {
    ErrorCodes::SERVER_CONNECTION, ErrorCodes::SECURITY, ErrorCodes::INVALID_CSID, ErrorCodes::SESSION_TAKEN_OVER,
    ErrorCodes::SESSION_EXPIRED, RefusalCodes::WRONG_PASSWORD, RefusalCodes::WRONG_TOKEN,
    RefusalCodes::LOGGED_IN_ELSEWHERE, RefusalCodes::BAD_REQUEST, RefusalCodes::WRONG_GAME_CHECK,
    RefusalCodes::USED_ITEMS_FAILED, RefusalCodes::USED_ITEMS_REJECTED,
    // The meaning of these codes is known to the service alone.
    1000, 1004, 6005, 7003, 7004, 7007, 7008, 7009, 7011, 7012, 7013};
/// After these errors the session is still good, but another try would end the same way.
constexpr int NO_RETRY_CODES[] {
    ErrorCodes::VERSION_OUT_OF_DATE, RefusalCodes::PRIZES_OFF,
    // The meaning of these codes is known to the service alone.
    2000, 2001, 2003, 2101};

bool isAmong(int code, std::span<const int> codes) {
    return std::ranges::find(codes, code) != codes.end();
}

} // namespace

ErrorVerdict judgeError(const ErrorTracker& error) {
    const bool endsSession = isAmong(error.errorCode(), LOG_OUT_CODES);
    if (!error.overrideErrorHandling) {
        const bool isFinal = endsSession || isAmong(error.errorCode(), NO_RETRY_CODES);
        return {.offersRetry = !isFinal, .logsOut = endsSession};
    }
    if (error.forceToTitleScreen) return {.offersRetry = false, .logsOut = endsSession || error.logUserOut};
    return {.offersRetry = true, .logsOut = false};
}

#include "screens/account/ErrorRules.hpp"

#include "settings/ErrorTracker.hpp"

#include <algorithm>
#include <span>

namespace {

/// After these errors the session is of no more use.
constexpr int LOG_OUT_CODES[] {1000, 1001, 1002, 1003, 1004, 3000, 3100, 5000, 5100, 5206, 5300, 5301,
                               5302, 6005, 6207, 7003, 7004, 7007, 7008, 7009, 7011, 7012, 7013};
/// After these errors the session is still good, but another try would end the same way.
constexpr int NO_RETRY_CODES[] {2000, 2001, 2002, 2003, 2101, 4203};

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

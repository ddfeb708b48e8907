#pragma once

#include <string_view>

/// The error codes that the game raises itself, with their messages for the player. Any other code of 1000 and above
/// comes from the web service and is passed on unchanged; RefusalCodes has names for some.
namespace ErrorCodes {

/// A call of a screen failed in transport.
inline constexpr int SERVER_CONNECTION = 5000;
inline constexpr std::string_view SERVER_CONNECTION_MESSAGE =
    "There seems to be a problem connecting to the server. You might have lost your internet connection or the website "
    "has gone down for maintenance while you were playing. Try again in a few minutes.";

/// A call of a screen was refused for security reasons, such as a wrong certificate.
inline constexpr int SECURITY = 5100;
inline constexpr std::string_view SECURITY_MESSAGE =
    "A security error is preventing the game from contacting the server. There is likely a domain name mismatch "
    "occurring. Please contact the administrator if this continues, support@munchwall.example";

/// Whether a call of a screen has failed in transport.
constexpr bool isTransportError(int code) {
    return code == SERVER_CONNECTION || code == SECURITY;
}

/// An answer was empty or unreadable.
inline constexpr int GENERIC = 5200;
/// The session checks during a game keep failing in transport.
inline constexpr int GENERIC_IO_ERROR = 5201;
/// A session check during a game was refused for security reasons.
inline constexpr int GENERIC_SECURITY_ERROR = 5202;
inline constexpr std::string_view GENERIC_MESSAGE = "We're sorry but there was an error when connecting to the server.";

/// An answer carried the client session id of another login.
inline constexpr int INVALID_CSID = 5300;
inline constexpr std::string_view INVALID_CSID_MESSAGE =
    "You have been logged out from this session due to being logged in somewhere else.";

inline constexpr int SESSION_EXPIRED = 5302;
inline constexpr std::string_view SESSION_EXPIRED_MESSAGE = "Your session has expired. You must login again.";
inline constexpr int SESSION_TAKEN_OVER = 5301;
inline constexpr std::string_view SESSION_TAKEN_OVER_MESSAGE = SESSION_EXPIRED_MESSAGE;

inline constexpr int UNABLE_TO_INITIALIZE = 5400;
inline constexpr std::string_view UNABLE_TO_INITIALIZE_MESSAGE =
    "Something has gone wrong and we are unable to proceed with this process.";

/// This build is older than the service demands. The message is `announcementText_VersionOutOfDate` of the texts.
inline constexpr int VERSION_OUT_OF_DATE = 2002;

/// The id of a failure that the network reports.
inline constexpr int IO_STREAM_ERROR = 2032;

inline constexpr int ITUNES_UNAVAILABLE = 5500;
inline constexpr std::string_view ITUNES_UNAVAILABLE_MESSAGE = "Unable to connect to iTunes at this time.";

/// The id of the failure of a request that timed out.
inline constexpr int NO_INTERNET_CONNECTION = 5501;
inline constexpr std::string_view NO_INTERNET_CONNECTION_MESSAGE = "No internet connection available.";

/// Whether a session check that failed with this code may be repeated instead of ending the session. The numbers are
/// the web service's. Their meaning is not known here.
constexpr bool isThreeStrikesError(int code) {
    return code == SERVER_CONNECTION || code == GENERIC || code == 6005 || code == 7001 || code == 7002 || code == 7003;
}

} // namespace ErrorCodes

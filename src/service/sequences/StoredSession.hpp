#pragma once

#include "player/records/LoginData.hpp"

#include <optional>

/// The login that an earlier run has left on this device.
namespace StoredSession {

/// A stored session of this age or more is not taken up. In milliseconds.
inline constexpr int MAXIMUM_LOGIN_VALID_TIME = 1'800'000;

/// The stored login, when it is recent and the same version of the game has stored it. This also notes the current
/// version on the device.
std::optional<LoginData> findReusable();

/// Logs the stored player in with characters, energy, pets and scores. Call it once the service has confirmed the
/// session. Returns false, and changes nothing, when no player is stored.
bool restorePlayer();

} // namespace StoredSession

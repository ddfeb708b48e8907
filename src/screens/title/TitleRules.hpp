#pragma once

#include <string>
#include <string_view>

class ProjectSettings;

/// What the title needs to know about the connection and the player to choose its variant.
struct TitleSituation {
    bool isOnline = true;
    bool isLoggedIn = false;
    bool hasSessionToken = false;
    bool hasLoginFailed = false;
    /// Somebody has logged in on this device. It is false while storage is off.
    bool hasLoggedInBefore = false;
};

/// The state name of the variant that the title shows in this situation.
std::string_view findStartingState(const TitleSituation& situation);

/// A heading and one paragraph for each part of the service that does not work. It is empty when all of them work.
std::string composeAnnouncements(const ProjectSettings& settings);

/// The name by which a returning player is greeted. It is empty when none is known.
std::string greetingName(std::string_view userName, std::string_view storedUserName);

/// What follows a login by token: the overlay that asks for what is missing, or Title::FIND_NEXT_STATE.
std::string_view stateAfterRestoredLogin(bool hasCharacter, bool hasPet);

#pragma once

class ErrorTracker;

/// What the error screen does about an error.
struct ErrorVerdict {
    bool offersRetry = true;
    bool logsOut = false;

    bool operator==(const ErrorVerdict&) const = default;
};

/// Decides by the error's code, unless the tracker's override flags say otherwise.
ErrorVerdict judgeError(const ErrorTracker& error);

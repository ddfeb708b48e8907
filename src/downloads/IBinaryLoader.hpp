#pragma once

#include "platform/display/Clip.hpp"

#include <memory>
#include <string>
#include <string_view>

/// Turns an address into art. Each load ends between frames, with exactly one event: "complete", or the FailureEvent
/// "ioError" or "securityError". One load at a time: another one takes its place.
class IBinaryLoader : public EventSource {
public:
    virtual void load(std::string_view url) = 0;
    virtual void reload() = 0; // The last art that came, as new objects. Nothing happens when none has come.
    virtual void close() = 0;  // No event follows.

    virtual std::shared_ptr<Clip> content() const = 0; // None until the load is complete. See ArtPackage.
    virtual const std::string& loadPath() const = 0;   // The address of the last load.
    virtual bool loaded() const = 0;                   // Some load has been completed.
};

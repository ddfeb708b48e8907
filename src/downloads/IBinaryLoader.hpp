#pragma once

#include "platform/display/Clip.hpp"

#include <memory>
#include <string>
#include <string_view>

/// Loads art from an address. Each load ends between frames with exactly one of COMPLETE, IO_ERROR and SECURITY_ERROR.
/// A new load cancels the running one.
class IBinaryLoader : public EventSource {
public:
    virtual void load(std::string_view url) = 0;
    /// Loads the last successful art again, as new objects. Does nothing when no load has succeeded.
    virtual void reload() = 0;
    /// Cancels the load. No event follows.
    virtual void close() = 0;

    /// The root of the ArtPackage, or null until the load is complete.
    virtual std::shared_ptr<Clip> content() const = 0;
    /// The address of the last load.
    virtual const std::string& loadPath() const = 0;
    /// Whether any load has succeeded so far.
    virtual bool loaded() const = 0;
};

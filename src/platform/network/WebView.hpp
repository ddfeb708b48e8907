#pragma once

#include "base/Event.hpp"
#include "platform/painting/Bitmap.hpp"

struct LocationEvent;

namespace EventType {
inline constexpr EventKind<LocationEvent> LOCATION_CHANGING {"locationChanging"};
} // namespace EventType

/// The page is about to navigate to another address. A listener sets `defaultPrevented` to stop it.
struct LocationEvent : Event {
    explicit LocationEvent(std::string newLocation)
        : Event(EventType::LOCATION_CHANGING.name), location(std::move(newLocation)) {}
    std::string location;
};

/// Shows a web page above everything else, in a process of its own. It sends LOCATION_CHANGING, COMPLETE and IO_ERROR.
/// Pages must come by https or from this machine. Nothing of them is stored.
class WebView : public EventSource {
public:
    /// Where this is false, the other functions do nothing.
    static bool isSupported();
    static std::shared_ptr<WebView> create();

    virtual void setArea(const Rect& stagePixels) = 0;
    /// A hidden page keeps running.
    virtual void setVisible(bool visible) = 0;
    virtual void load(std::string_view address) = 0;
    virtual void loadText(std::string_view html) = 0;
    virtual void reload() = 0;
    virtual void stop() = 0;
    virtual void goBack() = 0;
    virtual void goForward() = 0;
    virtual bool canGoBack() const = 0;
    virtual bool canGoForward() const = 0;
    virtual std::string location() const = 0;
    virtual std::string title() const = 0;
    virtual void focus() = 0;
    /// The script's global variables remain for the next script.
    virtual void runScript(std::string_view script) = 0;
    /// Returns a screenshot of the page, or null on failure.
    virtual Picture picture() = 0;
    virtual void dispose() = 0;
};

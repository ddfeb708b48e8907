#pragma once

#include "base/Event.hpp"
#include "platform/painting/Bitmap.hpp"

struct LocationEvent;

namespace EventType {
inline constexpr EventKind<LocationEvent> LOCATION_CHANGING {"locationChanging"};
} // namespace EventType

/// A page is about to be left for another address; defaultPrevented keeps it.
struct LocationEvent : Event {
    explicit LocationEvent(std::string newLocation)
        : Event(EventType::LOCATION_CHANGING.name), location(std::move(newLocation)) {}
    std::string location;
};

/// A web page above everything else, in a process of its own. Sends locationChanging, complete and ioError. Pages come
/// from where requests may go, too: by https, or from this machine. Nothing of them is kept when the view ends.
class WebView : public EventSource {
public:
    static bool isSupported(); // Else nothing here does anything.
    static std::shared_ptr<WebView> create();

    virtual void setArea(const Rect& stagePixels) = 0;
    virtual void setVisible(bool visible) = 0; // A hidden page goes on.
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
    virtual void runScript(std::string_view script) = 0; // Its globals stay for the next one.
    virtual Picture picture() = 0;                       // What it shows now.
    virtual void dispose() = 0;
};

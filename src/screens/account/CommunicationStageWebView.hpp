#pragma once

#include "platform/device/Timer.hpp"
#include "platform/network/WebView.hpp"

#include <memory>
#include <optional>
#include <string>
#include <string_view>

/// A web view whose page can be asked for a value. The page answers by trying to go to an address that holds the
/// value, so addresses of this view are secrets and must never be logged.
///
/// Sends StageWebViewDataEvent::DATA_RECEIVED. Destroying it ends the page, and no answer follows.
class CommunicationStageWebView : public EventSource {
public:
    CommunicationStageWebView();

    static bool isSupported() { return WebView::isSupported(); }
    /// The answer that an address carries, or none for an ordinary address. A damaged answer reads as an error text.
    static std::optional<std::string> answerIn(std::string_view location);

    /// The view itself, for loading, placing and showing.
    WebView& page() const { return *_page; }

    /// Has the page answer with the value of this expression. Without an answer in time, an error text is sent.
    void executeJavascriptPageCallback(std::string_view expression);
    double timeoutTime() const { return _timeout.period(); } // Milliseconds.
    void setTimeoutTime(double milliseconds) { _timeout.setPeriod(milliseconds); }

private:
    void examine(LocationEvent& change);

    const std::shared_ptr<WebView> _page = WebView::create();
    Timer _timeout {5000, false};
    Listenings _listenings;
};

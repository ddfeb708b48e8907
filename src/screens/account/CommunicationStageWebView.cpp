#include "screens/account/CommunicationStageWebView.hpp"

#include "base/Strings.hpp"
#include "base/Xml.hpp"
#include "screens/account/StageWebViewDataEvent.hpp"

#include <stdexcept>

namespace {

const std::string OPENING_MARK = "<WebViewData>";
const std::string CLOSING_MARK = "</WebViewData>";
constexpr std::size_t MAX_LOCATION_LENGTH = 16'384;
constexpr const char* TIMEOUT_ANSWER = "error=408|description=Timeout occurred when trying to communicate with page.";
constexpr const char* DAMAGED_ANSWER = "error=400|description=The answer of the page could not be read.";

} // namespace

CommunicationStageWebView::CommunicationStageWebView() {
    _listenings.on(*_page, EventType::LOCATION_CHANGING, [this](LocationEvent& change) { examine(change); });
    _listenings.on(_timeout, EventType::TIMER, [this] { send(StageWebViewDataEvent(TIMEOUT_ANSWER)); });
}

std::optional<std::string> CommunicationStageWebView::answerIn(std::string_view location) {
    // The lenient decoder looks first, so that a stray "%" in an ordinary address does no harm.
    if (percentDecode(location).find(OPENING_MARK) == std::string::npos) return std::nullopt;
    if (location.size() > MAX_LOCATION_LENGTH) return DAMAGED_ANSWER;
    try {
        const std::string decoded = decodeUri(location);
        return readXml(decoded.substr(decoded.find(OPENING_MARK))).text();
    } catch (const std::invalid_argument&) {
        return DAMAGED_ANSWER;
    } catch (const XmlError&) {
        return DAMAGED_ANSWER;
    }
}

void CommunicationStageWebView::executeJavascriptPageCallback(std::string_view expression) {
    const std::string value(expression);
    _page->runScript("window.location.href = '" + OPENING_MARK + "' + (" + value + ") + '" + CLOSING_MARK + "';");
    _timeout.start();
}

void CommunicationStageWebView::examine(LocationEvent& change) {
    const std::optional<std::string> answer = answerIn(change.location);
    if (!answer) return;
    change.defaultPrevented = true;
    _timeout.stop();
    send(StageWebViewDataEvent(*answer));
}

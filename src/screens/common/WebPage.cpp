/*
 * Asks the device to open an address while a cover lies over the view, then either calls the
 * caller back or shows a notice that contains the address.
 */
#include "screens/common/WebPage.hpp"

#include "base/ShownText.hpp"
#include "platform/device/Device.hpp"
#include "screens/common/ScreenView.hpp"
#include "screens/common/WaitingCover.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"

#include <string>
#include <utility>

namespace {

constexpr DialogLook NOTICE_LOOK {.width = 480, .textSize = 20};

/// It moves by itself, because it may lie over any screen.
class BrowserCover : public WaitingCover {
public:
    BrowserCover() : WaitingCover("Opening Your Browser...") {}

private:
    Listening _frames = Device::current().stage().on(EventType::FRAME, [this] { update(); });
};

} // namespace

void openWebPage(ScreenView& view, std::string_view address, std::function<void()> opened) {
    auto& cover = view.add<BrowserCover>();
    // The answer may come after this call has returned, so the address is copied into a string.
    // The view and the cover are held by reference, which is sound only because whileActive()
    // drops the answer once the view has stopped.
    const auto takeOutcome = [&view, &cover, address = std::string(address), opened = std::move(opened)](bool isOpen) {
        cover.removeFromParent();
        if (isOpen) {
            opened();
        } else {
            const std::string_view message = ProjectSettings::getInstance().texts.message_noBrowser;
            view.question = showNotice(shownMessage(std::string(message).append(address)), nullptr, NOTICE_LOOK);
        }
    };
    Device::current().openLink(address, view.whileActive(takeOutcome));
}

#include "walkthrough/Walkthrough.hpp"

#include "base/Numbers.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/text/TextInput.hpp"

#include <cmath>
#include <functional>
#include <stdexcept>

namespace {

/// Names its screen after what was last done to it.
class SampleApplication : public WalkthroughApplication {
public:
    void start(Device& device) override {
        Stage& stage = device.stage();
        auto& background = stage.add<BitmapDisplay>(std::make_shared<Bitmap>(1, 1, 1, 0xFF336699));
        const auto fit = [&stage, &background] {
            background.setPosition(stage.corner().x, stage.corner().y);
            background.setWidth(stage.pixelWidth());
            background.setHeight(stage.pixelHeight());
        };
        fit();
        auto& input = stage.add<TextInput>();
        input.setPointerMode(PointerMode::None);
        input.focus();

        const auto on = [&](auto kind, auto name) {
            _listenings.on(stage, kind, [this, name](auto& event) { _screen = name(event); });
        };
        on(EventType::RESIZE, [fit](Event&) { return fit(), "resized"; });
        on(EventType::CLICK, [](PointerEvent& event) {
            const Point place = event.stagePoint;
            return "click:" + toText(place.x) + "," + toText(place.y);
        });
        on(EventType::SWIPE, [](SwipeEvent& event) { return "swipe:" + toText(event.offsetX); });
        on(EventType::PINCH, [this](PinchEvent& event) {
            _zoom *= event.factor;
            return "zoom:" + toText(std::round(_zoom * 1000) / 1000);
        });
        on(EventType::KEY_DOWN, [](KeyEvent& event) -> std::string {
            if (event.code == Key::ESCAPE) throw std::runtime_error("no way out");
            return "key:" + toText(event.code);
        });
        on(EventType::ACTIVATE,
           [&device](Event&) { return "back:" + toText(std::floor(device.clock().runTime() / 60'000)); });
        on(EventType::FRAME, [this, &device, &input](Event&) {
            if (input.text() == "bye") device.exit();
            return input.text().empty() ? _screen : input.text();
        });
    }
    std::string currentScreen() const override { return _screen; }

private:
    std::string _screen = "start";
    double _zoom = 1;
    Listenings _listenings;
};

} // namespace

std::unique_ptr<WalkthroughApplication> makeWalkthroughApplication() {
    return std::make_unique<SampleApplication>();
}

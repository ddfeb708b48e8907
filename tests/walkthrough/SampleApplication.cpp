/*
 * Provides the application that the walkthrough tests play. Handlers on the stage turn input into
 * a short text in _screen, and the boxes, texts and pictures give the commands things to find,
 * miss or hit. Two records count starts and orderly ends, so that a restart can be told from an
 * exit. Only makeWalkthroughApplication can be reached from outside.
 */
#include "walkthrough/Walkthrough.hpp"

#include "base/Numbers.hpp"
#include "drawing/BitmapNumber.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/painting/Draw.hpp"
#include "platform/text/TextInput.hpp"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace {

/// Names its screen after what was last done to it.
class SampleApplication : public WalkthroughApplication {
public:
    // Counts an orderly end. A restart in a walkthrough skips this, which is why the ends stay at
    // 0 there. Without a start there is no record yet and nothing to count.
    ~SampleApplication() override {
        if (!_ends) return;
        _ends->set("count", {_ends->get("count").integerOr(0) + 1});
        _ends->flush();
    }

    void start(Device& device) override {
        Stage& stage = device.stage();
        auto& background = stage.add<BitmapDisplay>(std::make_shared<Bitmap>(1, 1, 1, 0xFF336699));
        // Stretches the single pixel over the whole window. The resize handler keeps a copy of
        // fit, whose references lead to objects on the stage and not to locals of start.
        const auto fit = [&stage, &background] {
            background.setPosition(stage.corner().x, stage.corner().y);
            background.setWidth(stage.pixelWidth());
            background.setHeight(stage.pixelHeight());
        };
        fit();
        auto& input = stage.add<TextInput>();
        // Taps go past the input, which still gets what is typed because it has the focus.
        input.setPointerMode(PointerMode::None);
        input.focus();
        addNamedThings(stage);
        countRuns(device);

        const auto on = [&](auto kind, auto name) {
            _listenings.on(stage, kind, [this, name](auto& event) { _screen = name(event); });
        };
        on(EventType::RESIZE, [fit](Event&) { return fit(), "resized"; });
        on(EventType::CLICK, [](PointerEvent& event) {
            const Point place = event.stagePoint;
            return (event.touch ? "touch:" : "click:") + toText(place.x) + "," + toText(place.y);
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
        // Typed text replaces what other events wrote, frame after frame. After "type a" and the
        // enter key the screen is a again, not key:13.
        on(EventType::FRAME, [this, &device, &input](Event&) {
            if (input.text() == "bye") device.exit();
            return input.text().empty() ? _screen : input.text();
        });
    }
    std::string currentScreen() const override { return _screen; }

private:
    // A box is 20 by 20, so its middle is 10 from its corner: buy inside right is tapped at 100 +
    // 20 + 10 = 130 and 400 + 10 = 410.
    Container& addBox(Container& parent, std::string_view name, double x, double y) {
        auto& box = parent.add<Container>();
        box.setName(name);
        box.setPosition(x, y);
        box.add<BitmapDisplay>(std::make_shared<Bitmap>(20, 20, 1, 0xFFFFFFFF));
        return box;
    }

    void addNamedThings(Stage& stage) {
        addBox(addBox(stage, "left", 0, 400), "buy", 20, 0);
        addBox(addBox(stage, "right", 100, 400), "buy", 20, 0);
        addBox(stage, "covered", 200, 400);
        addBox(stage, "lid", 200, 400);
        // These three cannot be seen, each for another reason: switched off, fully transparent,
        // far outside the window.
        addBox(stage, "hidden", 0, 0).setVisible(false);
        addBox(stage, "faded", 0, 0).setAlpha(0);
        addBox(stage, "outside", 5000, 0);

        auto& sliding = addBox(stage, "sliding", 700, 440);
        // Moves from 700, right of the play area, to 500 in 20 frames and rests there.
        _listenings.on(stage, EventType::FRAME, [&sliding] { sliding.setX(std::max(sliding.x() - 10, 500.)); });

        // The card itself never reaches the stage, only pictures of it do, yet its words can be
        // found as text. All ten digits share one picture, so 150 must be known from the number
        // and not from its look.
        Container card;
        card.add<TextField>(TextFormat {}, "Drawn\ninto a picture");
        const Picture picture = draw(card);
        auto& sign = addBox(stage, "sign", 300, 300);
        sign.add<BitmapDisplay>(draw(BitmapDisplay(picture))->cropped());
        sign.add<BitmapNumber>(Frames(std::vector<Picture>(10, picture))).setNumber(150);
    }

    /// Counts the starts and the orderly ends, and shows both with the minute.
    void countRuns(Device& device) {
        const auto starts = device.records().open("starts");
        const int count = starts->get("count").integerOr(0) + 1;
        starts->set("count", {count});
        _ends = device.records().open("ends");
        std::string text = "starts " + toText(count) + " ends " + toText(_ends->get("count").integerOr(0)) + " ";
        // A new ManualClock stands at the starting time, so this is the time played so far in
        // whole minutes: 181 seconds give 3.
        const double minute = std::floor((device.clock().wallTime() - ManualClock().wallTime()) / 60'000);
        text += "minute " + toText(minute) + (device.hasTouchScreen() ? " touch" : "");
        device.stage().add<TextField>(TextFormat {}, text).setPointerMode(PointerMode::None);
    }

    std::shared_ptr<LocalRecord> _ends;
    std::string _screen = "start";
    double _zoom = 1;
    Listenings _listenings;
};

} // namespace

std::unique_ptr<WalkthroughApplication> makeWalkthroughApplication() {
    return std::make_unique<SampleApplication>();
}

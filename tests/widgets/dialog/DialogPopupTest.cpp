/*
 * Drives the one shared dialog through questions, taps and closings on a quiet device. A test
 * asks, lets the dialog grow with about ten updates, taps a button and compares the list of events
 * with what it expects. The dialog moves on only through update, so the frame counts are part of
 * what is tested. Its state outlives a question, and several tests check that nothing of an old
 * question, whether tap, button or size, reaches the next.
 */
#include "widgets/dialog/DialogPopup.hpp"

#include "platform/device/Device.hpp"
#include "widgets/WidgetFixture.hpp"
#include "widgets/buttons/BrackleBitmapButtonBase.hpp"
#include "widgets/buttons/SimpleCustomBitmapButton.hpp"

namespace {

std::shared_ptr<IButton> makeButton(double width, double height) {
    return std::make_shared<SimpleCustomBitmapButton>(BrackleBitmapButtonBase({"OK", 0, "green"}, width, height));
}

struct DialogPopupTest : WidgetFixture {
    DialogPopupTest() {
        dialog.initialize(400, 200);
        dialog.setAutosize(true);
        dialog.registerDisplayContainer(device.stage());
        // Notes the name and then runs the test's hook while the event is still being handled, so
        // a test can act from inside an answer.
        const auto note = [this](std::string_view what) {
            events.emplace_back(what);
            if (whenTold) whenTold();
        };
        listenings.on(dialog, DialogEvent::BUTTON_CLICK, [note](DialogEvent& answer) { note(answer.buttonName); });
        listenings.on(dialog, EventType::COMPLETE, [note](Event& event) { note(event.type); });
    }

    // Clears the last question first and displays last. The handle goes into the fixture because
    // dropping it would close the question; the button is returned for tapping.
    std::shared_ptr<IButton> ask(std::string_view text, std::string_view button) {
        dialog.reset();
        dialog.setText(text);
        const auto made = makeButton(124, 32);
        dialog.addButton(made, button, DialogPopup::LAYOUT_RIGHT);
        question = dialog.display();
        return made;
    }
    void update(int frames) {
        while (frames--) dialog.update(1);
    }
    void tap(const DisplayObject& object) {
        device.run(1000); // No double tap.
        // Goes through stage coordinates, so the tap lands in the middle even while the dialog is
        // moved or scaled.
        const Point middle = object.toStage({object.ownBounds().width / 2, object.ownBounds().height / 2});
        device.pointers().press(1, middle);
        device.pointers().release(1, middle);
    }
    const DisplayObject& cancel() { return *panel().childNamed("cancel"); }
    // The veil is child 0 of the dialog, and the panel lies two levels down from child 1. A cast
    // of a reference throws if a level is no Container.
    Container& panel() { return dynamic_cast<Container&>(*dynamic_cast<Container&>(*dialog.childAt(1)).childAt(1)); }

    using Events = std::vector<std::string>;
    Device device {Device::quiet()};
    DialogPopup& dialog = DialogPopup::getInstance();
    DialogPopup::Question question;
    Events events;
    std::function<void()> whenTold;
    // Stands last so that it is destroyed first: closing the question raises COMPLETE, which must
    // not reach a list of events that is already gone.
    Listenings listenings;
};

} // namespace

TEST_F(DialogPopupTest, AnswersInTheSecondFrameAfterAClick) {
    const auto yes = ask("Really?", "yes");
    update(9);
    tap(*yes); // Still growing.
    // The early tap is dropped, not kept until the dialog has grown.
    update(5);
    EXPECT_EQ(events, Events {});
    tap(*yes);
    // The first update after a tap stays silent and the second brings the answer, which the
    // further ones do not repeat.
    update(1);
    EXPECT_EQ(events, Events {});
    update(5);
    EXPECT_EQ(events, Events {"yes"});
    EXPECT_EQ(dialog.lastButtonClicked(), "yes");

    // An answer does not close the dialog, so it can still take another one.
    tap(cancel());
    update(2);
    EXPECT_EQ(events, (Events {"yes", "cancel"}));
    dialog.remove();
    // Closing takes nine updates: after eight it is still open.
    update(8);
    EXPECT_TRUE(dialog.open());
    update(1);
    EXPECT_FALSE(dialog.open());
    EXPECT_FALSE(dialog.isOnStage());
    EXPECT_EQ(events, (Events {"yes", "cancel", "complete"}));
}

TEST_F(DialogPopupTest, HasClosedWhenAnImmediateRemoveReturns) {
    const auto yes = ask("Really?", "yes");
    update(10);
    tap(*yes);
    whenTold = [this] {
        // The removal below raises COMPLETE, which runs this hook again. Without this line that
        // inner call would remove the dialog once more.
        if (events.back() != "yes") return;
        dialog.remove(true);
        events.push_back(dialog.open() ? "open" : "closed");
    };
    update(2);
    // "complete" comes before "closed" because it is raised inside remove, before that returns.
    EXPECT_EQ(events, (Events {"yes", "complete", "closed"}));
    update(3);
    EXPECT_EQ(events.size(), 3u);
}

TEST_F(DialogPopupTest, PutsANewQuestionInPlaceOfAnOpenOne) {
    const auto buy = ask("Buy it for 500 crowns?", "buy");
    update(10);
    const double height = dialog.height();
    tap(*buy); // The answer comes too late.
    const auto ok = ask("The art could not be loaded.\nPlease try again later.\nNothing is lost.", "ok");
    EXPECT_FALSE(buy->parent());
    EXPECT_GT(dialog.height(), height);
    update(3);
    EXPECT_EQ(events, Events {});
    // Three updates are enough here, since a question that replaces an open one does not grow from
    // nothing.
    tap(*ok);
    update(2);
    EXPECT_EQ(events, Events {"ok"});

    dialog.remove(); // And one that is closing.
    update(4);
    // Asking again calls off the closing, so the dialog stays and no "complete" follows.
    ask("Again?", "yes");
    update(20);
    EXPECT_TRUE(dialog.open());
    EXPECT_EQ(events, Events {"ok"});
}

TEST_F(DialogPopupTest, TellsEachAskerHisOwnAnswer) {
    const auto yes = makeButton(124, 32);
    const auto askFor = [&](Events& told) {
        dialog.reset();
        dialog.addButton(yes, "yes", DialogPopup::LAYOUT_CENTER);
        auto made = dialog.display(
            [&](std::string_view button) {
                told.emplace_back(button);
                // An immediate removal calls the closing function before it returns, which puts
                // "closed" between the answer and "done".
                dialog.remove(true);
                told.emplace_back("done");
            },
            [&] { told.emplace_back("closed"); });
        update(10);
        return made;
    };
    Events first, second, third;
    // The second question pushes out the first, whose asker hears "closed" but no answer. Both
    // handles are kept, as dropping one would end its question without a word.
    const auto one = askFor(first), two = askFor(second);
    tap(*yes);
    update(2);
    const auto three = askFor(third);
    tap(*yes);
    update(2);
    EXPECT_EQ(first, Events {"closed"}); // Whoever waits for the end is not forgotten.
    EXPECT_EQ(second, (Events {"yes", "closed", "done"}));
    EXPECT_EQ(third, second);
}

TEST_F(DialogPopupTest, GoesWithWhoeverAsked) {
    ask("First?", "yes");
    DialogPopup::Question second = dialog.display(nullptr, [] { ADD_FAILURE() << "Whoever goes hears nothing."; });
    update(10);
    // This handle belongs to the question that the second display replaced, so dropping it changes
    // nothing. Dropping the current one closes the dialog at once.
    question = nullptr;
    EXPECT_TRUE(dialog.open()) << "The question that is open is somebody else's.";
    second = nullptr;
    EXPECT_FALSE(dialog.open());
    EXPECT_FALSE(dialog.isOnStage());
    EXPECT_EQ(events, Events {"complete"});
}

TEST_F(DialogPopupTest, KeepsItsButtonsOnTheScreenHoweverLongTheMessageIs) {
    const auto ok = ask("Much" + std::string(30, '\n') + "to say", "ok");
    update(10);
    EXPECT_GE(cancel().toStage({0, 0}).y, 0);
    EXPECT_LE(ok->toStage({0, ok->height()}).y, 480);
    ask("Little", "ok");
    // Whatever made the long message fit must not stay for a short one.
    EXPECT_EQ(dialog.childAt(1)->scaleY(), 1);
}

TEST_F(DialogPopupTest, MakesRoomForItsContent) {
    const auto button = ask("Short", "yes");
    const double height = dialog.height();
    // The button keeps 10 units from the right and lower edges: 400 - 124 - 10 = 266.
    EXPECT_EQ(button->x(), 400 - 124 - 10);
    EXPECT_EQ(button->y(), height - 32 - 10);
    dialog.setText("This question goes on for so long that it takes several lines, whatever the font may be.");
    EXPECT_GT(dialog.height(), height + 20);
    EXPECT_EQ(button->y(), dialog.height() - 32 - 10);
    // The dialog stays in the middle of the 480 units of height: one 200 high would begin at 140.
    EXPECT_NEAR(dialog.childAt(1)->y() * 2 + dialog.height(), 480, 1);
    EXPECT_GE(panel().childAt(0)->y(), cancel().y() + cancel().height()) << "a full line keeps clear of the corner";

    dialog.setWidth(525);
    const auto right = makeButton(138, 39), elsewhere = makeButton(60, 32);
    dialog.addButton(right, "right", DialogPopup::LAYOUT_RIGHT);
    // Measured from the new width: 525 - 138 - 10 = 377.
    EXPECT_EQ(right->x(), 377);
    elsewhere->setX(55);
    dialog.addButton(elsewhere, "elsewhere", "");
    EXPECT_EQ(elsewhere->x(), 55);
    dialog.reset();
    EXPECT_EQ(dialog.width(), 400);
}

TEST_F(DialogPopupTest, NothingOfOneQuestionReachesTheNext) {
    dialog.remove();
    EXPECT_FALSE(dialog.open()) << "removing a closed dialog does not open it";

    const auto button = ask("First?", "yes");
    EXPECT_EQ(dialog.childAt(0)->alpha(), 0) << "the veil does not flash";
    update(10);
    // This tap is still waiting for its answer when the dialog closes, and the same button is on
    // show in the next question.
    tap(*button);
    dialog.remove(true);
    events.clear();
    question = dialog.display();
    EXPECT_EQ(dialog.childAt(0)->alpha(), 0);
    update(15);
    EXPECT_EQ(events, Events {}) << "the tap was meant for the first question";
}

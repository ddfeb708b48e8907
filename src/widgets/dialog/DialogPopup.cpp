/*
 * Runs the dialog as a state machine that update() drives. display() starts the opening, the last
 * panel frame reveals the content and enables the buttons, remove() starts the closing, and
 * close() sends COMPLETE. A click only stores a name and starts a countdown, at whose end
 * updateButtons() sends the answer. The callbacks of a question live in the Asker that display()
 * returns. initialize() must come first, because resize() makes the corner button that layOut()
 * and display() use without a check.
 */
#include "widgets/dialog/DialogPopup.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/ErrorReporter.hpp"
#include "base/ErrorTrap.hpp"
#include "base/Numbers.hpp"
#include "settings/Look.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/Veil.hpp"

#include <algorithm>
#include <cmath>

namespace {

constexpr double MESSAGE_MARGIN = 30;
/// The message begins below the button in the corner.
constexpr double MESSAGE_TOP = 42;

TextFormat firstFormat() {
    return {.font = std::string(PROJECT_FONT), .size = 25, .align = Align::Center};
}

} // namespace

// The caller's hold on its question. When a later display() has taken over, `_asker` points
// elsewhere and the destructor leaves the dialog alone, so dropping an old question cannot close a
// newer one. Otherwise `closing` must end before remove(), which sends COMPLETE and would call
// `closed`.
struct DialogPopup::Asker {
    ~Asker() {
        DialogPopup& dialog = getInstance();
        if (dialog._asker != this) return;
        dialog._asker = nullptr;
        closing.end();
        if (dialog.open()) ErrorTrap::run("dialog", [&] { dialog.remove(true); });
    }
    Listening answers, closing;
};

DialogPopup& DialogPopup::getInstance() {
    // A shared pointer has to own it because display() uses shared_from_this() to add it to the
    // container.
    static const auto& instance = *new std::shared_ptr<DialogPopup>(new DialogPopup); // It is never destroyed.
    return *instance;
}

DialogPopup::DialogPopup()
    : _veil(add<Veil>(0)), _panel(add<DialogueBacking>(0, 0)), _content(_panel.add<Container>()),
      _message(_content.add<TextField>(firstFormat())) {
    _content.setVisible(false);
    _message.setWordWrap(true);
    _message.setPosition(MESSAGE_MARGIN, MESSAGE_TOP);
}

void DialogPopup::initialize(int width, int height) {
    _firstWidth = width;
    _firstHeight = height;
    reset();
    resize();
}

void DialogPopup::resize() {
    setScale(ProjectSettings::getInstance().projectDisplayScale());
    // It is null on the first call, which comes from initialize().
    if (_cancel.button) _cancel.button->removeFromParent();
    _cancel = offer(std::make_shared<VectorCopyButton>(*artLibrary().buttonCancel()), "cancel");
    _cancel.button->expandHitArea(8, 8);
    for (const Choice& choice : _buttons) redrawAll(*choice.button);
    layOut();
}

void DialogPopup::reset() {
    removeButtons();
    // A click that is still waiting belongs to a button that has just been removed.
    _updatesToAnswer = 0;
    _message.setDefaultFormat(firstFormat());
    _panel.resize(_firstWidth, _firstHeight);
    showOverlay();
}

void DialogPopup::setWidth(double width) {
    _panel.resize(toInt(width), _panel.displayHeight());
    layOut();
}

void DialogPopup::setAutosize(bool autosize) {
    _autosize = autosize;
    if (autosize) layOut();
}

void DialogPopup::setText(std::string_view text) {
    _message.setText(text);
    if (_autosize) layOut();
}

void DialogPopup::setMessageFormat(const TextFormat& format) {
    _message.setDefaultFormat(format);
    setPartialMessageFormat(format, 0, -1);
}

void DialogPopup::setPartialMessageFormat(const TextFormat& format, int first, int end) {
    _message.setFormat(format, first, end);
    if (_autosize) layOut();
}

void DialogPopup::addButton(std::shared_ptr<IButton> button, std::string_view name, std::string_view layout) {
    // In a panel 400 wide, a button 100 wide gets x = 10, 150 or 290. Later layouts change only y,
    // so the width must be final by now. An unknown layout name leaves x as it was.
    const double room = width() - button->width();
    if (layout == LAYOUT_LEFT) button->setX(10);
    if (layout == LAYOUT_CENTER) button->setX(room / 2);
    if (layout == LAYOUT_RIGHT) button->setX(room - 10);
    button->setY(height() - button->height() - 10);
    _buttons.push_back(offer(std::move(button), name));
    if (_autosize) layOut();
}

DialogPopup::Choice DialogPopup::offer(std::shared_ptr<IButton> button, std::string_view name) {
    button->setName(name);
    _content.addChild(button);
    // The name is copied because the view may not outlive this call. A second click during the
    // countdown replaces the name but does not restart the count.
    Listening clicks = button->on(EventType::CLICK, [this, name = std::string(name)] {
        _lastButtonClicked = name;
        if (_updatesToAnswer == 0) _updatesToAnswer = 2; // The button is seen to be hit before anything happens.
    });
    return {std::move(button), std::move(clicks)};
}

void DialogPopup::removeButtons() {
    for (const Choice& choice : _buttons) choice.button->removeFromParent();
    _buttons.clear();
}

void DialogPopup::layOut() {
    const int width = _panel.displayWidth();
    _cancel.button->setPosition(width - _cancel.button->width() - 3, 3);
    // The width comes first, since the wrapped text's height depends on it.
    _message.setWidth(width - 2 * MESSAGE_MARGIN);
    _message.setHeight(std::ceil(_message.textHeight()) + 25);

    // For a text height of 50.2, the message is 51 + 25 = 76 high and ends at 42 + 76 = 118. The
    // buttons then start at 108, and with a tallest button of 57 the panel is 175 high, which
    // leaves 10 below that button.
    const double bottom = _message.y() + _message.height();
    double tallest = 0;
    for (const Choice& choice : _buttons) {
        choice.button->setY(bottom - 10);
        tallest = std::max(tallest, choice.button->height());
    }
    const int height = toInt(bottom + tallest);
    _panel.resize(width, height);
    // However much the service has to say, the buttons must not leave the screen: nothing else closes the dialog.
    const double scale = std::min(1., 1. * ProjectSettings::defaultHeight() / height);
    _panel.setScale(scale);
    _panel.setPosition(
        halved(ProjectSettings::defaultWidth() - pixelsRound(width * scale)),
        halved(ProjectSettings::defaultHeight() - pixelsRound(height * scale)));
}

DialogPopup::Question DialogPopup::display(
    std::function<void(std::string_view button)> answer, std::function<void()> closed) {
    // When one question replaces another, the veil keeps its present strength instead of starting
    // from clear.
    if (!open()) _veil.setAlpha(0);
    _mode = Mode::Opening;
    _updatesToAnswer = 0; // What was clicked before belongs to another question.
    _panel.display();
    _cancel.button->reset(); // They may have been hit the last time.
    for (const Choice& choice : _buttons) choice.button->reset();
    if (!_displayContainer)
        ErrorReporter::getInstance().reportWarning("DialogPopup.addToDisplay: unable to add popup to display because "
                                                   "no displayContainer has been registered.");
    else if (!parent())
        _displayContainer->addChild(std::static_pointer_cast<DialogPopup>(shared_from_this()));

    // Only the answers of the earlier question end here. As long as its caller holds it, its
    // `closed` still runs when the dialog goes.
    if (_asker) _asker->answers.end();
    const auto asker = std::make_shared<Asker>();
    _asker = asker.get();
    if (answer)
        asker->answers = on(
            DialogEvent::BUTTON_CLICK, [answer = std::move(answer)](DialogEvent& event) { answer(event.buttonName); });
    // The lambda refers to the member and does not capture `asker`, because a captured shared
    // pointer would keep the Asker alive after its caller has dropped it.
    if (closed)
        asker->closing = on(EventType::COMPLETE, [closed = std::move(closed), &closing = asker->closing] {
            closing.end(); // A later dialog must not call this again.
            closed();
        });
    return asker;
}

void DialogPopup::remove(bool immediately) {
    // A repeated call does no harm: a closed dialog sends no second COMPLETE, and a closing one
    // can still be finished with `immediately`.
    if (!open()) return;
    _content.setVisible(false);
    if (immediately) {
        close();
        return;
    }
    _mode = Mode::Closing;
    _panel.remove();
}

void DialogPopup::close() {
    _mode = Mode::Closed;
    _panel.reset();
    removeFromParent();
    // This comes last, when the mode is Closed and the dialog has left its parent, so that a
    // callback can call display() for the next question.
    send(EventType::COMPLETE);
}

void DialogPopup::update(double offset) {
    if (_mode == Mode::Closed) return;
    if (_mode == Mode::Input) {
        updateButtons(offset);
        return;
    }

    _panel.update(offset);
    // The veil follows the panel in both directions: halfway through the frames it has half of its
    // full strength.
    _veil.setAlpha(Veil::DIMMED * _panel.currentFrame() / DialogueBacking::totalFrames());
    if (_mode == Mode::Closing) {
        if (_panel.currentFrame() <= 1) close();
    } else if (_panel.currentFrame() == DialogueBacking::totalFrames()) {
        _content.setVisible(true);
        _mode = Mode::Input;
    }
}

void DialogPopup::updateButtons(double offset) {
    for (const Choice& choice : _buttons) choice.button->update(offset);
    _cancel.button->update(offset);
    // A click sets 2, the next update makes it 1, and the one after that reaches 0 and sends the
    // answer. Sending comes after the loop because a listener may call reset(), which clears
    // `_buttons`.
    if (_updatesToAnswer == 0 || --_updatesToAnswer > 0) return;
    DialogEvent answer(_lastButtonClicked);
    send(answer);
}

#pragma once

#include "framework/IUpdater.hpp"
#include "platform/text/TextField.hpp"
#include "widgets/buttons/VectorCopyButton.hpp"
#include "widgets/dialog/DialogEvent.hpp"
#include "widgets/panels/DialogueBacking.hpp"

/// The one dialog of the game: a message with buttons below it, a button named "cancel" in its corner, and a veil over
/// everything else.
///
///     DialogPopup& dialog = DialogPopup::getInstance();
///     dialog.reset();
///     dialog.setText("Leave the map?");
///     dialog.addButton(_yesButton, "yes", DialogPopup::LAYOUT_RIGHT);
///     _question = dialog.display([this](std::string_view button) { ... }); // Calls remove().
///
/// There is no queue: who asks takes the place of an open question, which then gets no answer. All answers are also
/// sent as a DialogEvent, and EventType::COMPLETE when it has closed.
class DialogPopup : public Container, public IUpdater {
public:
    static DialogPopup& getInstance();

    // The application's root calls these.
    /// Sets the size that reset() returns to.
    void initialize(int width, int height);
    /// The dialog opens as the top child of this container.
    void registerDisplayContainer(Container& container) { _displayContainer = &container; }
    /// Adapts the dialog to a new window size.
    void resize();
    void update(double offset) override;

    /// Restores the initial size and text format, and removes the buttons. The text is kept.
    void reset();
    /// The width of the panel. Set it before you add buttons.
    double width() const override { return _panel.displayWidth(); }
    void setWidth(double width) override;
    /// The height follows from the contents, so setting it only lays the dialog out.
    double height() const override { return _panel.displayHeight(); }
    void setHeight(double) override { layOut(); }
    /// Whether the dialog is laid out after every change. Otherwise only a new size does that.
    bool autosize() const { return _autosize; }
    void setAutosize(bool autosize);

    const std::string& text() const { return _message.text(); }
    void setText(std::string_view text);
    void setMessageFormat(const TextFormat& format);
    /// Formats the characters from `first` to `end - 1`.
    void setPartialMessageFormat(const TextFormat& format, int first, int end);

    static constexpr std::string_view LAYOUT_LEFT = "layoutLeft", LAYOUT_CENTER = "layoutCenter",
                                      LAYOUT_RIGHT = "layoutRight";
    void addButton(std::shared_ptr<IButton> button, std::string_view name, std::string_view layout);
    void removeButtons();

    struct Asker;
    using Question = std::shared_ptr<const Asker>;
    /// Opens the dialog. `answer` is called with the name of the clicked button, and `closed` when the dialog has gone,
    /// whoever closed it. Keep the result: dropping it closes the dialog at once, and no callback is called.
    [[nodiscard]] Question display(
        std::function<void(std::string_view button)> answer = nullptr, std::function<void()> closed = nullptr);
    /// Closes the dialog, with an animation of ten frames unless `immediately` is set.
    void remove(bool immediately = false);
    /// True from display() until the dialog has closed.
    bool open() const { return _mode != Mode::Closed; }
    const std::string& lastButtonClicked() const { return _lastButtonClicked; }

    void hideOverlay() { _veil.setVisible(false); }
    void showOverlay() { _veil.setVisible(true); }

private:
    enum class Mode { Closed, Opening, Input, Closing };
    struct Choice {
        std::shared_ptr<IButton> button;
        Listening clicks;
    };

    DialogPopup();
    Choice offer(std::shared_ptr<IButton> button, std::string_view name);
    void layOut();
    void updateButtons(double offset);
    void close();

    BitmapDisplay& _veil;
    DialogueBacking& _panel;
    Container& _content; // Shown while the panel is fully open.
    TextField& _message;
    Choice _cancel;
    std::vector<Choice> _buttons;

    Container* _displayContainer = nullptr;
    int _firstWidth = 0, _firstHeight = 0;
    bool _autosize = false;
    Mode _mode = Mode::Closed;
    /// Belongs to the last question, and is null once that was dropped.
    Asker* _asker = nullptr;
    std::string _lastButtonClicked;
    /// Counts down the updates from a click to its answer. It is 0 when no click is waiting.
    int _updatesToAnswer = 0;
};

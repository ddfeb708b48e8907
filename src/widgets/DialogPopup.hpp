#pragma once

#include "framework/IUpdater.hpp"
#include "platform/text/TextField.hpp"
#include "widgets/DialogEvent.hpp"
#include "widgets/DialogueBacking.hpp"
#include "widgets/VectorCopyButton.hpp"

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

    // For the root.
    void initialize(int width, int height); // What reset() goes back to.
    void registerDisplayContainer(Container& container) { _displayContainer = &container; } // Opens on top of it.
    void resize();                                                                          // The window has changed.
    void update(double offset) override;

    void reset(); // The first width and format, no buttons; the text stays until you set another one.
    double width() const override { return _panel.displayWidth(); } // Of the panel. Set it before you add buttons.
    void setWidth(double width) override;
    double height() const override { return _panel.displayHeight(); } // Follows from what it holds.
    void setHeight(double) override { layOut(); }
    bool autosize() const { return _autosize; } // Whether it is laid out after each change, or only for a new width.
    void setAutosize(bool autosize);

    const std::string& text() const { return _message.text(); }
    void setText(std::string_view text);
    void setMessageFormat(const TextFormat& format);
    void setPartialMessageFormat(const TextFormat& format, int first, int end); // For characters first to end - 1.

    static constexpr std::string_view LAYOUT_LEFT = "layoutLeft", LAYOUT_CENTER = "layoutCenter",
                                      LAYOUT_RIGHT = "layoutRight";
    void addButton(std::shared_ptr<IButton> button, std::string_view name, std::string_view layout);
    void removeButtons();

    /// `answer` is told the name of the button, `closed` that the dialog has gone, whoever closed it. Keep the question
    /// as long as you want to know: when it dies, its asker is told nothing more, and the dialog closes at once.
    struct Asker;
    using Question = std::shared_ptr<const Asker>;
    [[nodiscard]] Question display(
        std::function<void(std::string_view button)> answer = nullptr, std::function<void()> closed = nullptr);
    void remove(bool immediately = false);              // Or in ten frames.
    bool open() const { return _mode != Mode::Closed; } // From display() until it has closed.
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
    Asker* _asker = nullptr; // Of the last question, for as long as it lives.
    std::string _lastButtonClicked;
    int _updatesToAnswer = 0; // 0: nobody has clicked.
};

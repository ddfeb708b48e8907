#pragma once

#include "drawing/IRedrawable.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Container.hpp"

class BrackleLibraryProxy;
class Clip;

/// The white panel behind whatever asks or tells something. It grows out of its middle in ten steps and shrinks back:
///
///     panel.display();         // Update it until currentFrame() reaches totalFrames(), then show what stands on it.
///     panel.remove();          // Hide that first, and update the panel until currentFrame() is 1.
class DialogueBacking : public Container, public IRedrawable {
public:
    /// The panel starts closed.
    DialogueBacking(int width, int height);

    /// Makes the panel grow from its current size.
    void display() { _appears = true; }
    /// Makes the panel shrink from its current size.
    void remove() { _appears = false; }
    /// Opens the panel at once. Call display() too, or the next update begins to shrink it.
    void displayOpen();
    /// Closes the panel at once. The next update begins to grow it.
    void reset();
    void update(double offset);
    void resize(int width, int height);
    void redraw() override { resize(_displayWidth, _displayHeight); }

    int currentFrame() const { return static_cast<int>(_frame); }
    static constexpr int totalFrames() { return 10; }
    /// The size of the open panel.
    int displayWidth() const { return _displayWidth; }
    int displayHeight() const { return _displayHeight; }

protected:
    using Art = std::shared_ptr<Clip> (BrackleLibraryProxy::*)();
    /// `corner` is the getter of the upper left corner's art.
    DialogueBacking(int width, int height, Art corner, std::uint32_t borderRgb);

private:
    void showFrame();
    Picture drawPanel() const;

    Art _corner;
    std::uint32_t _borderRgb;
    /// Its picture is drawn when it first becomes visible.
    BitmapDisplay& _panel;
    int _displayWidth = 0, _displayHeight = 0;
    double _frame = 0;
    bool _appears = false;
};

/// A DialogueBacking with a golden border.
class DialogueBackingGold : public DialogueBacking {
public:
    DialogueBackingGold(int width, int height);
};

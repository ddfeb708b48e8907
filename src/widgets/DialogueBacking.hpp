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
    DialogueBacking(int width, int height); // Closed.

    void display() { _appears = true; } // Both also turn it round on its way.
    void remove() { _appears = false; }
    void displayOpen(); // At once. Without display() the next update begins to shrink it.
    void reset();       // Closed, and about to grow.
    void update(double offset);
    void resize(int width, int height);
    void redraw() override { resize(_displayWidth, _displayHeight); }

    int currentFrame() const { return static_cast<int>(_frame); }
    static constexpr int totalFrames() { return 10; }
    int displayWidth() const { return _displayWidth; } // When it is open.
    int displayHeight() const { return _displayHeight; }

protected:
    using Art = std::shared_ptr<Clip> (BrackleLibraryProxy::*)();
    DialogueBacking(int width, int height, Art corner, std::uint32_t borderRgb); // The upper left one.

private:
    void showFrame();
    Picture drawPanel() const;

    Art _corner;
    std::uint32_t _borderRgb;
    BitmapDisplay& _panel; // Has a picture from the first time that it is seen.
    int _displayWidth = 0, _displayHeight = 0;
    double _frame = 0;
    bool _appears = false;
};

/// The same in gold.
class DialogueBackingGold : public DialogueBacking {
public:
    DialogueBackingGold(int width, int height);
};

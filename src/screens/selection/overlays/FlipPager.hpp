#pragma once

enum class Flip { Previous, Next };

/// Counts the pages of a flip box and the frames of its turn. Pages wrap round at both ends.
class FlipPager {
public:
    explicit FlipPager(int frameCount) : _lastFrame(frameCount - 1) {}

    /// Ends a running flip. The index is clamped to the pages.
    void setPages(int count, int index);
    /// Goes to the neighbouring page at once, and starts the turn. It does nothing while a flip runs.
    void flip(Flip direction);
    /// Advances a running flip by so many frames. Returns true when it has ended in this call.
    bool update(double offset);

    /// While a flip runs, this is already the page that it leads to.
    int index() const { return _index; }
    bool isFlipping() const { return _isFlipping; }
    /// The frame of the box's art, counted from 0. The turn to the next page plays them backwards.
    int frame() const { return static_cast<int>(_position); }

private:
    const int _lastFrame;
    int _count = 1;
    int _index = 0;
    Flip _direction = Flip::Next;
    bool _isFlipping = false;
    double _position = 0;
};

#pragma once

#include "drawing/Frames.hpp"
#include "drawing/IRedrawable.hpp"
#include "drawing/animation/FrameRun.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Container.hpp"
#include "player/records/SnackData.hpp"
#include "screens/snacks/cards/SnackPages.hpp"
#include "screens/snacks/cards/SnackPictures.hpp"
#include "screens/snacks/cards/SnackStats.hpp"

#include <array>
#include <optional>
#include <string_view>

/// Shows one snack: its name, picture, gains, school and quantity, with a starburst behind a very good one.
class SnackCard : public Container, public IRedrawable {
public:
    static constexpr double WIDTH = 130;
    /// From one card of a row to the next. The frame's art fills the gap with a link.
    static constexpr double PITCH = 138;

    /// What a card knows of its row.
    struct Slot {
        /// The pictures must outlive the card.
        SnackPictures& pictures;
        /// The last card has no link to its right.
        bool isLast = false;
    };

    void setNewSnackData(const SnackData& snack, int index);
    const SnackData& snack() const { return _snack; }
    int snackIndex() const { return _snackIndex; }

    /// Hides the snack and flips so many times.
    void move(PageDirection direction, int cycles);
    bool isMoving() const { return _cyclesLeft > 0; }
    void update(double offset);
    /// The stat whose entry is under the pointer, or an empty text.
    std::string_view hoveredStat() const;

    void redraw() override;

protected:
    explicit SnackCard(Slot slot);

    virtual bool isLit() const { return false; }
    virtual bool isFaceDown() const { return false; }
    /// Brings the picture up to date after an update or a new snack. An override calls this too.
    virtual void showState();
    bool isUnderPointer() const { return _pointer.has_value(); }

private:
    void flip(double offset);
    void rewindFlip();
    void showFrame();
    void showTitle();
    void showPictures();
    void showQuantity();

    Slot _slot;
    SnackData _snack;
    int _snackIndex = 0;
    /// Where the pointer is on the stage, while it is over the card.
    std::optional<Point> _pointer;
    Listenings _listenings;

    Frames _frames;
    FrameRun _flip;
    PageDirection _direction = PageDirection::Next;
    int _cyclesLeft = 0;

    BitmapDisplay& _starburst;
    BitmapDisplay& _frame = add<BitmapDisplay>();
    Container& _face = add<Container>();
    std::array<TextField*, 2> _titleRows {};
    BitmapDisplay& _picture = _face.add<BitmapDisplay>();
    SnackStatBlock& _stats = _face.add<SnackStatBlock>();
    BitmapDisplay& _school = _face.add<BitmapDisplay>();
    TextField* _quantity = nullptr;
};

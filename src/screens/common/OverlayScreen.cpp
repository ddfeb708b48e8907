/*
 * Surrounds a screen's view with a veil, a panel and a close button. showView() builds this frame,
 * the way in and the way out step the panel through its animation, and clear() drops the frame.
 * The transition steps use the frame without a check, so a view must have been shown before they
 * run.
 */
#include "screens/common/OverlayScreen.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr double CLOSE_BUTTON_INSET = 3;
constexpr double CLOSE_BUTTON_MARGIN = 8;

DialogueBacking& addPanel(Container& parent, const OverlayTraits& traits) {
    if (traits.isGold) return parent.add<DialogueBackingGold>(traits.width, traits.height);
    return parent.add<DialogueBacking>(traits.width, traits.height);
}

} // namespace

struct OverlayScreen::Frame : Container {
    explicit Frame(const OverlayTraits& traits) : panel(addPanel(*this, traits)) {}

    // Members are initialised in the order of their declaration, so the veil is added first, then
    // the panel, then the content. Moving a declaration changes what lies in front.
    Veil& veil = add<Veil>();
    DialogueBacking& panel;
    /// Holds the view, the loading display and the close button. It is visible while the panel is fully open.
    Container& content = add<Container>();
    LoadingDisplay& loading = content.add<LoadingDisplay>();
    IButton* closeButton = nullptr;
};

OverlayScreen::OverlayScreen(std::string_view name, OverlayTraits traits)
    : FadingScreen(name, {.isOverlay = true, .accountParts = traits.accountParts, .accountUse = traits.accountUse}),
      _traits(traits) {}

void OverlayScreen::display(std::string_view init, bool) {
    FadingScreen::display(init, false);
}

void OverlayScreen::showView(std::shared_ptr<ScreenView> view) {
    FadingScreen::showView(view);
    const Rect area = panelArea();
    _frame = std::make_shared<Frame>(_traits);
    _frame->panel.setPosition(area.x, area.y);
    _frame->content.setVisible(false);
    // Index 0 puts the view beneath the loading display and the close button.
    _frame->content.addChildAt(view, 0);
    _frame->loading.setVisible(false);
    addChild(_frame);

    BrackleLibraryProxy& library = artLibrary();
    // The button joins the view's own group, so it is enabled and disabled together with the other
    // buttons, and ScreenView::stop() disables it too.
    IButton& close = view->buttons.add(
        _frame->content, "close", _traits.isGold ? library.buttonCancelGold() : library.buttonCancel(),
        [this] { closeTapped(); }, SILENT_BUTTON);
    close.setPosition(area.right() - close.width() - CLOSE_BUTTON_INSET, area.y + CLOSE_BUTTON_INSET);
    close.expandHitArea(CLOSE_BUTTON_MARGIN, CLOSE_BUTTON_MARGIN);
    // The button is made even when the traits do not want it, so that setCloseButtonVisible() can
    // still show it later.
    close.setVisible(_traits.hasCloseButton);
    _frame->closeButton = &close;
}

void OverlayScreen::update(double offset) {
    if (isLoading()) _frame->loading.update();
    FadingScreen::update(offset);
}

void OverlayScreen::clear() {
    FadingScreen::clear();
    _frame = nullptr;
}

void OverlayScreen::leaveForErrorScreen() {
    // The init text carries this overlay's own name if the error screen may open it anew.
    leaveFor(ERROR_STATE, _traits.reopensAfterError ? _stateName : "");
}

Rect OverlayScreen::panelArea() const {
    const double left = halved(PLAY_WIDTH - _traits.width);
    const double top = halved(PLAY_HEIGHT - _traits.height);
    return {left, top, 1. * _traits.width, 1. * _traits.height};
}

void OverlayScreen::showLoading(std::string_view caption) {
    viewAs().setVisible(false);
    _frame->loading.setText(caption);
    _frame->loading.setVisible(true);
    // Centring follows setText(), because the size of the display can change with the caption.
    center(_frame->loading);
}

void OverlayScreen::hideLoading() {
    viewAs().setVisible(true);
    _frame->loading.setVisible(false);
}

bool OverlayScreen::isLoading() const {
    return _frame && _frame->loading.visible();
}

void OverlayScreen::setCloseButtonVisible(bool visible) {
    if (_frame) _frame->closeButton->setVisible(visible);
}

void OverlayScreen::beginWayIn() {
    _frame->panel.display();
}

bool OverlayScreen::stepWayIn(double offset) {
    _frame->panel.update(offset);
    // The content appears in the same frame in which the panel reaches its last one, and that also
    // ends the way in.
    const bool isOpen = _frame->panel.currentFrame() == DialogueBacking::totalFrames();
    _frame->content.setVisible(isOpen);
    return isOpen;
}

void OverlayScreen::beginWayOut() {
    // The content lies beside the panel in the frame, not inside it, so it would not shrink along
    // and has to be hidden first.
    _frame->content.setVisible(false);
    _frame->panel.remove();
}

bool OverlayScreen::stepWayOut(double offset) {
    _frame->panel.update(offset);
    return _frame->panel.currentFrame() <= 1;
}

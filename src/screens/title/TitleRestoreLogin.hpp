#pragma once

#include "screens/title/TitleVariant.hpp"

/// Logs the last player in again by the stored token, over a dimmed title. A failure shows no message.
class TitleRestoreLogin : public TitleVariant {
public:
    explicit TitleRestoreLogin(Title& title);

private:
    struct View;

    void build(std::string_view init) override;
    void opened() override;
    void step(double offset) override;

    void welcomeBack();
};

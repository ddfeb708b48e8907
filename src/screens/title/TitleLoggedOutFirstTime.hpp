#pragma once

#include "screens/title/TitleVariant.hpp"

/// The title on a device where nobody has logged in yet: a large play button, and a login button that explains itself.
class TitleLoggedOutFirstTime : public TitleVariant {
public:
    explicit TitleLoggedOutFirstTime(Title& title);

private:
    void build(std::string_view init) override;
};

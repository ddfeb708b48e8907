#pragma once

#include "screens/title/TitleVariant.hpp"

/// The title after a logout or a failed login: a login and a play button between two empty boxes.
class TitleLoggedOut : public TitleVariant {
public:
    explicit TitleLoggedOut(Title& title);

private:
    void build(std::string_view init) override;
};

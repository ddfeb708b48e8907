#pragma once

#include "screens/title/TitleVariant.hpp"

/// The title while the service cannot be reached. The player may play offline or check the connection again.
class TitleNoConnection : public TitleVariant {
public:
    explicit TitleNoConnection(Title& title);

private:
    struct View;

    void build(std::string_view init) override;
    void step(double offset) override;

    void lookForConnection();
    void goOnline();
};

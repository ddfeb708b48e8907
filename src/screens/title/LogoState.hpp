#pragma once

#include "screens/common/FadingScreen.hpp"

/// The first splash: the maker's logo on white, for two seconds. It is shown once and then unregisters itself.
class LogoState : public FadingScreen {
public:
    LogoState();

private:
    struct View;

    void build(std::string_view init) override;
    void opened() override;
    void handOver(const std::string& name, const std::string& init, bool quick) override;
};

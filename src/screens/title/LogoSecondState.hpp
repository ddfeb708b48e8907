#pragma once

#include "screens/common/FadingScreen.hpp"

/// The second splash: the companion game's logo on black, while the stored data are read and the service is asked.
///
/// It stays for two seconds, or as long as that work takes. Then it hands over to the title, or to a reward screen that
/// the last run has left unfinished. It is shown once and then unregisters itself.
class LogoSecondState : public FadingScreen {
public:
    LogoSecondState();

private:
    struct View;

    void build(std::string_view init) override;
    void opened() override;
    void step(double offset) override;
    void handOver(const std::string& name, const std::string& init, bool quick) override;

    void holdEnded();
    void callsCompleted();
};

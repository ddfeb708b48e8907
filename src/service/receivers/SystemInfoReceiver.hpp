#pragma once

#include "service/receivers/BrackleReceiver.hpp"

#include <string>
#include <vector>

/// Applies what the service says about itself to the settings: features, version, links, buttons and announcements.
/// A refusing status code switches training, prizes and both shops off.
///
/// When the answer names content packages, "complete" waits until they have loaded. The snack art is not awaited.
/// It must be held by a shared pointer.
class SystemInfoReceiver : public BrackleReceiver {
public:
    SystemInfoReceiver();

private:
    void noteStatusRefused() override;
    void apply(const XmlNode& answer) override;
    void sendComplete(const std::string& answer) override;

    /// The packages that the answer being handled names.
    std::vector<std::string> _assetPaths;
};

/*
 * Runs the build's install command into a temporary folder and renames the result, so a path fixed
 * at installation would no longer lead anywhere.
 */
#pragma once

#include "base/TemporaryFolder.hpp"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>

/// What `cmake --install` makes of this build, moved to another place afterwards.
class InstalledFolder {
public:
    InstalledFolder() {
        const std::filesystem::path prefix = _parent.path() / "prefix";
        const std::string command = INSTALL_COMMAND " --prefix '" + prefix.string() + "' >/dev/null";
        if (std::system(command.c_str()) != 0) throw std::runtime_error(command + " failed");
        std::filesystem::rename(prefix, path());
    }

    // The space in the name also puts such paths to the test.
    std::filesystem::path path() const { return _parent.path() / "moved here"; }

private:
    TemporaryFolder _parent;
};

#include "base/Files.hpp"
#include "base/Strings.hpp"
#include "platform/device/DeviceParts.hpp"

#include <SDL.h>

#include <algorithm>
#include <cstdlib>
#include <utility>

namespace {

/// Whether this is an absolute http or https address that a browser cannot mistake for anything else.
bool isWebAddress(std::string_view address) {
    constexpr std::string_view SIGNS = "-._~:/?#[]@!$&'()*+,;=%";
    const auto isAscii = [](char c, char first, char last) { return c >= first && c <= last; };
    const auto begins = [&](std::string_view scheme) {
        return address.size() > scheme.size() && SDL_strncasecmp(address.data(), scheme.data(), scheme.size()) == 0
            && std::string_view("/?#:@").find(address[scheme.size()]) == std::string_view::npos;
    };
    return (begins("http://") || begins("https://")) && std::ranges::all_of(address, [&](char c) {
               return isAscii(c, 'a', 'z') || isAscii(c, 'A', 'Z') || isAscii(c, '0', '9')
                   || SIGNS.find(c) != SIGNS.npos;
           });
}

} // namespace

std::filesystem::path Device::Parts::playersFolder() {
    // An empty variable counts as unset, but SDL would take it for the root folder.
    if (const char* const data = std::getenv("XDG_DATA_HOME"); data && !*data) unsetenv("XDG_DATA_HOME");
    const std::unique_ptr<char, decltype(&SDL_free)> path(SDL_GetPrefPath(nullptr, "munchwall"), SDL_free);
    // No file can be opened inside /dev/null, so the game then runs without storing anything.
    return path ? path.get() : "/dev/null";
}

bool Device::hasTouchScreen() const {
    return _parts->options.touchScreen || (_parts->window && _parts->window->hasTouchScreen());
}

std::string Device::systemName() const {
    return SDL_GetPlatform();
}

std::string Device::maker() const {
    return trim(Files::read("/sys/class/dmi/id/sys_vendor").value_or(""));
}

std::string Device::uniqueId() const {
    // No system that we build for has an id for a single program.
    return "";
}

void Device::setKeepAwake(bool awake) {
    if (_parts->window) _parts->window->setKeepAwake(awake);
}

void Device::setIcon(const Bitmap& icon) {
    if (_parts->window) _parts->window->setIcon(icon);
}

void Device::openLink(std::string_view address, std::function<void(bool isOpen)> outcome) {
    const std::string text(address);
    if (!isWebAddress(address)) {
        outcome(false);
    } else if (_parts->options.openLink) {
        outcome(_parts->options.openLink(text));
    } else {
        _parts->browser.open(text, std::move(outcome));
    }
}

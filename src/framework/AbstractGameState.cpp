#include "framework/AbstractGameState.hpp"

#include <stdexcept>

namespace {

[[noreturn]] void failNotOverridden(const std::string& operation) {
    throw std::logic_error("AbstractGameState." + operation + " must be overridden");
}

} // namespace

void AbstractGameState::display(std::string_view, bool) {
    failNotOverridden("display()");
}

void AbstractGameState::update(double) {
    failNotOverridden("update()");
}

void AbstractGameState::pause(bool, std::string_view) {
    failNotOverridden("pause()");
}

void AbstractGameState::remove(bool) {
    failNotOverridden("remove()");
}

void AbstractGameState::clear() {
    failNotOverridden("clear()");
}

void AbstractGameState::reset() {
    failNotOverridden("reset()");
}

void AbstractGameState::resize(int, int) {
    failNotOverridden("resize()");
}

XmlNode AbstractGameState::restoreXML() const {
    failNotOverridden("restoreXML property get");
}

void AbstractGameState::restore(const XmlNode&) {
    failNotOverridden("restore()");
}

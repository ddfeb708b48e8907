#include "framework/AbstractGameState.hpp"

#include <stdexcept>

namespace {

[[noreturn]] void fail(const std::string& operation) {
    throw std::logic_error("AbstractGameState." + operation + " must be overridden");
}

} // namespace

void AbstractGameState::display(std::string_view, bool) {
    fail("display()");
}

void AbstractGameState::update(double) {
    fail("update()");
}

void AbstractGameState::pause(bool, std::string_view) {
    fail("pause()");
}

void AbstractGameState::remove(bool) {
    fail("remove()");
}

void AbstractGameState::clear() {
    fail("clear()");
}

void AbstractGameState::reset() {
    fail("reset()");
}

void AbstractGameState::resize(int, int) {
    fail("resize()");
}

XmlNode AbstractGameState::restoreXML() const {
    fail("restoreXML property get");
}

void AbstractGameState::restore(const XmlNode&) {
    fail("restore()");
}

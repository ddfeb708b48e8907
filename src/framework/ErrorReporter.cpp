#include "framework/ErrorReporter.hpp"

#include <iostream>
#include <stdexcept>

ErrorReporter& ErrorReporter::getInstance() {
    static ErrorReporter instance;
    return instance;
}

void ErrorReporter::reportError(const std::string& message) {
    throw std::logic_error(message);
}

void ErrorReporter::reportWarning(std::string_view message) {
    std::cerr << "warning: " << message << '\n';
}

/*
 * Keeps the program's one reporter, which throws errors and prints warnings.
 */
#include "base/ErrorReporter.hpp"

#include <iostream>
#include <stdexcept>

ErrorReporter& ErrorReporter::getInstance() {
    // Never destroyed, so it can still be used while other statics are torn down.
    static auto& instance = *new ErrorReporter;
    return instance;
}

void ErrorReporter::reportError(const std::string& message) {
    throw std::logic_error(message);
}

void ErrorReporter::reportWarning(std::string_view message) {
    if (_printsWarnings) std::cerr << "warning: " << message << '\n';
}

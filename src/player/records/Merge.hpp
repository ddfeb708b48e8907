#pragma once

#include <string>
#include <vector>

/// Takes over a number from an answer, unless the service did not send it.
inline void mergeSent(int& held, int sent) {
    if (sent > -1) held = sent;
}

/// Takes over a text from an answer, unless it is empty.
inline void mergeSent(std::string& held, const std::string& sent) {
    if (!sent.empty()) held = sent;
}

/// Takes over a list from an answer, unless it is empty.
inline void mergeSent(std::vector<std::string>& held, const std::vector<std::string>& sent) {
    if (!sent.empty()) held = sent;
}

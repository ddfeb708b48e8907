/*
 * Small text parsers that the other readers share. takeNumber() reads one number at the front, and
 * numbersIn() and numberIn() call it while skipping what is not a number. propertiesIn() is built
 * on wordsIn(), which in turn uses trimmed(). Words and properties are views into the given text
 * and copy nothing, so that text must outlive them.
 */
#include "assets/svg/ArtText.hpp"

#include <algorithm>
#include <charconv>

bool takeNumber(std::string_view& text, double& number) {
    constexpr double MAX_MAGNITUDE = 1e6; // No drawing needs more, and painters trip over very large numbers.
    std::string_view digits = text;
    // std::from_chars does not accept a plus sign.
    if (digits.starts_with('+')) digits.remove_prefix(1);
    const std::size_t first = digits.starts_with('-') ? 1 : 0;
    // std::from_chars would also take "inf" and "nan", so a digit or a point must come first.
    if (first >= digits.size() || (digits[first] != '.' && (digits[first] < '0' || digits[first] > '9'))) return false;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    if (error != std::errc()) return false;
    number = std::clamp(number, -MAX_MAGNITUDE, MAX_MAGNITUDE);
    // Measured from the start of the text, so that a skipped plus sign is removed too.
    text.remove_prefix(static_cast<std::size_t>(end - text.data()));
    return true;
}

// Each round removes a number or one character, so the loop ends. "1,2-3px" gives 1, 2 and -3.
std::vector<double> numbersIn(std::string_view text) {
    std::vector<double> numbers;
    while (!text.empty()) {
        if (double number; takeNumber(text, number))
            numbers.push_back(number);
        else
            text.remove_prefix(1);
    }
    return numbers;
}

double numberIn(std::string_view text, double otherwise) {
    for (double number; !text.empty(); text.remove_prefix(1))
        if (takeNumber(text, number)) return number;
    return otherwise;
}

std::string_view trimmed(std::string_view text) {
    constexpr std::string_view BLANKS = " \t\r\n";
    const std::size_t start = text.find_first_not_of(BLANKS);
    if (start == std::string_view::npos) return {};
    return text.substr(start, text.find_last_not_of(BLANKS) - start + 1);
}

std::vector<std::string_view> wordsIn(std::string_view text, char separator) {
    std::vector<std::string_view> words;
    while (!text.empty()) {
        const std::size_t end = std::min(text.find(separator), text.size());
        if (const std::string_view word = trimmed(text.substr(0, end)); !word.empty()) words.push_back(word);
        // The last word has no separator behind it, hence the minimum.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return words;
}

std::vector<Property> propertiesIn(std::string_view text) {
    std::vector<Property> properties;
    for (const std::string_view one : wordsIn(text, ';')) {
        // Only the first colon splits, so a value may contain others. A piece without a colon is
        // dropped.
        const std::size_t colon = one.find(':');
        if (colon != std::string_view::npos)
            properties.emplace_back(trimmed(one.substr(0, colon)), trimmed(one.substr(colon + 1)));
    }
    return properties;
}

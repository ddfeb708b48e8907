/*
 * Splits a number into its decimal digits by way of its printed text.
 */
#include "base/NumberHarvester.hpp"

#include <string>

std::vector<int> NumberHarvester::getNumbers(int number) {
    std::vector<int> digits;
    if (number < 0) return digits;
    for (const char digit : std::to_string(number)) digits.push_back(digit - '0');
    return digits;
}

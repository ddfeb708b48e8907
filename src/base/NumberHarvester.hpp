#pragma once

#include <vector>

namespace NumberHarvester {

/// The decimal digits, the highest first: 907 gives 9, 0, 7. A negative number has none.
std::vector<int> getNumbers(int number);

} // namespace NumberHarvester

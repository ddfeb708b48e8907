#pragma once

#include "base/Random.hpp"

#include <string>
#include <vector>

/// One of the samples with some of its bytes changed, lost, doubled or taken from another sample.
std::string mutate(const std::vector<std::string>& samples, Random& random);

/// Makes the checksums of a PNG right again, or its reader would look no further.
void mendPngChecksums(std::string& file);

#include "battlefield/Common.hpp"

#include "base/Random.hpp"

double Field::scatter() {
    static Random random(1);
    return random.next();
}

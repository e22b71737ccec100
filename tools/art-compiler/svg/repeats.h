#pragma once
#include "art-compiler/svg/source.h"

namespace art {

// One copy of a repeated element.
struct Copy {
    Matrix step;      // Its offset from the original, in the parent's space.
    Matrix variation; // A random transform in the element's own space.
    int number = 0;   // It counts from 1, and is 0 if the element is not repeated.
};

// Returns the copies that "data-repeat" and "data-vary" ask for, in drawing order. The same source always gives the
// same variations.
[[nodiscard]] std::vector<Copy> readCopies(const Element& element);

} // namespace art

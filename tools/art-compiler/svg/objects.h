#pragma once
#include "art-compiler/svg/Style.h"
#include "platform/paint/Filter.h"

namespace platform::svg {

// An element together with all <use> that lead to it: one thing to draw.
struct Object {
    struct Cut {
        Element clipPath;
        Matrix matrix; // of its space
    };
    Element element; // never a <use>
    std::string name;
    bool isNamed = false, isLeftOut = false, isHidden = false;
    Matrix matrix; // outer matrix included
    Style style;
    double opacity = 1;
    Filters filters;
    Blend blend = Blend::Normal;
    std::vector<Cut> cuts;
    std::vector<Element> chain; // from the outermost <use> to the element

    std::string_view text(const char* attribute) const; // of the first in the chain that has it
};

Object readObject(SvgSources&, Element, const Matrix& outer, const Style& outside);

} // namespace platform::svg

#pragma once
#include "art-compiler/svg/Style.h"
#include "platform/paint/Filter.h"

namespace art {

// An element to draw, with the chain of <use> elements that leads to it resolved.
struct Object {
    struct ClipPath {
        Element clipPath;
        Matrix matrix; // The user space of the clip path.
    };
    Element element; // This is never a <use>.
    std::string name;
    bool isNamed = false, isOmitted = false, isHidden = false;
    Matrix matrix; // The transform includes that of the parent.
    Style style;
    bool isMerged = false; // Whether the shapes of this group form one body.
    double opacity = 1;
    Filters filters;
    Blend blend = Blend::Normal;
    std::vector<ClipPath> clipPaths;
    std::vector<Element> chain; // The chain runs from the outermost <use> to the element.

    // Returns the attribute of the first element in the chain that has it.
    std::string_view text(const char* attribute) const;
};

Object readObject(SvgSources&, Element, const Matrix& outer, const Style& outside);

} // namespace art

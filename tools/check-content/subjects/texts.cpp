// The language files and the text styles.

#include "check-content/checks.h"

namespace check {
namespace {

// The content build merges these files and checks their keys.
const Format languages{"data/languages/**/language.xml", anything()};

// Only these four words pass; this is the horizontal alignment, whereas "verticalalign" in the
// rules below is a mere flag.
void alignment(const Place& place, const std::string& value) {
    among(place, value, {"left", "center", "right", "justify"});
}

// The families and the styles may have any element name but need an id, because the cards' texts
// find a style by the ids of both. Inside "shadow" the colour has its own rule, and the star takes
// the other children as numbers.
const Format styles{"style/styles.xml",
                    {{"*",
                      nothing,
                      {must("@id"),
                       {"*",
                        nothing,
                        {must("@id"),
                         {"fontfamily"},
                         {"size", number},
                         {"color", colour},
                         {"bold", flag},
                         {"italic", flag},
                         {"underline", flag},
                         {"verticalalign", flag},
                         {"align", alignment},
                         {"leading", number},
                         {"marginleft", number},
                         {"marginright", number},
                         {"indent", number},
                         {"letterspacing", number},
                         {"shadow", nothing, {{"color", colour}, {"*", number}}},
                         {"effect", nothing, {{"**"}}}}}}}}};

} // namespace
} // namespace check

// The sentences of the toy factory's sorting machine.

#include "check-content/checks.h"

namespace check {
namespace {

void toyRecording(const Place& place, const std::string& url) {
    for (const std::string language : {"en", "br"}) file(place, "sound/speech/" + language + "/" + url);
}

const Format toySentences{"data/scenes/family/toyFactoryEntrance/toy_characters.xml",
                          {{"*", nothing, {{"*", nothing, {must("@url", toyRecording), {"@true", flag}}}}}}};

} // namespace
} // namespace check

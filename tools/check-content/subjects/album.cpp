// The pages of the family island's animal album.

#include "check-content/checks.h"

namespace check {
namespace {

void albumItem(const Place& place, const std::string& id) { file(place, "data/items/family/" + id + ".xml"); }

// One name stands for two recordings: "dog" needs both "sound/speech/en/dog.mp3" and
// "sound/speech/br/dog.mp3".
void albumSound(const Place& place, const std::string& name) {
    for (const char* language : {"en/", "br/"}) file(place, std::string("sound/speech/") + language + name + ".mp3");
}

// The attributes belong two levels below the root. "@img" is allowed there, but its value is not
// checked.
const Format album{"data/scenes/family/shared/popups/animal_album.xml",
                   {{"*", nothing, {{"*", nothing, {{"@img"}, {"@item", albumItem}, {"@audio", albumSound}}}}}}};

} // namespace
} // namespace check

// The picture dictionaries. Each is named after the island whose folder holds its pictures.

#include "check-content/checks.h"

#include <fmt/format.h>

namespace check {
namespace {

// Checks that the files exist which a dictionary names, with paths built from the dictionary's own
// path as well as its attributes. In data/dictionary/en/family.xml, the picture "cat.png" of a
// topic with the location "pets" must be assets/dictionary/family/pets/cat.png, and the sound
// "cat.mp3" must be sound/speech/en/dictionary/cat.mp3.
void dictionaryPicture(const Place& place, const std::string& name) {
    // Serves topics and items alike: an element without a location is taken for an item, whose
    // parent is the topic.
    const pugi::xml_node topic = place.element.attribute("location") ? place.element : place.element.parent();
    file(place, fmt::format("assets/dictionary/{}/{}/{}", std::filesystem::path(place.file.path).stem().string(),
                            topic.attribute("location").value(), name));
}

void dictionarySound(const Place& place, const std::string& name) {
    const std::string language = std::filesystem::path(place.file.path).parent_path().filename();
    file(place, fmt::format("sound/speech/{}/dictionary/{}", language, name));
}

const Format dictionaries{
    "data/dictionary/*/*.xml",
    {must("topic", nothing,
          {must("@name"), must("@location"), must("@imagefile", dictionaryPicture),
           must("item", nothing,
                {must("@name"), must("@soundfile", dictionarySound), must("@imagefile", dictionaryPicture)})})}};

} // namespace
} // namespace check

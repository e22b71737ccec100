// The sounds of a scene.

#include "check-content/checks.h"

namespace check {
namespace {

void soundType(const Place& place, const std::string& type) { among(place, type, {"music", "ambient", "effects"}); }

void sound(const Place& place, const std::string& name) {
    // The type stands on the group around the sound, not on the sound itself.
    const std::string type = place.element.parent().attribute("type").value();
    // The type serves as a folder: "theme.mp3" in a "music" group is sound/music/theme.mp3. In a
    // group without a type, or with absoluteUrl="true", it is sound/theme.mp3.
    const bool whole = type.empty() || place.element.attribute("absoluteUrl").value() == std::string("true");
    // The name "none" stands for no sound and has no file.
    if (name != "none") file(place, "sound/" + (whole ? "" : type + "/") + name);
}

const Format sounds{"data/scenes/*/*/sounds.xml",
                    {{"*",
                      nothing,
                      {{"@type", soundType},
                       {"@action"},
                       {"*",
                        each<sound>,
                        {{"@id"},
                         {"@event"},
                         {"@triggeredByEvent"},
                         {"@loop", flag},
                         {"@fade", flag},
                         {"@exclusiveType", flag},
                         {"@exclusive", flag},
                         {"@allowOverlap", flag},
                         {"@baseVolume", number},
                         {"@modifiers"},
                         {"@absoluteUrl", flag}}}}}}};

} // namespace
} // namespace check

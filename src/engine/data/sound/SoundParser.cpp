#include "engine/data/sound/SoundParser.h"

#include "engine/data/sound/SoundNames.h"
#include "platform/data/numbers.h"

#include <cmath>

namespace engine {

namespace {

std::string attribute(const Xml& element, std::string_view name, const std::string& otherwise = "") {
    const std::string value = element.attribute(name);
    return trimmed(value).empty() ? otherwise : value;
}

bool flag(const Xml& element, std::string_view name, bool otherwise = false) {
    const std::string value = attribute(element, name);
    return value.empty() ? otherwise : value == "true";
}

double number(const Xml& element, std::string_view name, double otherwise) {
    const double value = toNumber(attribute(element, name, "none"));
    return std::isfinite(value) ? value : otherwise;
}

std::string folderOf(const std::string& type) {
    using namespace SoundType;
    return type == EFFECTS || type == AMBIENT || type == MUSIC ? type + "/" : "";
}

// "a, b" without its white space.
Texts list(const std::string& text, const std::string& prefix = "") {
    Texts names;
    std::string name;
    for (const char c : text + ',') {
        if (c != ',') {
            if (whiteSpace.find(c) == whiteSpace.npos) name += c;
        } else if (!name.empty()) names.push_back(prefix + std::exchange(name, ""));
    }
    return names;
}

} // namespace

SoundTable SoundParser::parse(const Xml& document) {
    SoundTable table;
    for (const Xml& group : document.children()) {
        const std::string type = attribute(group, "type");
        parseSound(group, table, type, attribute(group, "action", type));
    }
    return table;
}

void SoundParser::parseSound(const Xml& group, SoundTable& table, const std::string& type, const std::string& action) {
    for (const Xml& entry : group.children()) {
        auto sound = parseAsset(entry, type, action);
        auto& events = table[sound->id];
        if (!events) events = make<EventSounds>();
        (*events)[sound->event][action] = sound;
    }
}

Ref<SoundData> SoundParser::parseAsset(const Xml& entry, const std::string& type, const std::string& action) {
    auto sound = make<SoundData>();
    sound->type = type;
    sound->action = action;
    sound->id = attribute(entry, "id", SCENE_SOUND);
    sound->triggeredByEvent = attribute(entry, "triggeredByEvent");
    sound->event = attribute(entry, "event", sound->triggeredByEvent.empty() ? "default" : sound->triggeredByEvent);
    sound->loop = flag(entry, "loop");
    sound->fade = flag(entry, "fade");
    sound->exclusiveType = flag(entry, "exclusiveType");
    sound->exclusive = flag(entry, "exclusive");
    sound->allowOverlap = flag(entry, "allowOverlap", true);
    sound->absoluteUrl = flag(entry, "absoluteUrl");
    sound->baseVolume = number(entry, "baseVolume", 1);
    sound->modifiers = list(entry.attribute("modifiers"));

    const std::string text = entry.text(), folder = sound->absoluteUrl ? "" : folderOf(type);
    if (text.find(',') != text.npos) sound->asset = list(text, folder);
    else if (!text.empty() && text != "none") sound->asset = folder + text;
    return sound;
}

} // namespace engine

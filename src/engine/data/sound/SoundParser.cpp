/*
 * Turns a scene's sound XML into a table looked up by entity id, then event, then action. The type
 * and action come from the group and apply to each of its entries, while the rest is read from the
 * entry itself. An entry without an id belongs to the scene.
 */
#include "engine/data/sound/SoundParser.h"

#include "engine/data/sound/SoundNames.h"
#include "engine/util/DataUtils.h"

namespace engine {

using namespace DataUtils;

namespace {

// An unknown type gets no folder, so its names are used as written.
std::string folderOf(const std::string& type) {
    using namespace SoundType;
    return type == EFFECTS || type == AMBIENT || type == MUSIC ? type + "/" : "";
}

// Splits a comma-separated list and drops its white space.
Texts list(const std::string& text, const std::string& prefix = "") {
    Texts names;
    for (const std::string& name : getArray(text))
        if (!name.empty()) names.push_back(prefix + name);
    return names;
}

} // namespace

SoundTable SoundParser::parse(const Xml& document) {
    SoundTable table;
    for (const Xml& group : document.children()) {
        const std::string type = getString(group.find("type"));
        // A group without an action is filed under its type: type="music" alone gives the action
        // "music".
        parseSound(group, table, type, useString(group.find("action"), type));
    }
    return table;
}

void SoundParser::parseSound(const Xml& group, SoundTable& table, const std::string& type, const std::string& action) {
    for (const Xml& entry : group.children()) {
        auto sound = parseAsset(entry, type, action);
        auto& events = table[sound->id];
        // The entity's events are made on its first sound. A later entry with the same id, event
        // and action replaces the earlier one.
        if (!events) events = make<EventSounds>();
        (*events)[sound->event][action] = sound;
    }
}

Ref<SoundData> SoundParser::parseAsset(const Xml& entry, const std::string& type, const std::string& action) {
    auto sound = make<SoundData>();
    sound->type = type;
    sound->action = action;
    sound->id = useString(entry.find("id"), SCENE_SOUND);
    sound->triggeredByEvent = getString(entry.find("triggeredByEvent"));
    // Falls back from `event` to `triggeredByEvent` and then to "default".
    sound->event = useString(entry.find("event"), useString(sound->triggeredByEvent, "default"));
    sound->loop = getBoolean(entry.find("loop"));
    sound->fade = getBoolean(entry.find("fade"));
    sound->exclusiveType = getBoolean(entry.find("exclusiveType"));
    sound->exclusive = getBoolean(entry.find("exclusive"));
    sound->allowOverlap = useBoolean(entry.find("allowOverlap"), true);
    sound->absoluteUrl = getBoolean(entry.find("absoluteUrl"));
    sound->baseVolume = useNumber(entry.find("baseVolume"), 1);
    sound->modifiers = list(entry.attribute("modifiers"));

    // In an "effects" group, "gate_1.mp3, gate_2.mp3" becomes "effects/gate_1.mp3" and
    // "effects/gate_2.mp3". Empty text or "none" leaves the list empty.
    const std::string text = entry.text(), folder = sound->absoluteUrl ? "" : folderOf(type);
    if (text.find(',') != text.npos) sound->asset = list(text, folder);
    else if (!text.empty() && text != "none") sound->asset = folder + text;
    return sound;
}

} // namespace engine

/*
 * Holds the texts as a tree of nested maps, in which each name of a dotted key leads one level
 * down. find walks the tree without changing it, place creates what is missing on the way, and the
 * other text methods build on these two. Language files are flattened into dotted keys and then
 * added or removed one by one. Once a file manager exists, the player's preferred language is
 * followed, and a change of it replaces the "shared" branch.
 */
#include "game/managers/LanguageManager.h"

#include "engine/ShellApi.h"
#include "engine/managers/FileManager.h"
#include "engine/util/DataUtils.h"
#include "game/managers/ProfileManager.h"
#include "platform/base/trace.h"

namespace game {

namespace {
// Splits "a.b.c" into "a" and "b.c".
std::pair<std::string_view, std::string_view> split(std::string_view key) {
    // Without a delimiter the whole key is the first part. For "music", point is 5 and the second
    // min also gives 5, so the rest is empty; substr(6) would throw.
    const size_t point = std::min(key.find(LanguageManager::DELIMITER), key.size());
    return {key.substr(0, point), key.substr(std::min(point + 1, key.size()))};
}
// A branch does not count as empty, which lets remove take out whole branches.
bool isEmpty(const Value& text) { return text.none() || (text.kind() == Value::Kind::Text && text.text().empty()); }

template <class F> void forEachText(const Xml& language, const std::string& prefix, const F& deed) {
    for (const Xml& child : language.children()) {
        const std::string key = prefix + std::string(child.name());
        // Only elements without children become texts. The root's own name is not part of the key,
        // since the walk begins with its children.
        if (child.children().empty()) deed(key, child.text());
        else forEachText(child, key + '.', deed);
    }
}
std::string asPrefix(const std::string& key) { return key.empty() ? "" : key + '.'; }

void traceTexts(const ValueMap& branch, const std::string& prefix) {
    for (const auto& [key, value] : branch)
        if (value.kind() == Value::Kind::Map) traceTexts(value.map(), prefix + key + '.');
        else trace("{}{} = {}", prefix, key, value.text());
}
} // namespace

// --- texts

const Value& LanguageManager::find(std::string_view key) const {
    // The pointer to const selects the lookup that adds nothing for a missing name. An empty key
    // returns the whole tree.
    const Value* value = &texts_;
    while (!key.empty()) {
        const auto [name, rest] = split(key);
        value = &(*value)[name];
        key = rest;
    }
    return *value;
}

std::string LanguageManager::get(std::string_view key, std::string_view fallback) const {
    const Value& text = find(key);
    // A key that names a branch gives the fallback too.
    return text.kind() == Value::Kind::Text && !isEmpty(text) ? text.text() : std::string(fallback);
}

Value& LanguageManager::place(std::string_view key) {
    Value* value = &texts_;
    while (!key.empty()) {
        const auto [name, rest] = split(key);
        value = &(*value)[name]; // A text along the path is replaced by a branch.
        key = rest;
    }
    return *value;
}

void LanguageManager::add(std::string_view key, std::string_view text) {
    place(key) = text;
    ++numStrings_;
}

bool LanguageManager::remove(std::string_view key) {
    // Checked first because place would create the branches of an unknown key.
    if (isEmpty(find(key))) return false;
    // For "shared.settings.music", last is 16: place gets "shared.settings.", whose trailing
    // delimiter adds no level, and "music" is erased from that map. For "shared", last is 0, so
    // place gets an empty key and the erasure happens at the root.
    const size_t point = key.rfind(DELIMITER), last = point == key.npos ? 0 : point + 1;
    place(key.substr(0, last)).map().erase(key.substr(last));
    --numStrings_;
    return true;
}

void LanguageManager::clear() {
    texts_ = ValueMap();
    numStrings_ = 0;
}

void LanguageManager::addXML(const Xml& language, const std::string& prefix) {
    forEachText(language, asPrefix(prefix),
                [this](const std::string& key, const std::string& text) { add(key, text); });
}
void LanguageManager::removeXML(const Xml& language, const std::string& prefix) {
    forEachText(language, asPrefix(prefix), [this](const std::string& key, const std::string&) { remove(key); });
}

void LanguageManager::debugTrace() const {
    trace("===Language Manager Debug Trace===");
    traceTexts(dictionary(), "");
    trace("Num Strings:{}", numStrings_);
}

// --- files

Done LanguageManager::load(const std::string& scope, const std::string& language, Callback<const Xml&> use) {
    const std::string code = DataUtils::validString(language) ? language : shellApi->preferredLanguage();
    // For the scope "islands/family" and the code "de", the part after the data prefix is
    // "languages/de/islands/family/language.xml".
    const std::string path =
        fmt::format("{}{}{}/{}/language.xml", shellApi->dataPrefix(), LANGUAGES_FOLDER, code, scope);
    Done done;
    shellApi->loadFile(path, {this,
                              [](const Xml& file, Callback<const Xml&>& use, Done& done) {
                                  // The texts are put to use before the result finishes, so
                                  // whoever waits for it finds them in place.
                                  use(file);
                                  done.finish();
                              },
                              std::move(use), done});
    return done;
}

Done LanguageManager::loadAndAddXML(const std::string& scope, const std::string& language) {
    return load(scope, language, {this, [this](const Xml& file) { addXML(file); }});
}
Done LanguageManager::loadAndRemoveXML(const std::string& scope, const std::string& language) {
    return load(scope, language, {this, [this](const Xml& file) { removeXML(file); }});
}

// --- the player's language

void LanguageManager::construct() {
    shellApi->managerAdded.add(this, &LanguageManager::start);
    // The file manager may already be there, in which case no further signal is needed.
    start();
}

void LanguageManager::start() {
    if (!shellApi->fileManager()) return;
    // From here on, further managers must not start this again.
    shellApi->managerAdded.remove(this, &LanguageManager::start);
    if (const Ref<ProfileManager> profiles = shellApi->profileManager())
        profiles->activated.add(this, &LanguageManager::followPlayer);
    followPlayer();
}

void LanguageManager::followPlayer() {
    const std::string language = shellApi->preferredLanguage();
    if (language == language_) return;
    // Set before the load, so that another activation in the same language does not load again,
    // and so that sharedArrived can recognise an outdated file. If "de" is still loading when the
    // player switches to "fr", the "de" file is dropped on arrival.
    language_ = language;
    load("shared", language, {this, &LanguageManager::sharedArrived, language});
}

void LanguageManager::sharedArrived(const Xml& file, const std::string& language) {
    if (language != language_) return; // The language changed during the load.
    remove("shared");                  // Even if the file is missing, since callers have fallback texts.
    // Added after the removal, so that texts which the new language lacks do not linger in the old
    // one.
    addXML(file);
}

} // namespace game

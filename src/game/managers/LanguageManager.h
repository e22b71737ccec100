#pragma once
#include "engine/Manager.h"
#include "game/gameNamespace.h"
#include "platform/base/Done.h"
#include "platform/data/Value.h"

#include <string>
#include <string_view>

namespace game {

// Holds the localised texts under dotted keys such as "shared.settings.music". The "shared" branch is always loaded;
// "island" holds the current island's texts.
//
//     <language> <shared> <settings> <music>Music</music> </settings> </shared> </language>
class LanguageManager : public Manager {
public:
    static constexpr std::string_view LANGUAGES_FOLDER = "languages/", DELIMITER = ".";

    // Returns the fallback if the text is missing or empty.
    std::string get(std::string_view key, std::string_view fallback = "") const;
    const Value& find(std::string_view key) const; // Returns a text, a branch as a map, or none.

    void add(std::string_view key, std::string_view text);
    bool remove(std::string_view key); // Removes a text or a whole branch.
    void clear();
    void addXML(const Xml& language, const std::string& prefix = "");
    void removeXML(const Xml& language, const std::string& prefix = "");

    // These load the texts of a scope such as "islands/family", by default in the player's language. A missing file is
    // ignored.
    Done loadAndAddXML(const std::string& scope, const std::string& language = "");
    Done loadAndRemoveXML(const std::string& scope, const std::string& language = "");

    void followPlayer(); // Reloads the shared texts if the player's language has changed.

    const ValueMap& dictionary() const { return texts_.map(); }
    int numStrings() const { return numStrings_; } // The number of texts loaded.
    void debugTrace() const;

    void construct() override;

private:
    Value& place(std::string_view key);
    Done load(const std::string& scope, const std::string& language, Callback<const Xml&> use);
    void start();
    void sharedArrived(const Xml&, const std::string& language);

    Value texts_ = ValueMap();
    std::string language_; // The language of the shared texts.
    int numStrings_ = 0;
};

} // namespace game

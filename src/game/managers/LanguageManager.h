#pragma once
#include "engine/Manager.h"
#include "game/gameNamespace.h"
#include "platform/base/Done.h"
#include "platform/data/Value.h"

#include <string>
#include <string_view>

namespace game {

// The texts that the player reads, in his language, by keys that lead into branches: "shared.settings.music". The
// shared ones are always there; "island" holds those of the current island.
//
//     <language> <shared> <settings> <music>Music</music> </settings> </shared> </language>
class LanguageManager : public Manager {
public:
    static constexpr std::string_view LANGUAGES_FOLDER = "languages/", DELIMITER = ".";

    std::string get(std::string_view key, std::string_view fallback = "") const; // it stands in for an empty text too
    const Value& find(std::string_view key) const; // a text, or the map of a branch; none when missing

    void add(std::string_view key, std::string_view text);
    bool remove(std::string_view key); // a branch with all below it
    void clear();
    void addXML(const Xml& language, const std::string& prefix = "");
    void removeXML(const Xml& language, const std::string& prefix = "");

    // A file of texts, such as "islands/family"; in the player's language unless another is named. A missing one adds
    // nothing.
    Done loadAndAddXML(const std::string& scope, const std::string& language = "");
    Done loadAndRemoveXML(const std::string& scope, const std::string& language = "");

    void followPlayer(); // whose language may have changed

    const ValueMap& dictionary() const { return texts_.map(); }
    int numStrings() const { return numStrings_; } // added and not removed
    void debugTrace() const;

    void construct() override;

private:
    Value& place(std::string_view key);
    Done load(const std::string& scope, const std::string& language, Callback<const Xml&> use);
    void start();
    void sharedArrived(const Xml&, const std::string& language);

    Value texts_ = ValueMap();
    std::string language_; // of the shared texts
    int numStrings_ = 0;
};

} // namespace game

#pragma once
// The entries of a picture dictionary, as read from "dictionary/<language>/<name>.xml":
//
//     <dictionary><topic name="Animals" location="animals" imagefile="animals.png">
//         <item name="cat" soundfile="cat.mp3" imagefile="cat.png"/>
//     </topic></dictionary>

#include "game/gameNamespace.h"

#include <string>
#include <vector>

namespace platform {
class Xml;
}

namespace game {

// A topic, a letter or a word.
struct DictionaryItem {
    enum Type : uint8_t { Topic, Letter, Word };
    Type type;
    std::string id;                            // The topic's name, the small letter or the word.
    std::string picture = {};                  // A path in the island's dictionary folder. Letters have none.
    std::string audioFile = {};                // A word's file in the dictionary's speech folder.
    std::vector<DictionaryItem> subItems = {}; // The words of a topic or a letter.
};
using DictionaryItems = std::vector<DictionaryItem>;

DictionaryItems readTopics(const Xml& dictionary);
// Returns the letters from a to z with which words begin. Words are sorted by character code, so capitals come first.
DictionaryItems sortByLetter(const DictionaryItems& topics);

} // namespace game

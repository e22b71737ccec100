/*
 * Turns a dictionary's XML into topics with their words, and regroups copies of these words by
 * first letter.
 */
#include "game/ui/dictionary/dictionaryItems.h"

#include "engine/util/DataUtils.h"
#include "platform/data/Xml.h"
#include "platform/data/ascii.h"

#include <algorithm>

namespace game {

DictionaryItems readTopics(const Xml& dictionary) {
    const auto read = [](const Xml& element, const char* name) {
        return DataUtils::getString(element.attribute(name));
    };
    DictionaryItems topics;
    for (const Xml& element : dictionary.children()) {
        // The topic's folder goes before its own picture and those of its words, but not before
        // sound files: "animals" and "cat.png" give "animals/cat.png".
        const std::string folder = read(element, "location") + '/';
        DictionaryItem topic{DictionaryItem::Topic, read(element, "name"), folder + read(element, "imagefile")};
        for (const Xml& word : element.children("item"))
            topic.subItems.push_back(
                {DictionaryItem::Word, read(word, "name"), folder + read(word, "imagefile"), read(word, "soundfile")});
        topics.push_back(std::move(topic));
    }
    return topics;
}

DictionaryItems sortByLetter(const DictionaryItems& topics) {
    DictionaryItems letters;
    for (char initial = 'a'; initial <= 'z'; ++initial) {
        DictionaryItem letter{DictionaryItem::Letter, {initial}};
        // Words that are empty or begin with anything but a to z match no letter, so they appear
        // only under their topic.
        for (const DictionaryItem& topic : topics)
            for (const DictionaryItem& word : topic.subItems)
                if (toLower(word.id.substr(0, 1)) == letter.id) letter.subItems.push_back(word);
        // Equal words from different topics keep the order of the topics.
        std::ranges::stable_sort(letter.subItems, {}, &DictionaryItem::id);
        if (!letter.subItems.empty()) letters.push_back(std::move(letter));
    }
    return letters;
}

} // namespace game

/*
 * Sorts, scrolls and closes a picture dictionary. The words are built as XML and either read
 * directly or written to the level's content for the popup to load. No pictures are supplied, so
 * the entries have to work without them.
 */
#include "game/ui/dictionary/PictureDictionary.h"

#include "game/components/input/Input.h"
#include "game/util/SceneUtil.h"
#include "support/hudLevel.h"

#include <fmt/core.h>

using namespace game;

namespace {

// The only topic is called "cat", and some tests pass a word "cat" as well, so that both share one
// id.
std::string dictionaryOf(std::initializer_list<const char*> words) {
    std::string items;
    for (const char* word : words) items += fmt::format("<item name='{0}' imagefile='{0}.swf'/>", word);
    return "<dictionary><topic name='cat' location='x' imagefile='cat.swf'>" + items + "</topic></dictionary>";
}

Ref<PictureDictionary> openDictionary(HudLevel& level) {
    level.enter();
    const auto dictionary = level.scene()->open<PictureDictionary>();
    // Names the file of words. It is set before any frame is played, so that the popup has it when
    // it loads.
    dictionary->data = ValueMap{{"xml", "words"}};
    level.play(0.5);
    return dictionary;
}

} // namespace

TEST_CASE("the dictionary lists only letters with words, sorted by character code") {
    std::string listed;
    // "3" and the empty word belong to no letter and are dropped. "Apple" is listed under a,
    // before "ant", because capitals have lower character codes.
    for (const DictionaryItem& letter :
         sortByLetter(readTopics(Xml::read(dictionaryOf({"zoo", "apple", "3", "Apple", "", "ant"}))))) {
        listed += letter.id + ':';
        for (const DictionaryItem& word : letter.subItems) listed += word.id + ' ';
    }
    CHECK(listed == "a:Apple ant apple z:zoo ");
}

TEST_CASE("the dictionary scrolls by rows and follows its trail, even without pictures") {
    HudLevel level;
    level.put(level.content / "data/dictionary" / level.shell->preferredLanguage() / "words.xml",
              dictionaryOf({"a", "b", "cat", "d", "e", "f", "g"}));
    const auto dictionary = openDictionary(level);
    const auto tap = [&](const DisplayObject* object) {
        level.tapOn(object);
        level.play(0.4);
    };
    const auto entry = [&](const char* id) { return level.artOf(dictionary->getEntityById(id)); };
    const Ref<Clip> nav = dictionary->screen->child<Clip>("nav");
    CHECK_FALSE(nav->visible());
    tap(entry("cat"));
    CHECK(nav->visible());

    // The top edge of the first row is the mark for both directions: d reaches it after scrolling
    // down, and a returns to it.
    const double top = entry("a")->stageBounds().top();
    for (int i = 0; i < 3; ++i) tap(nav->getChildByName("btnDown"));
    CHECK(entry("d")->stageBounds().top() == doctest::Approx(top)); // The last row is the lower one of two.
    level.pointer.press(nav->child<Clip>("scrollBar.slider")->stageBounds().center());
    level.play(0.1);
    // The pointer is held at the upper edge of the window until the list has followed the slider
    // back to its first row.
    level.pointer.move({800, 0});
    level.play(1);
    level.pointer.release();
    level.play(0.2);
    CHECK(entry("a")->stageBounds().top() == doctest::Approx(top));

    tap(entry("cat")); // The word, which is named like its topic.
    CHECK(dictionary->getEntityById("audioButton"));
    tap(entry("topicCrumb"));
    // Going back along the trail removes the crumbs of what lay deeper.
    CHECK_FALSE(dictionary->getEntityById("catCrumb"));
}

TEST_CASE("a dictionary without its file can still be closed") {
    HudLevel level;
    const auto dictionary = openDictionary(level);
    // No words file was written. If the failed load left the input locked, the tap on the close
    // button would not get through.
    CHECK_FALSE(SceneUtil::getInput(level.scene())->lockInput);
    level.tapOn(level.artOf(dictionary->getEntityById("closeButton")));
    level.play(0.2);
    CHECK_FALSE(level.scene()->paused());
}

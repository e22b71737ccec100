// The lessons of the learning games.

#include "check-content/artLookups.h"
#include "check-content/checks.h"
#include "game/activity/activityKinds.h"
#include "platform/display/snapshot.h"

namespace check {
namespace {

// The ranges of pugixml have no size, so the elements are walked and counted. The result is an
// int, to be compared with marks that as_int returns.
template <class Range> int countOf(const Range& range) {
    return static_cast<int>(std::distance(range.begin(), range.end()));
}

// A clip that loads also needs a child called "content". If it does not load, only the file check
// runs, so one picture does not raise both complaints.
void lessonPicture(const Place& place, const std::string& img) {
    const std::string path = "assets/activity/" + img;
    const TimelineDefinition* art = place.content.clip(path);
    if (!art) file(place, path);
    else if (!childNamed(*art, "content")) place.fault(fmt::format("{} has no child \"content\"", img));
}

// The games pronounce a word by the name of its picture, in the language of the lesson's folder.
void spokenPicture(const Place& place, const std::string& img) {
    using std::filesystem::path;
    // A spoken picture has to pass as a picture too. In a lesson in the folder "en", the image
    // "cat.swf" also asks for sound/speech/en/dictionary/cat.mp3.
    lessonPicture(place, img);
    file(place, fmt::format("sound/speech/{}/dictionary/{}.mp3",
                            path(place.file.path).parent_path().filename().string(), path(img).stem().string()));
}

// Capitals, digits and accented letters are refused; blanks and hyphens are allowed and count
// towards the length. Twelve characters still fit, thirteen do not. A word can fail both tests and
// then gets two faults.
void spelledWord(const Place& place, const std::string& word) {
    constexpr size_t longest = 12;
    if (word.find_first_not_of("abcdefghijklmnopqrstuvwxyz -") != std::string::npos)
        place.fault(fmt::format("\"{}\" has a character that the spelling games cannot show", word));
    if (word.size() > longest) place.fault(fmt::format("\"{}\" is wider than the board", word));
}

void positiveNumber(const Place& place, const std::string& value) {
    // Text that is no number is read as 0 by atof, so "abc" and "" are refused along with "0" and
    // "-3". The negated comparison also refuses "nan", for which a plain "<= 0" would be false.
    if (!(std::atof(value.c_str()) > 0)) place.fault(fmt::format("\"{}\" is not a positive number", value));
}

// The default stands in when the set has no "numberToPass". A mark equal to the points passes,
// since a faultless round still reaches it.
void passMarkWithin(const Place& set, int mostPoints, int defaultMark) {
    const int mark = set.element.attribute("numberToPass").as_int(defaultMark);
    if (mark > mostPoints)
        set.fault(fmt::format("the pass mark {} is above the {} points to be had", mark, mostPoints));
}

// The first occurrence is taken as right and each later one is reported at its own element, so a
// value that occurs three times gives two faults. Children that lack the attribute count as having
// an empty value, so two of them clash.
void distinct(const Place& parent, const char* element, const char* attribute) {
    std::set<std::string> seen;
    for (const pugi::xml_node child : parent.element.children(element))
        if (const std::string value = child.attribute(attribute).value(); !seen.insert(value).second)
            Place{parent.content, parent.file, child}.fault(fmt::format("\"{}\" occurs twice", value));
}

// Match Card deals six pairs; the other games play them all.
template <int mostPlayed = 1000> void examinePairs(const Place& root) {
    // This floor holds for each pair game, whatever number of pairs the game plays.
    constexpr int fewestPairs = 6;
    const Place set{root.content, root.file, root.element.child("set")};
    const int pairs = countOf(set.element.children("pair"));
    if (pairs < fewestPairs) set.fault(fmt::format("a lesson needs {} pairs, but has {}", fewestPairs, pairs));
    distinct(set, "pair", "text");
    distinct(set, "pair", "img");
    // A pair is worth one point, but only pairs that are played count. With ten pairs and a limit
    // of six, a mark of 7 is reported although the file has enough pairs.
    passMarkWithin(set, std::min(pairs, mostPlayed), 4);
}

void examineQuestions(const Place& root) {
    const Place set{root.content, root.file, root.element.child("set")};
    for (const pugi::xml_node element : set.element.children("question")) {
        const Place question{root.content, root.file, element};
        int answers = 0, right = 0;
        for (const pugi::xml_node answer : element.children("answer")) {
            ++answers;
            // Any text in "right" marks the answer as right; a missing or empty attribute does
            // not.
            right += *answer.attribute("right").value() != 0;
        }
        if (answers < 2 || answers > 3) question.fault("a question needs two or three answers");
        if (right != 1) question.fault(fmt::format("a question needs one right answer, but has {}", right));
        distinct(question, "answer", "value");
    }
    const int questions = countOf(set.element.children("question"));
    // Without "maxNumberOfQuestions" the whole set counts. With ten questions and a maximum of 5,
    // there are 5 points to be had, and a mark of 6 is reported. The smaller number is taken
    // because a maximum may exceed the questions present.
    passMarkWithin(set, std::min(questions, set.element.attribute("maxNumberOfQuestions").as_int(questions)), 0);
}

// The mark is added here because each kind of lesson may carry it; callers pass only what is
// special to their game.
std::vector<Rule> lessonRules(std::vector<Rule> set) {
    set.push_back({"@numberToPass", number});
    return {must("set", nothing, std::move(set))};
}

// The caller chooses the check for the word, since only the spelling games limit its letters and
// length. The picture is checked the same way in each pair game.
std::vector<Rule> pairRules(Check word, std::vector<Rule> attributes) {
    attributes.push_back({"pair", nothing, {must("@text", word), must("@img", spokenPicture)}});
    return lessonRules(std::move(attributes));
}

// This has to stand above the formats that copy it, because objects at this level are initialised
// in the order in which they are written.
const Rule roundTimer{"@roundTimer", number};

// The 6 caps the points at the pairs that are dealt, however many the lesson holds.
const Format matchCardLessons{"data/activity/matchcard/*/*.xml", pairRules(nothing, {roundTimer}), examinePairs<6>};
const Format photoShootLessons{
    "data/activity/photoshoot/*/*.xml",
    pairRules(
        nothing,
        {roundTimer, {"@ducksAtOnce", positiveNumber}, {"@duckSpeed", positiveNumber}, {"@nextDucksDelay", number}}),
    examinePairs<>};
const Format spellDropLessons{"data/activity/spelldrop/*/*.xml",
                              pairRules(spelledWord, {roundTimer, must("@lives", positiveNumber)}), examinePairs<>};
// Its folder "npcs" holds no lessons.
const Format hungrySharkLessons{"data/activity/hungryshark/[a-z][a-z]/*.xml",
                                pairRules(spelledWord, {roundTimer, {"@lives", positiveNumber}}), examinePairs<>};
const Format speedJunkieLessons{"data/activity/litterbugs/*/*.xml",
                                pairRules(nothing, {{"@timer", positiveNumber}, {"@lives", positiveNumber}}),
                                examinePairs<>};
const Format quizLessons{
    "data/activity/quizgame/*/*.xml",
    lessonRules({{"@maxNumberOfQuestions", positiveNumber},
                 {"@questionTimer", positiveNumber},
                 must("question", nothing,
                      {must("@value"), {"@img", lessonPicture}, {"answer", nothing, {must("@value"), {"@right"}}}})}),
    examineQuestions};

// Teachers get statements only about the lessons that the island lists.
void listedActivity(const Place& scene, const std::string& lesson) {
    const DataFile* island = scene.content.data("data/scenes/" + scene.file.island() + "/island.xml");
    // If the island has no island.xml, the empty node yields no popups, and the lesson is reported
    // as not listed.
    const pugi::xml_node activities = island ? island->root().child("activities") : pugi::xml_node();
    for (const pugi::xpath_node& popup : activities.select_nodes("activity/trigger/popupId"))
        if (popup.node().text().get() == lesson) return;
    scene.fault(fmt::format("the island's activities lack the lesson \"{}\"", lesson));
}

// A tap on such a clip of a scene opens the lesson after which it is named.
void examineLessonClips(const Place& scene) {
    constexpr std::string_view ending = "interaction";
    const platform::Ref<platform::Clip> layer = instantiateHitLayer(scene);
    // A scene without a hit layer has no clips to tap, and one that awaits its class is passed
    // over.
    if (!layer || awaitsItsClass(scene)) return;
    for (const platform::Ref<platform::DisplayObject>& child : layer->children()) {
        const std::string& name = child->name();
        const std::string_view game = game::activityType(name);
        if (game.empty() || !name.ends_with(ending)) continue;
        // The ending is cut off to get the lesson: "colorsinteraction" gives "colors". The
        // lesson's file is then demanded in English only.
        const std::string lesson = name.substr(0, name.size() - ending.size());
        file(scene, fmt::format("data/activity/{}/en/{}.xml", game, lesson));
        listedActivity(scene, lesson);
    }
}

const Format lessonClips{"data/scenes/*/*/scene.xml", anything(), examineLessonClips};

} // namespace
} // namespace check

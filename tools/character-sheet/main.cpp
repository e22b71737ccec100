// Makes contact sheets of characters, built and animated by the game's own systems. See `usage` below.

#include "Studio.h"

#include "engine/util/DataUtils.h"
#include "engine/util/StringUtil.h"
#include "game/components/animation/RigAnimation.h"
#include "game/components/timeline/Timeline.h"
#include "game/data/animation/animationTable.h"
#include "game/data/character/NpcParser.h"
#include "game/data/character/PartDefaults.h"
#include "game/util/CharUtils.h"
#include "platform/base/Loop.h"
#include "platform/base/random.h"
#include "platform/files/files.h"
#include "platform/paint/png.h"

#include <cstdio>
#include <filesystem>
#include <fmt/core.h>

using namespace game;

namespace {

// Also serves as the error text when the arguments don't fit. The defaults it states are repeated
// where the options are read, so change both together.
constexpr char usage[] = R"(character-sheet CONTENT OUT.png SUBJECT [OPTIONS]

  random COUNT            random looks, facing both ways
  npcs FILE.xml           the characters of an "npcs.xml"
  parts ASPECT[=A,B,...]  one look with each value of an aspect; by default with each part file
  animation NAME[,...]    animations frame by frame: Walk, Jump, or "all"

  --look ASPECT=VALUE,... changes the look      --variant NAME   human by default
  --frames N              at most N pictures of each animation, evenly spread
  --scale S               0.5 by default        --columns N      10 by default        --seed N
)";

// The parsed command line. `words` holds the content folder, output file, subject and the
// subject's argument, in this order; `named` holds the options without their dashes.
struct SheetOptions {
    std::vector<std::string> words;
    Map<std::string> named;

    double number(std::string_view name, double fallback) const { return DataUtils::useNumber(named[name], fallback); }
};

// Applies --look on top of the given look, so it wins over random values. Entries that don't split
// into exactly two halves at "=" are skipped.
Ref<CharacterData> model(const SheetOptions& options, LookData look = {}) {
    for (const std::string& pair : DataUtils::getArray(options.named["look"]))
        if (const auto halves = StringUtil::split(pair, '='); halves.size() == 2) look.setValue(halves[0], halves[1]);
    auto data = make<CharacterData>();
    data->look = std::move(look);
    data->variant = DataUtils::useString(options.named["variant"], data->variant);
    return data;
}

void photographRandomLooks(Studio& studio, const SheetOptions& options, const std::string& count) {
    for (int i = 0; i < toInt(toNumber(count)); ++i) {
        const Ref<CharacterData> data = model(options, PartDefaults::of(studio.shellApi())->randomLookData());
        // Pictures 0, 2, 4 and so on face right, the others left.
        data->direction = i % 2 ? "left" : "right";
        studio.load(data);
        studio.photograph("");
    }
}

// The options are ignored here: looks and variants come from the file alone.
void photographNpcs(Studio& studio, const SheetOptions&, const std::string& file) {
    const auto bytes = readNativeFile(file);
    const Xml npcs = bytes ? Xml::read(std::string(bytes->begin(), bytes->end())) : Xml();
    // Covers both a file that can't be opened and one that doesn't parse, as either leaves `npcs`
    // empty.
    if (!npcs) throw Error(file + " cannot be read");
    for (const auto& [id, character] : NpcParser::parse(npcs, *PartDefaults::of(studio.shellApi())))
        for (const auto& [event, data] : character->charDatasByEvent) {
            if (!data->bitmap.empty()) continue;
            studio.load(data);
            // The caption uses the map's key because load() has overwritten the event in the data
            // with "default".
            studio.photograph(event == "default" ? id : id + ": " + event);
        }
}

void photographParts(Studio& studio, const SheetOptions& options, const std::string& subject) {
    const size_t equals = subject.find('=');
    // Without "=", `equals` is npos and substr returns the whole subject.
    const std::string aspect = subject.substr(0, equals);
    std::vector<std::string> values;
    if (equals != subject.npos) values = DataUtils::getArray(subject.substr(equals + 1));
    else {
        // Each file name without its extension is taken as a value. A folder that doesn't exist
        // throws, and main prints the error.
        for (const auto& file :
             std::filesystem::directory_iterator(options.words[0] + "/data/entity/character/parts/" + aspect))
            values.push_back(file.path().stem());
        // Sorts numbers by value and puts names after them, since a name counts as 1e9: 2, 10,
        // cap. Names are compared with each other as text.
        std::ranges::sort(values, {},
                          [](const std::string& id) { return std::pair(DataUtils::useNumber(id, 1e9), id); });
    }
    for (const std::string& value : values) {
        const Ref<CharacterData> data = model(options);
        // Set after model() has applied --look, so the listed value wins if both name the same
        // aspect.
        data->look.setValue(aspect, value);
        studio.load(data);
        studio.photograph(value);
    }
}

// Loads a fresh character, starts the animation, and walks through it one step per frame. Frames
// that aren't photographed are stepped through as well, because each pose follows from the steps
// before it.
void photographAnimation(Studio& studio, const SheetOptions& options, const AnimationEntry& animation) {
    const Ref<Entity> character = studio.load(model(options));
    const Ref<Timeline> timeline = character->get<Timeline>();
    CharUtils::setAnim(character, animation.id);
    character->get<RigAnimation>()->loop = true; // It must not give way to Stand on its last frame.
    // The requested animation becomes current only in the course of later steps. The timeline is
    // reset once it has, so that counting starts at its beginning.
    for (; character->get<RigAnimation>()->currentId() != animation.id; Loop::idle(1)) studio.step();
    timeline->reset();

    const int frames = timeline->totalFrames(), pictures = std::min(frames, toInt(options.number("frames", frames)));
    for (int frame = 0, taken = 0; frame < frames; ++frame) {
        studio.step();
        // A frame may change parts. Waiting doesn't advance game time, so the pose stays the same
        // while they load.
        studio.waitForParts();
        // Spreads the pictures evenly. With 10 frames and 4 pictures, `taken` selects frames 0, 2,
        // 5 and 7; after that the formula gives 10, which is never reached. An animation without
        // frames skips the loop, and with it the division by zero.
        if (frame != taken * frames / pictures) continue;
        const FrameData* data = timeline->currentFrameData();
        // Only the first picture carries the animation's name, which marks where each animation
        // starts on the sheet.
        studio.photograph(fmt::format("{} {} {}", taken++ ? "" : animation.name, frame, data ? data->label : ""));
    }
}

void photographAnimations(Studio& studio, const SheetOptions& options, const std::string& names) {
    const RigType type =
        options.named["variant"] == CharacterVariant::CREATURE ? RigType::Creature : RigType::Character;
    for (const std::string& name : DataUtils::getArray(names)) {
        bool known = false;
        for (const AnimationEntry& animation : allAnimations()) {
            // "all" selects the animations that have a path for this kind of rig. Other names are
            // compared without regard to case.
            if (name == "all" ? animation.path(type).empty()
                              : StringUtil::lowerCase(name) != StringUtil::lowerCase(animation.name))
                continue;
            photographAnimation(studio, options, animation);
            known = true;
        }
        if (!known) throw Error("There is no animation " + name);
    }
}

} // namespace

// The handler belongs to the whole function, so a `studio` that was constructed is destroyed, and
// its user folder deleted, before the error is printed.
int main(int argc, char** argv) try {
    SheetOptions options;
    for (int i = 1; i < argc; ++i) {
        const std::string word = argv[i];
        // An option takes the next argument as its value, whatever it looks like, and a repeated
        // option replaces the earlier one. A last argument with dashes but no value is counted as
        // a word, so after four proper words it leads to the usage text.
        if (word.starts_with("--") && i + 1 < argc) options.named[word.substr(2)] = argv[++i];
        else options.words.push_back(word);
    }
    using Subject = void (*)(Studio&, const SheetOptions&, const std::string&);
    const Map<Subject> subjects = {{"random", photographRandomLooks},
                                   {"npcs", photographNpcs},
                                   {"parts", photographParts},
                                   {"animation", photographAnimations}};
    const double scale = options.number("scale", 0.5);
    // The range is written as a negation so that a scale that is not a number is rejected too. At
    // least one picture is required because the count is used as a divisor.
    if (options.words.size() != 4 || !subjects.has(options.words[2]) || !(scale >= 0.05 && scale <= 8) ||
        options.number("frames", 1) < 1)
        throw Error(usage);

    // Done before any look is drawn. Without --seed the seed is 1 on every run.
    seedRandom(static_cast<uint64_t>(options.number("seed", 1)));
    Studio studio(options.words[0], scale);
    subjects[options.words[2]](studio, options, options.words[3]);
    // Columns are raised to at least 1, which sheet() relies on. The file is written only after
    // the whole subject has succeeded, so an error leaves no partial sheet.
    if (!writePng(options.words[1], *studio.sheet(std::max(1, toInt(options.number("columns", 10))))->pixels()))
        throw Error(options.words[1] + " cannot be written");
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}

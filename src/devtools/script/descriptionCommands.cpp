// Finds what a character describes, in games that choose it at random.

#include "devtools/script/Script.h"
#include "devtools/script/gestures.h"
#include "devtools/script/vocabulary.h"
#include "platform/display/Clip.h"

#include <map>

namespace devtools {

namespace {

// "tapDescribed TAPS TEXT LABEL [TEXT LABEL ...]" waits for a line that contains one of the texts, and taps the holder
// of the clip that shows the frame with its label, or else the target of that name.
void tapDescribed(Script& script, Arguments& arguments) {
    const double taps = arguments.number();
    std::map<std::string, std::string> labels;
    while (!arguments.empty()) {
        const std::string text = arguments.word();
        labels[text] = arguments.word();
    }
    std::string label;
    const auto heard = [&] {
        for (const auto& [text, its] : labels)
            if (holds(script, Arguments("says \"" + text + "\""))) label = its;
        return !label.empty();
    };
    script.until(heard, "nobody said any of these texts");
    script.run("listen");

    const auto clips = findVisible(*script.stage, [&](DisplayObject& object) {
        const auto* clip = dynamic_cast<Clip*>(&object);
        return clip && clip->frameOf(label) == clip->currentFrame();
    });
    for (int count = 0; count < taps; ++count) {
        if (clips.empty()) script.run("tap " + label);
        else tap(script, Locator::of(clips.front()->parent()));
    }
}

const ScriptCommands descriptionCommands{{"tapDescribed", tapDescribed}};

} // namespace

} // namespace devtools

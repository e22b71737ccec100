// Finds what a character describes, in games that choose it at random.

#include "devtools/script/Script.h"
#include "devtools/script/gestures.h"
#include "devtools/script/vocabulary.h"
#include "engine/ShellApi.h"
#include "engine/components/Spatial.h"
#include "platform/display/Clip.h"

#include <fmt/format.h>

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

    const auto shown = [&] {
        return findVisible(*script.stage, [&](DisplayObject& object) {
            const auto* clip = dynamic_cast<Clip*>(&object);
            return clip && clip->frameOf(label) == clip->currentFrame();
        });
    };
    auto clips = shown();
    // What lies beyond the edge of the screen sleeps and does not show. So the avatar goes and looks for it.
    for (const double way : {400, -800}) {
        if (!clips.empty() || !findEntities(script, label).empty()) break;
        script.run(fmt::format("walk {}", script.shellApi->player->get<Spatial>()->x + way));
        clips = shown();
    }
    for (int count = 0; count < taps; ++count) {
        if (clips.empty()) script.run("tap " + label);
        else tap(script, Locator::of(clips.front()->parent()));
    }
}

const ScriptCommands descriptionCommands{{"tapDescribed", tapDescribed}};

} // namespace

} // namespace devtools

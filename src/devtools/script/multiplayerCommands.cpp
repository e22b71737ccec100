// The commands with which scripts in several processes play together.

#include "devtools/script/Locator.h"
#include "devtools/script/Script.h"
#include "devtools/script/vocabulary.h"
#include "engine/components/Children.h"
#include "game/data/profile/ProfileData.h"
#include "game/dialog/WordBalloon.h"

namespace devtools {

namespace {

// Empty while the character is silent.
std::string lineSpokenBy(const Script& script, const std::string& id) {
    for (const Ref<Entity>& speaker : findEntities(script, id))
        if (const Ref<Children> family = speaker->get<Children>())
            for (const Ref<Entity>& child : family->children)
                if (const Ref<WordBalloon> balloon = child->get<WordBalloon>()) return balloon->dialogData->dialog;
    return "";
}

// Chat lines are offered at random, so whoever runs the scripts compares their logs.
void quoteLine(Script& script, Arguments& arguments) {
    const double timeout = arguments.takeTrailing("within", Script::defaultTimeout);
    const std::string id = arguments.word();
    script.until([&] { return !lineSpokenBy(script, id).empty(); }, id + " said nothing", timeout);
    trace("{} says: {}", id, lineSpokenBy(script, id));
}

void playAs(Script& script, Arguments& arguments) { script.shellApi->currentProfile()->guid = arguments.word(); }

const ScriptCommands multiplayerCommands{{"playAs", playAs}, {"quote", quoteLine}};

} // namespace

} // namespace devtools

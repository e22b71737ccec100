// What depends on how the run goes: on a question or an item chosen at random, or on the device.

#include "devtools/script/Script.h"
#include "devtools/script/gestures.h"
#include "devtools/script/vocabulary.h"

namespace devtools {

namespace {

// "pick YES NO CONDITION" taps the first target if the condition holds now, and the second otherwise.
void pickTarget(Script& script, Arguments& arguments) {
    const Locator yes = Locator::read(arguments), no = Locator::read(arguments);
    const bool chosen = holds(script, arguments);
    arguments.rest();
    tap(script, chosen ? yes : no);
}

void tapOnTouchDevice(Script& script, Arguments& arguments) {
    const Locator target = Locator::read(arguments);
    if (script.settings.device == Pointer::Touch) tap(script, target);
}

// "when CONDITION COMMAND", each in quotes, runs the command if the condition holds now.
void runWhen(Script& script, Arguments& arguments) {
    const Arguments condition(arguments.word());
    const std::string command = arguments.word();
    if (holds(script, condition)) script.run(command);
}

const ScriptCommands choiceCommands{{"pick", pickTarget}, {"tapIfTouch", tapOnTouchDevice}, {"when", runWhen}};

} // namespace

} // namespace devtools

// Taps that depend on how the run goes: on a question asked at random, or on the device.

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

const ScriptCommands choiceCommands{{"pick", pickTarget}, {"tapIfTouch", tapOnTouchDevice}};

} // namespace

} // namespace devtools

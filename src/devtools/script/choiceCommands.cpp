// Answers to questions that the game asks at random.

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

const ScriptCommands choiceCommands{{"pick", pickTarget}};

} // namespace

} // namespace devtools

#include "game/scenes/named.h"

// Each scene describes itself; this list only declares, so that a changed scene does not rebuild it.
namespace game {

namespace test {
void enterFirst();
}

void enterExamples();

void enterScenes() {
    test::enterFirst();
    enterExamples();
}

} // namespace game

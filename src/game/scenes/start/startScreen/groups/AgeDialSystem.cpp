/*
 * Rolls a digit wheel one step per request. The field outside the window gets the next digit and a
 * starting place, then both fields slide by the same distance, and the dial is locked until the
 * new one arrives.
 */
#include "game/scenes/start/startScreen/groups/AgeDialSystem.h"

#include "platform/display/Container.h"

namespace game::start {

namespace {

Ref<TextField> digitField(const AgeDialNode& node, const char* number) {
    return node.display->object<Container>()->child<TextField>(node.dial->prefix + number);
}

} // namespace

void AgeDialSystem::nodeAdded(AgeDialNode& node) { node.dial->current = digitField(node, "0"); }

void AgeDialSystem::updateNode(AgeDialNode& node, double) {
    AgeDial& dial = *node.dial;
    // Cleared before the lock is tested, so a request made during a roll is dropped and not run
    // later.
    const bool up = std::exchange(dial.up, false), down = std::exchange(dial.down, false);
    if ((!up && !down) || dial.locked || !dial.current) return;

    const Ref<TextField> waiting = digitField(node, dial.current == digitField(node, "0") ? "1" : "0");
    const int step = up ? -1 : 1;
    const double travel = step * dial.offsetY;
    // Adding 10 keeps the remainder from being negative: up from 0 gives 9, and down from 9 gives
    // 0.
    waiting->setText(std::to_string((dial.digit() + step + 10) % 10));
    // With the default sizes, up starts at -55 + 130 = 75, below the window, and down at -185,
    // above it.
    waiting->setY(dial.centerY - travel);

    dial.locked = true;
    const auto unlock = [](const Ref<AgeDial>& wheel) { wheel->locked = false; };
    node.tween->to(dial.current, 0.2, {{"y", dial.current->y() + travel}}, {.ease = Ease::BackInOut});
    node.tween->to(waiting, 0.2, {{"y", dial.centerY}},
                   {.ease = Ease::BackInOut, .done = {this, unlock, Ref<AgeDial>(&dial)}});
    // Swapped at once, so digit() gives the new value while the wheel still rolls.
    dial.current = waiting;
}

} // namespace game::start

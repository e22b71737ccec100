/*
 * Draws random bolts and shows them in a scene for a while. `Lightning::strike` lets `arc` collect
 * the corners of a whole bolt, sorted by branching level, and only then draws them, one line width
 * for each level. The story at the end adds the bolt to the hit layer, redraws it at intervals and
 * takes it away.
 */
#include "game/scene/Lightning.h"

#include "game/scene/Scene.h"
#include "game/util/SceneUtil.h"
#include "platform/base/random.h"

#include <cmath>

namespace game {

void Lightning::strike() {
    constexpr double thinner = 1.9;
    Branches branches;
    arc(A, B, 0, branches);
    drawing().clear();
    double width = anc;
    for (const std::vector<Corner>& level : branches) {
        drawing().lineStyle(width, 0xFFFFFD);
        for (const auto& [from, middle, to] : level)
            drawing().moveTo(from.x, from.y).lineTo(middle.x, middle.y).lineTo(to.x, to.y);
        // A main bolt of width 2 has branches of about 1.05, and theirs are about 0.55.
        width /= thinner;
    }
    setFilters({{.kind = Filter::Glow, .color = 0xFFFFFFFF, .blurX = 16, .blurY = 16, .strength = 2}});
}

// Midpoint displacement: the middle of each segment moves at random and starts a branch, until the segments are short.
void Lightning::arc(Point from, Point to, size_t level, Branches& branches) const {
    constexpr double lean = 0.78, spread = 1.5, shortestBranching = 15, shortestSplit = 10;
    const auto towards = [](double angle, double distance) {
        return Point{std::cos(angle) * distance, std::sin(angle) * distance};
    };
    const Point span = to - from;
    const double half = std::hypot(span.x, span.y) / 2, angle = std::atan2(span.y, span.x) - lean;
    const Point middle = (from + to) * 0.5 + towards(angle, half * tz * (2 * randomUnit() - 1));

    // A branch is as long as half its segment. A segment 40 long (half 20) branches and splits,
    // one of 24 (half 12) only splits, and one of 20 is kept as a corner.
    if (half > shortestBranching)
        arc(middle, middle + towards(angle + spread * randomUnit(), half), level + 1, branches);
    if (half > shortestSplit) {
        arc(from, middle, level, branches);
        arc(middle, to, level, branches);
        return;
    }
    // A branch is followed before its parent's own corners are stored, so a deep level can arrive
    // first. Those below it are then created empty, and the list never shrinks.
    if (branches.size() <= level) branches.resize(level + 1);
    branches[level].push_back({from, middle, to});
}

static Done after(Scene& scene, double seconds) {
    const Done over;
    SceneUtil::delay(&scene, seconds, over.finisher());
    return over;
}

Story strike(Scene& scene, Place from, Place to, Flicker flicker) {
    const auto bolt = make<Lightning>(from, to, flicker.width);
    bolt->setPointerEnabled(false);
    scene.hitContainer()->add(bolt);
    // Counts from before the first strike. By default the strikes take about 0.09 seconds, and the
    // last bolt stays for the rest of the second; if they take longer than `seconds`, it goes
    // right after the last interval.
    const Done over = after(scene, flicker.seconds);
    for (int number = 0; number < flicker.strikes; ++number) {
        bolt->strike();
        await(after(scene, flicker.interval));
    }
    await(over);
    bolt->removeFromParent();
}

} // namespace game

// Where the WordBalloonSystem keeps balloons: in the picture, off each other, and off what the player needs to see.

#include "engine/util/Utils.h"
#include "game/dialog/CharacterDialogGroup.h"
#include "game/dialog/WordBalloonSystem.h"
#include "platform/display/Container.h"

#include <algorithm>

namespace game {

namespace {

constexpr double gap = 4, tailLength = 20;

// Returns the way by which a box covers as little as possible of these things, and stays near and in the area.
Point wayAround(const std::vector<Rectangle>& things, const Rectangle& box, const Rectangle& area) {
    constexpr double worthOfNearness = 5; // In square pixels per pixel of the way.
    const auto covered = [&](Point way) {
        double sum = 0;
        for (const Rectangle& thing : things) {
            const Rectangle both = thing.intersection({box.x + way.x, box.y + way.y, box.width, box.height});
            sum += both.width * both.height;
        }
        return sum;
    };
    Point best;
    double least = covered(best);
    if (least == 0) return best;
    const auto consider = [&](double x, double y) {
        const Point way{
            std::clamp(x, std::min(area.left() - box.left(), 0.), std::max(area.right() - box.right(), 0.)),
            std::clamp(y, std::min(area.top() - box.top(), 0.), std::max(area.bottom() - box.bottom(), 0.))};
        const double cost = covered(way) + worthOfNearness * way.length();
        if (cost < least) best = way, least = cost;
    };
    for (const Rectangle& thing : things) {
        consider(0, thing.top() - gap - box.bottom());
        consider(0, thing.bottom() + gap - box.top());
        consider(thing.left() - gap - box.right(), 0);
        consider(thing.right() + gap - box.left(), 0);
    }
    return best;
}

bool shows(const DisplayObject* art) {
    for (; art; art = art->parent())
        if (!art->visible()) return false;
    return true;
}

// Lets the tail point at a speaker who is `away` from the balloon's middle: down from its lower edge, up at somebody
// who stands above it, or sideways at somebody beside it.
void pointTail(const Container& art, Point away) {
    const Ref<DisplayObject> tail = art.getChildByName("line"), body = art.getChildByName("bg");
    if (!tail || !body) return;
    const Rectangle box = body->bounds(&art);
    const double flat = 0.3 * box.width, side = away.x < 0 ? -1 : 1, length = -box.bottom();
    const bool sideways = std::abs(away.x) > 0.6 * box.width, up = !sideways && away.y < 1.5 * box.top();
    tail->setRotation(sideways ? -90 * side : up ? 180 : 0);
    if (sideways) tail->setPosition({side * (box.width / 2 + length), box.center().y});
    else tail->setPosition({std::clamp(away.x, -flat, flat), up ? box.top() - length : 0});
    tail->setVisible(sideways || up || away.y > -length);
}

// Returns what a balloon covers on the stage while its tail hangs down. If it depended on where the tail points, the
// balloon would move with its tail, and the tail with the balloon.
Rectangle boxWithTailDown(const DisplayObject& balloon) {
    const auto* art = dynamic_cast<const Container*>(&balloon);
    const Ref<DisplayObject> body = art && art->getChildByName("line") ? art->getChildByName("bg") : nullptr;
    if (!body) return balloon.stageBounds();
    const Rectangle box = body->stageBounds();
    return {box.x, box.y, box.width, art->toStage().apply(Point{}).y - box.y};
}

} // namespace

// Returns, on the stage, where the balloon must stay: in the picture, which is smaller than the view in a cut scene.
Rectangle WordBalloonSystem::areaFor(const WordBalloonNode& node) const {
    constexpr double margin = 10;
    const double scale = shellApi->viewportScale;
    Rectangle area{0, 0, shellApi->viewportWidth * scale, shellApi->viewportHeight * scale};
    const WordBalloon& balloon = *node.wordBalloon;
    const Ref<CharacterDialogGroup> dialogs = CharacterDialogGroup::serving(*node.parent->parent);
    const bool isLimited = balloon.cameraLimits && !balloon.dialogData->forceOnScreen;
    if (isLimited && dialogs && dialogs->container()) {
        const Rectangle& own = *balloon.cameraLimits;
        const Bounds limits{own.left(), own.top(), own.right(), own.bottom()};
        area = area.intersection(dialogs->container()->toStage().apply(limits).box());
    }
    return {area.x + margin, area.y + margin, area.width - 2 * margin, area.height - 2 * margin};
}

// Returns how far to the right a balloon may reach: the chest, or a popup's close button, is in the upper right corner.
double WordBalloonSystem::leftOfButton(double top) const {
    constexpr double corner = 86;
    const double scale = shellApi->viewportScale;
    return (shellApi->viewportWidth - (top < corner * scale ? corner : 0)) * scale;
}

// Returns how far a line must rise so as not to cover the balloon of somebody who has begun before.
double WordBalloonSystem::riseAbove(const WordBalloonNode& node, const Rectangle& box, const Rectangle& area) const {
    if (!node.wordBalloon->speak) return 0;
    for (const WordBalloonNode& other : nodeList) {
        if (&other == &node) break;
        if (other.parent->parent == node.parent->parent || !other.display->displayObject) continue;
        const Rectangle theirs = other.display->displayObject->stageBounds();
        const double rise = box.bottom() + gap - theirs.top();
        if (theirs.intersects(box) && box.top() - rise >= area.top()) return rise;
    }
    return 0;
}

// Returns, on the stage, what this balloon should not cover: if there is anything, also the face of whoever speaks.
std::vector<Rectangle> WordBalloonSystem::thingsInSight(const WordBalloonNode& balloon) const {
    std::vector<Rectangle> things;
    for (const InSightNode& node : inSight_)
        if (const DisplayObject* art = node.inSight->art.get(); art && !node.entity->isSleeping() && shows(art))
            things.push_back(art->stageBounds());
    const Ref<Display> speaker = balloon.parent->parent->get<Display>();
    if (!things.empty() && speaker && speaker->displayObject && shows(speaker->displayObject)) {
        const double touched = tailLength * shellApi->viewportScale; // By the tail, wherever the balloon is.
        const Rectangle body = speaker->displayObject->stageBounds();
        things.push_back({body.x, body.y + touched, body.width, std::max(body.height - touched, 0.)});
    }
    return things;
}

// Returns what a balloon covers on the stage; questions to choose count as one.
Rectangle WordBalloonSystem::boxOf(const WordBalloonNode& node) const {
    Bounds box;
    for (const WordBalloonNode& other : nodeList) {
        const bool together = node.groupSpatialOffset && other.groupSpatialOffset == node.groupSpatialOffset;
        if (&other != &node && !together) continue;
        const Rectangle own = boxWithTailDown(*other.display->displayObject);
        if (own.width > 0) box.add(Bounds{own.left(), own.top(), own.right(), own.bottom()});
    }
    return box.box();
}

// Whoever speaks from outside the view is read at its edge. The balloon returns to a speaker who comes back into view.
void WordBalloonSystem::place(WordBalloonNode& node, double time) const {
    const Container& art = *node.display->object<Container>();
    const Rectangle area = areaFor(node);
    const Rectangle shown = boxOf(node);
    if (shown.width <= 0) return; // It has not been drawn in its place yet.
    // The speaker may be inside a clip that is scaled or mirrored.
    const Matrix& toStage = art.parent()->toStage();
    if (!toStage.invertible()) return;

    // Questions are moved as one stack.
    const bool stacked = node.groupSpatialOffset;
    if (stacked && node.groupSpatialOffset->offsets.front() != node.offset) return;
    const Point moved = toStage.applyLinear(node.wordBalloon->shift);
    const auto overlap = [](double from, double to, double min, double max) {
        return to > max ? max - to : from < min ? min - from : 0;
    };
    Rectangle box{shown.x - moved.x, shown.y - moved.y, shown.width, shown.height};
    Point distance{0, overlap(box.top(), box.bottom(), area.top(), area.bottom())};
    box.y += distance.y;
    distance.x = overlap(box.left(), box.right(), area.left(), std::min(area.right(), leftOfButton(box.top())));
    box.x += distance.x;
    const double rise = riseAbove(node, box, area);
    box.y -= rise;
    // Below its speaker, a balloon needs no room for a tail that hangs down.
    const double tail = stacked ? 0 : tailLength * shellApi->viewportScale;
    const Rectangle room{area.x, area.y, area.width, area.height + tail};
    distance = distance + wayAround(thingsInSight(node), box, room) - Point{0, rise};

    Point way = (distance - moved) * Utils::getVariableTimeEase(0.2, time);
    // Whoever runs away while he listens can go on reading.
    const Rectangle drawn = stacked ? shown : art.stageBounds();
    way.x += overlap(drawn.left() + way.x, drawn.right() + way.x, area.left(), area.right());
    way.y += overlap(drawn.top() + way.y, drawn.bottom() + way.y, area.top(), area.bottom());
    const Point step = toStage.inverted().applyLinear(way);
    const auto shift = [&](SpatialOffset& offset) {
        offset.x += step.x;
        offset.y += step.y;
    };
    node.wordBalloon->shift = node.wordBalloon->shift + step;
    if (stacked) {
        for (const Ref<SpatialOffset>& offset : node.groupSpatialOffset->offsets) shift(*offset);
        return;
    }
    shift(*node.offset);
    if (art.toStage().invertible()) pointTail(art, art.toStage().inverted().applyLinear(distance * -1));
}

} // namespace game

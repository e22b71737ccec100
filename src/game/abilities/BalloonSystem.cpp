/*
 * Works out, on each update, where a balloon should float, how it leans and where its string runs.
 * The hand's place, taken from the holder's joint, gives the offset that FollowTarget steers by;
 * the balloon's current position then gives the angle and the ends of the string. The string is a
 * separate display object in the art's layer, created at the first drawing and taken away when the
 * node goes.
 */
#include "game/abilities/BalloonSystem.h"

#include "engine/util/ColorUtil.h"
#include "game/util/CharUtils.h"

#include <numbers>

namespace game {

namespace {

void drawBalloonString(BalloonNode& node, Point from, Point to) {
    Balloon& balloon = *node.balloon;
    if (!balloon.string) {
        DisplayObject* art = node.display->displayObject;
        balloon.string = make<Container>();
        balloon.string->setPointerEnabled(false);
        // Inserting at the art's own index puts the string beneath it. Both share a parent, so the
        // points are in that parent's coordinates.
        art->parent()->addAt(balloon.string, art->parent()->indexOf(art));
    }
    // Without clear, the lines of earlier updates would pile up.
    balloon.string->drawing()
        .clear()
        .lineStyle(balloon.stringThickness, balloon.stringColor)
        .moveTo(from.x, from.y)
        .lineTo(to.x, to.y);
}

void cycleBalloonColor(BalloonNode& node, double time) {
    constexpr Color colors[] = {0xFF3E3E, 0xFF9900, 0xFBF404, 0x66FF00, 0x0D91F2, 0xA476D1};
    constexpr double secondsPerColor = 3;
    Balloon& balloon = *node.balloon;
    // The art keeps its own colour for the first three seconds. Subtracting the interval instead
    // of resetting keeps the excess: 3.01 becomes 0.01.
    if (balloon.colorCounter > secondsPerColor) {
        if (const auto part = node.display->object<Container>()->getChildByName("colorTarget"))
            ColorUtil::colorize(part, colors[balloon.colorIndex]);
        balloon.colorIndex = (balloon.colorIndex + 1) % std::size(colors);
        balloon.colorCounter -= secondsPerColor;
    }
    balloon.colorCounter += time;
}

} // namespace

void BalloonSystem::updateNode(BalloonNode& node, double time) {
    const Balloon& balloon = *node.balloon;
    const Ref<Entity> joint = balloon.player ? CharUtils::getJoint(balloon.player.get(), "hand1") : nullptr;
    // Without a holder or a "hand1" joint the balloon gets no new offset, angle, string or colour.
    if (!joint) return;
    const Spatial &holder = *balloon.player->get<Spatial>(), &hand = *joint->get<Spatial>();
    Spatial& spatial = *node.spatial;

    const double facing = holder.scaleX < 0 ? -1 : 1;
    // The joint's position is in the holder's own units, so it is scaled, which also mirrors it. A
    // hand at (20, -40) with scales -0.5 and 0.5 gives (-10, -20); a resting position of (5, -200)
    // then makes the offset (-15, -220).
    const Point toHand{hand.x * holder.scaleX, hand.y * holder.scaleY};
    node.followTarget->offset = toHand + Point{balloon.restingPosition.x * facing, balloon.restingPosition.y};

    const Point grip = holder.position() + toHand, string = spatial.position() - grip;
    // The quarter turn makes upright zero: a balloon straight above the hand has an atan2 of -90
    // degrees, so its rotation is 0, and one level with it on the right gets 90.
    const double angle = std::atan2(string.y, string.x) + std::numbers::pi / 2;
    const double cos = std::cos(angle), sin = std::sin(angle);
    const Point knot = balloon.knotPosition;
    spatial.rotation = angle * 180 / std::numbers::pi;
    // The knot is turned with the balloon, so the string stays attached when it leans.
    drawBalloonString(node, spatial.position() + Point{cos * knot.x - sin * knot.y, cos * knot.y + sin * knot.x}, grip);

    // Only the sign changes; the size of the scale is kept.
    if (balloon.directional) spatial.scaleX = std::copysign(spatial.scaleX, facing);
    cycleBalloonColor(node, time);
}

// The string is not part of the balloon's own art, so it has to be taken out of the layer
// separately.
void BalloonSystem::nodeRemoved(BalloonNode& node) {
    if (const Ref<Container> string = std::exchange(node.balloon->string, nullptr)) string->removeFromParent();
}

} // namespace game

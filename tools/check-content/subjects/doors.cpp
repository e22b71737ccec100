// The doors of a scene.

#include "check-content/checks.h"
#include "platform/data/numbers.h"

namespace check {
namespace {

using namespace platform;

// Returns the scene file of a scene class, or null: "game.scenes.family.mall.Mall" has "scenes/family/mall/".
const DataFile* sceneFileOf(const Content& content, std::string name) {
    // Null tells examineArrival that there is no scene to check the arrival in.
    if (!name.starts_with("game.")) return nullptr;
    // In the example the last dot is at 23, so 18 characters from the fifth on remain:
    // "scenes.family.mall", without the class.
    name = name.substr(5, name.rfind('.') - 5);
    std::ranges::replace(name, '.', '/');
    return content.data("data/" + name + "/scene.xml");
}

// A missing number becomes notGiven, as 0 would pass for a real coordinate.
double coordinate(pugi::xml_node element, const char* name) { return element.child(name).text().as_double(notGiven); }

// A player who arrives touching a door that opens on contact is sent on at once.
void examineDoorsAt(const Place& door, const DataFile& target, Point arrival) {
    // The box is 60 wide and 136 high, most of it above the point: an arrival at (500, 400) covers
    // 470 to 530 across and 300 to 436 down.
    const Rectangle avatar = Rectangle::ofEdges(arrival.x - 30, arrival.y - 100, arrival.x + 30, arrival.y + 36);
    const DataFile* doors = door.content.data("data/" + target.folder() + "doors.xml");
    if (!doors) return;
    Ref<Clip> layer;
    for (const pugi::xml_node& other : doors->root().children()) {
        if (!other.child("openOnHit").text().as_bool()) continue;
        // The layer is built only once a door needs it. The place is that of the target scene, not
        // of the door that leads there.
        if (!layer) layer = instantiateHitLayer({door.content, target, target.root()});
        const Ref<DisplayObject> art = layer ? layer->getChildByName(other.attribute("id").value()) : nullptr;
        // The bounds are taken in the layer's coordinates, to be compared with the arrival point.
        if (art && art->bounds(layer).intersects(avatar))
            door.fault(fmt::format("the player arrives in \"{}\", which opens on contact", art->name()));
    }
}

void examineArrival(const Place& door) {
    const DataFile* target = sceneFileOf(door.content, door.element.child_value("scene"));
    if (!target) return;
    const pugi::xml_node start = target->root().child("player").child("defaultPosition");
    // Each axis falls back by itself: a door that gives only x takes y from the default position
    // of the target's player.
    const auto own = [&](const char* axis) {
        return coordinate(door.element.child(axis) ? door.element : start, axis);
    };
    const Point arrival{own("x"), own("y")};

    const pugi::xml_node bounds = target->root().child("bounds");
    // The edges belong to the scene: a player who arrives exactly at "left" is inside.
    if (arrival.x < coordinate(bounds, "left") || arrival.x > coordinate(bounds, "right") ||
        arrival.y < coordinate(bounds, "top") || arrival.y > coordinate(bounds, "bottom"))
        door.fault(fmt::format("the player arrives at ({}, {}), outside the bounds of {}", arrival.x, arrival.y,
                               target->path));
    examineDoorsAt(door, *target, arrival);
}

void examineArrivals(const Place& doors) {
    // Any element with a scene child counts, so the doors within connectingSceneDoors are examined
    // too.
    for (const pugi::xpath_node& door : doors.element.select_nodes(".//*[scene]"))
        examineArrival({doors.content, doors.file, door.node()});
}

const Format doors{
    "data/scenes/*/*/doors.xml",
    {{"*", nothing,
      door({must("@id", hitClip), {"connectingSceneDoors", nothing, {{"door", nothing, door({must("@id")})}}}})}},
    examineArrivals};

} // namespace
} // namespace check

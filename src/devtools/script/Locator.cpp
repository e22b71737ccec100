/*
 * Turns a script's words into a place for the pointer. A locator keeps only what was asked for,
 * and each query searches the running game again. Paths are matched against entity ids and then
 * clip names, and texts against visible text fields. The candidates come back in order of
 * preference; each is clipped to the screen and, unless the script said "at", probed with the
 * game's hit test. The first that can be reached wins, and otherwise the answer tells what stood
 * in the way.
 */
#include "devtools/script/Locator.h"

#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "engine/managers/GroupManager.h"
#include "platform/data/ascii.h"
#include "platform/display/TextField.h"
#include "platform/input/HitTester.h"

#include <algorithm>
#include <ranges>

namespace devtools {

namespace {

using Objects = std::vector<Ref<DisplayObject>>;

void appendObjects(Objects& objects, const Objects& more) { objects.insert(objects.end(), more.begin(), more.end()); }

// One hidden ancestor hides everything below it, so the whole chain of parents is checked. Null
// and objects that are not on a stage count as not shown.
bool isShown(const DisplayObject* object) {
    if (!object || !object->stage()) return false;
    for (; object; object = object->parent())
        if (!object->visible()) return false;
    return true;
}

// An object counts as within itself, and null is within nothing.
bool isWithin(const DisplayObject* inner, const DisplayObject* outer) {
    while (inner && inner != outer) inner = inner->parent();
    return inner;
}

Objects findByName(const DisplayObject& root, std::string_view name) {
    const auto* container = dynamic_cast<const Container*>(&root);
    return container ? findVisible(*container, [&](DisplayObject& object) { return object.name() == name; })
                     : Objects();
}

// Tries the whole path as an entity id, then splits it at the last dot and resolves the front part
// in the same way. For "album.page2.next" it looks inside each match of "album.page2" for "next",
// and those matches in turn lie inside the matches of "album". Entities are added first, because
// callers prefer the front of the list.
Objects findByPath(const Script& script, std::string_view path) {
    Objects objects;
    for (const Ref<Entity>& entity : findEntities(script, path))
        if (const Ref<Display> display = entity->get<Display>(); display && isShown(display->displayObject))
            objects.push_back(display->displayObject);
    const size_t dot = path.rfind('.');
    if (dot == path.npos) appendObjects(objects, findByName(*script.stage, path));
    else
        for (const auto& parent : findByPath(script, path.substr(0, dot)))
            appendObjects(objects, findByName(*parent, path.substr(dot + 1)));
    return objects;
}

// A press counts if it lands on the object or inside it, or on an ancestor that takes presses for its children, as a
// button does for its label.
bool pressReaches(const DisplayObject& object, const DisplayObject* hit, Point point) {
    if (isWithin(hit, &object)) return true;
    // Without the shape test, any spot on a large button would count as a press on its small
    // label.
    return hit && isWithin(&object, hit) && hit->hasPointerListeners() && object.hitsShape(point);
}

// Tries a grid of points from the centre outwards, since the centre may be a hole or be covered.
std::optional<Point> findHitPoint(const Stage& stage, const DisplayObject& object, const Rectangle& box) {
    constexpr int rings = 7;
    // This splits the box into 15 by 15 cells and aims at their centres. In a box 150 wide the
    // step is 10 and the outermost points lie 70 from the centre, so they stay 5 inside the edge.
    const Point step{box.width / (2 * rings + 1), box.height / (2 * rings + 1)};
    // Each ring visits only its own border: its top and bottom rows in full, and just the two end
    // columns of the rows between. Ring 1 has 8 points. In ring 0 the row equals the ring, so the
    // column step is 1 and not 0, which would loop forever.
    for (int ring = 0; ring <= rings; ++ring)
        for (int row = -ring; row <= ring; ++row)
            for (int column = -ring; column <= ring; column += std::abs(row) == ring ? 1 : 2 * ring) {
                const Point point = box.center() + Point{column * step.x, row * step.y};
                if (pressReaches(object, HitTester::find(stage, point), point)) return point;
            }
    return std::nullopt;
}

// A hit area replaces the object's own outline for presses. Its matrix is applied first and then
// the object's path to the stage, so the box is in stage coordinates.
Rectangle pressableBounds(const DisplayObject& object) {
    const Ref<DisplayObject> area = object.hitArea();
    return area ? area->boundsThrough(object.toStage() * area->matrix()).box() : object.stageBounds();
}

// The topmost ancestor is left out, so the result reads like a path in a script.
std::string pathOf(const DisplayObject& object) {
    const Ref<Container> parent = object.parent();
    return parent && parent->parent() ? pathOf(*parent) + '.' + object.name() : object.name();
}

} // namespace

std::vector<Ref<Entity>> findEntities(const Script& script, std::string_view id) {
    std::vector<Ref<Entity>> entities;
    // There is no group manager early in the start, and then nothing is found.
    if (const Ref<GroupManager> groups = script.shellApi->groupManager())
        for (const Ref<Group>& group : std::views::reverse(groups->groups()))
            if (const Ref<Entity> entity = group->getEntityById(id)) entities.push_back(entity);
    return entities;
}

Objects findVisible(const Container& root, const std::function<bool(DisplayObject&)>& test) {
    Objects objects;
    // Later children are drawn over earlier ones, so counting down gives the frontmost first. A
    // hidden child is skipped with all that is in it, and a match is listed before the matches
    // inside it.
    for (int i = root.numChildren(); i-- > 0;) {
        const Ref<DisplayObject> child = root.childAt(i);
        if (!child->visible()) continue;
        if (test(*child)) objects.push_back(child);
        if (const auto* inner = dynamic_cast<Container*>(child.get()))
            appendObjects(objects, findVisible(*inner, test));
    }
    return objects;
}

Locator Locator::read(Arguments& arguments) {
    Locator locator;
    locator.hitTest_ = !arguments.accept("at");
    if (const bool inScene = arguments.accept("scene"); inScene || arguments.nextIsNumber()) {
        locator.kind_ = inScene ? Kind::ScenePoint : Kind::ViewportPoint;
        // Braces evaluate from left to right, so the first number read is x. Function arguments
        // would not promise this order.
        locator.point_ = {arguments.number(), arguments.number()};
        locator.name_ = fmt::format("{} {}", locator.point_.x, locator.point_.y);
    } else {
        locator.kind_ = arguments.nextIsQuoted() ? Kind::Text : Kind::Path;
        locator.name_ = arguments.word();
    }
    return locator;
}

Locator Locator::named(std::string path) {
    Locator locator;
    locator.name_ = std::move(path);
    return locator;
}

Locator Locator::of(DisplayObject* object) {
    Locator locator = named(object->name());
    locator.kind_ = Kind::Object;
    locator.object_ = object;
    return locator;
}

Locator Locator::at(Point viewport) {
    Locator locator;
    locator.kind_ = Kind::ViewportPoint;
    locator.point_ = viewport;
    return locator;
}

Objects Locator::find(const Script& script) const {
    const auto showsText = [&](DisplayObject& object) {
        const auto* field = dynamic_cast<TextField*>(&object);
        return field && trimmed(field->text()) == name_;
    };
    switch (kind_) {
    case Kind::Path: return findByPath(script, name_);
    case Kind::Text: return findVisible(*script.stage, showsText);
    // Points have no object, so they find nothing here; locate handles them before it searches.
    default: return isShown(object_) ? Objects{object_} : Objects();
    }
}

// Judges by the first match only. If a path has no visible match, the position of a sleeping
// entity stands in for it, found by the part before the first dot: "album" for "album.page2.next".
int Locator::side(const Script& script) const {
    double x = notGiven;
    if (kind_ == Kind::ScenePoint) x = script.shellApi->sceneToStage(point_).x;
    else if (const Objects objects = find(script); !objects.empty()) x = objects.front()->stageBounds().center().x;
    else if (kind_ == Kind::Path) // Entities off screen are asleep and hidden.
        for (const Ref<Entity>& entity : findEntities(script, name_.substr(0, name_.find('.'))))
            if (entity->isSleeping() && entity->has<Spatial>())
                x = script.shellApi->sceneToStage(entity->get<Spatial>()->position()).x;
    // The right edge itself is already outside: on a stage 960 wide, 960 gives 1 but 0 gives 0.
    return x < 0 ? -1 : x >= script.stage->width() ? 1 : 0;
}

Locator::Aim Locator::aim(const Script& script) const { return locate(script, hitTest_); }
Locator::Aim Locator::centre(const Script& script) const { return locate(script, false); }

Locator::Aim Locator::locate(const Script& script, bool hitTest) const {
    const Stage& stage = *script.stage;
    const Rectangle screen{0, 0, stage.width(), stage.height()};
    const auto blocked = [&](const std::string& why) { return Aim{std::nullopt, '"' + name_ + "\" " + why}; };

    if (kind_ == Kind::ViewportPoint || kind_ == Kind::ScenePoint) {
        const Point viewport = kind_ == Kind::ScenePoint ? script.shellApi->sceneToGlobal(point_) : point_;
        // Pointers work in stage coordinates: at a viewport scale of 2, the point 300 200 becomes
        // 600 400.
        const Point point = viewport * script.shellApi->viewportScale;
        return screen.contains(point) ? Aim{point} : blocked("is off screen");
    }

    const Objects objects = find(script);
    // A target that lies to one side passes this test even without a visible object. The loop
    // below then has nothing to try, and the answer is "is off screen".
    if (objects.empty() && !side(script))
        return blocked(findEntities(script, name_).empty() ? "is not on screen" : "is hidden");
    Aim failure = blocked("is off screen");
    for (const Ref<DisplayObject>& object : objects) {
        // Clipping comes before aiming, so the centre of a half-visible object is that of its
        // visible part.
        const Rectangle box = pressableBounds(*object).intersection(screen);
        if (box.empty()) continue;
        if (!hitTest) return {box.center()};
        if (const std::optional<Point> point = findHitPoint(stage, *object, box)) return {point};
        const DisplayObject* hit = HitTester::find(stage, box.center());
        // This does not end the search, since a later match may still be reachable. If none is,
        // the reason given is that of the last match on screen.
        failure = blocked("is covered or takes no taps: a tap there reaches " + (hit ? pathOf(*hit) : "nothing"));
    }
    return failure;
}

} // namespace devtools

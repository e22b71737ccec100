#pragma once
// A Thing is a handle to an entity, with the verbs that scene scripts use:
//
//     Thing lamp = clip(this, layer, "lamp");
//     lamp.onClick(this, &Street::lit);
//     await(lamp.move(0.5, {.y = lamp.y() - 200, .ease = Ease::BackOut}));
//     lamp.play("glow");
//
// A Thing whose entity is missing accepts every call, warns, and completes in the next frame: missing art never stops a
// scene.

#include "game/gameNamespace.h"
#include "platform/base/Done.h"
#include "platform/base/geometry.h"
#include "platform/data/numbers.h"
#include "platform/tween/Ease.h"
#include "vessa/Entity.h"

namespace platform {
class Container;
}
namespace engine {
class Display;
class Group;
class Interaction;
class Spatial;
} // namespace engine

namespace game {

class Thing;
class Timeline;

struct Place : Point { // A position taken from a Thing or a point. A NaN coordinate is left unchanged.
    Place(const Thing&);
    Place(Point p) : Point(p) {}
    Place(double x, double y) : Point{x, y} {}
};

struct Move { // The targets of a tween. Only the given properties change.
    double x = notGiven, y = notGiven, rotation = notGiven;
    double scale = notGiven; // Sets both axes and keeps any mirroring.
    double scaleX = notGiven, scaleY = notGiven;
    double alpha = notGiven;
    Ease ease = {};
    double delay = 0;
};

// A line across the scene, and the side of it that counts. Give exactly one: {.rightOf = 730}.
struct Crossing {
    double leftOf = notGiven, rightOf = notGiven, above = notGiven, below = notGiven;
};

class Thing {
public:
    Thing() = default;
    Thing(const Ref<Entity>& entity, std::string_view name = ""); // The name is used in log messages.

    // True if the entity exists and has not been removed.
    explicit operator bool() const { return entity_ && entity_->group; }
    operator const Ref<Entity>&() const { return entity_; }
    operator Entity*() const { return entity_; }
    Entity* operator->() const { return entity_.operator->(); }

    const std::string& name() const { return name_; }

    double x() const; // Returns NaN if the entity is missing.
    double y() const;
    void put(const Place&) const;
    Done move(double seconds, const Move& to) const;
    Done passes(const Crossing& line) const; // Completes when the thing is on that side, even if it is there already.

    double width() const; // The size of the art in the scene. These getters return NaN if the entity is missing.
    double height() const;
    double rotation() const; // In degrees, clockwise.
    void setRotation(double degrees) const;
    void setScale(double scale) const; // Keeps any mirroring.

    void show(bool show = true) const;
    void hide() const { show(false); }
    // Takes the thing out of the scene for now, or brings it back as it was: while it is absent it is hidden, nothing
    // collides with it, and it neither takes taps nor goes on with what it was doing.
    void setPresent(bool present) const;
    void setAlpha(double alpha) const;
    void toFront() const;
    void toBack() const;
    // Its art, to look up parts of it, or to change what has no word. An empty container stands in for missing art.
    Ref<Container> art() const;
    // Lets it go on off screen. What lies inside other art needs this, too: its place there is no place of the scene.
    void stayAwake() const;

    Done play(std::string_view label = "") const; // Completes when the timeline stops or ends.
    void stop(std::string_view label = "") const; // Without a label it stays as it is.
    void stop(int frame) const;                   // The first frame is 0.
    int frameCount() const;                       // Returns 0 if it has no timeline.
    Done reaches(std::string_view label) const;

    void onClick(Callback<Entity&> callback) const; // Calls the callback on every click.
    template <class T, class F, class... B> void onClick(T* owner, F callback, B... bound) const {
        onClick(Callback<Entity&>(owner, callback, std::move(bound)...));
    }
    Done clicked() const; // Completes on the next click.
    // Makes a tap lead the player to somebody else, who says what is to do first: board.leadsTo(character("teacher"))
    void leadsTo(const Thing& keeper) const;

    // Makes a tap walk the player to the thing, and calls the callback on each arrival, with the player and the thing.
    // A door no longer opens by itself after this; see Doorway.
    void onReached(Callback<Entity&, Entity&> callback) const;
    template <class T, class F, class... B> void onReached(T* owner, F callback, B... bound) const {
        onReached(Callback<Entity&, Entity&>(owner, callback, std::move(bound)...));
    }
    Done reached() const; // Does the same, and completes on the next arrival.

    // Calls the callback each time the player lands on the thing or runs into it. A thing that is no hit becomes a
    // zone.
    void onTouched(Callback<Entity&> callback) const;
    template <class T, class F, class... B> void onTouched(T* owner, F callback, B... bound) const {
        onTouched(Callback<Entity&>(owner, callback, std::move(bound)...));
    }
    Done touched() const; // Completes on the next touch.

    // Switches the thing's platform, wall, ceiling, ladder, pad or hazard off or on again. A thing that never had one
    // becomes a platform.
    void solid(bool solid = true) const;

protected:
    // Returns whether the entity exists, and warns about the action if it does not.
    bool checkExists(std::string_view action) const;
    // Keeps the entity awake off screen until `done` completes, and returns `done`.
    Done awakeUntil(const Done& done) const;

private:
    Ref<Timeline> timeline(std::string_view action) const;
    Ref<Interaction> clickInteraction() const;
    Ref<Display> display(std::string_view action) const;
    Spatial* movableSpatial(std::string_view action) const;
    Signal<Entity&, Entity&>* reachedSignal() const;
    Signal<Entity&>* touchedSignal() const;
    Ref<Entity> entity_;
    std::string name_;
};

// Returns the group's entity with that id.
Thing thing(const Group* group, std::string_view id);
// Returns a named clip of `parent`, or warns. On first use it becomes an entity with that id, stopped on its first
// frame; an entity that already has that id, such as a hit, gets the timeline instead.
Thing clip(Group* group, const Container* parent, std::string_view name);

} // namespace game

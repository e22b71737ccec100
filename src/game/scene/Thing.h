#pragma once
// Things of a scene, as the scene speaks of them:
//
//     Thing lamp = clip(this, layer, "lamp");
//     lamp.onClick(this, &Street::lit);
//     await(lamp.move(0.5, {.y = lamp.y() - 200, .ease = Ease::BackOut}));
//     lamp.play("glow");
//
// One that isn't there takes every order, traces it, and is done at once: missing art never stops a scene.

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
class Group;
class Interaction;
} // namespace engine

namespace game {

class Thing;
class Timeline;

struct Place : Point { // of a thing or a point; what is not a number stays as it is
    Place(const Thing&);
    Place(Point p) : Point(p) {}
    Place(double x, double y) : Point{x, y} {}
};

struct Move { // what it names changes
    double x = notGiven, y = notGiven, rotation = notGiven;
    double scale = notGiven; // a mirrored thing stays mirrored
    double scaleX = notGiven, scaleY = notGiven;
    double alpha = notGiven;
    Ease ease = {};
    double delay = 0;
};

class Thing {
public:
    Thing() = default;
    Thing(const Ref<Entity>& entity, std::string_view name = ""); // the name is for traces

    explicit operator bool() const { return entity_ && entity_->group; } // it is there, and was not removed
    operator const Ref<Entity>&() const { return entity_; }
    operator Entity*() const { return entity_; }
    Entity* operator->() const { return entity_.operator->(); }

    double x() const; // not a number when it isn't there
    double y() const;
    void put(const Place&) const;
    Done move(double seconds, const Move&) const;

    void show(bool show = true) const;
    void hide() const { show(false); }
    void toFront() const;
    void toBack() const;

    Done play(std::string_view label = "") const; // over when the frames rest or have come to their end
    void stop(std::string_view label = "") const;
    Done reaches(std::string_view label) const;

    void onClick(Callback<Entity&>) const; // each time
    template <class T, class F, class... B> void onClick(T* owner, F deed, B... bound) const {
        onClick(Callback<Entity&>(owner, deed, std::move(bound)...));
    }
    Done clicked() const; // the next time

protected:
    bool takes(std::string_view order) const; // false, and traced, when it isn't there

private:
    Ref<Timeline> frames(std::string_view order) const;
    Ref<Interaction> heard() const;
    Ref<Entity> entity_;
    std::string name_;
};

// The entity of that id, in the group.
Thing thing(const Group*, std::string_view id);
// A clip of the art. With its first mention it becomes an entity of that id, which stands on its first frame.
Thing clip(Group*, const Container* in, std::string_view name);

} // namespace game

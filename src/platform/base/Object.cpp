/*
 * Counts live objects by class and delays the deletion of dropped ones. Dropped objects gather in
 * one shared list, which is emptied at once if no turn is running. Life records let callbacks find
 * out that an object is gone.
 */
#include "platform/base/Object.h"

#include "platform/base/Error.h"
#include "platform/base/census.h"

#include <algorithm>

namespace platform {

namespace {
// Constant initialization makes these two usable by objects that are constructed during static
// initialization.
constinit Class plainObject{&typeid(Object)};
constinit Class* nextClass = &plainObject;

std::vector<const Object*>& dropped() {
    static auto* objects = new std::vector<const Object*>; // Leaked, because static destructors still use it.
    return *objects;
}
std::vector<Class*>& countedClasses() {
    static auto* classes = new std::vector<Class*>;
    return *classes;
}
} // namespace

Object::NextClass::NextClass(Class& c) : before(std::exchange(nextClass, &c)) {}
Object::NextClass::~NextClass() { nextClass = before; }

// Takes the announced class and resets it at once, so that member objects constructed next aren't
// counted under it.
Object::Object() : class_(std::exchange(nextClass, &plainObject)) {
    ++class_->live;
    if (!class_->counted) [[unlikely]] {
        class_->counted = true;
        countedClasses().push_back(class_);
    }
}

Object::~Object() {
    assert(count_ <= 1 && "a Ref outlives this object");
    --class_->live;
    if (life_) {
        // Watchers may still hold the Life record, so its pointer is cleared before the object
        // gives up its own watch, the 1 set in newLife.
        life_->object = nullptr;
        life_->unwatch();
    }
}

Object::Life* Object::newLife() const { return life_ = new Life{this, 1}; }

void Object::drop() const {
    // An object listed twice would be deleted twice.
    if (dropped_) return;
    dropped_ = true;
    dropped().push_back(this);
    if (!Turn::running()) Turn::freeDropped();
}

void Turn::freeDropped() {
    auto& objects = dropped();
    if (objects.empty()) return;
    ++depth_; // Destructors may drop more objects, which join the list.
    // Uses an index and rereads the size because a destructor may append to the vector and move
    // its storage.
    for (size_t i = 0; i < objects.size(); ++i) {
        const Object* object = objects[i];
        // Clearing the flag lets a later drop list the object again.
        if (object->count_) object->dropped_ = false; // It was retained again.
        else delete object;
    }
    objects.clear();
    --depth_;
}

void throwMissing(const std::type_info& type) { throw Error("No " + readableName(type) + " here"); }

std::vector<ClassCount> census() {
    std::vector<ClassCount> rows;
    for (const Class* c : countedClasses())
        if (c->live) rows.push_back({c, c->live});
    // Classes with equal counts stay in the order in which they were first counted.
    std::stable_sort(rows.begin(), rows.end(), [](auto& a, auto& b) { return a.live > b.live; });
    return rows;
}

} // namespace platform

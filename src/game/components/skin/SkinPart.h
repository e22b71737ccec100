#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Signal.h"
#include "platform/data/Value.h"
#include "vessa/Component.h"

namespace game {

// One aspect of a character's look: a part, a colour or a state. Setting its value is the only way to change what the
// character wears; the SkinSystem does the rest. The worn value may differ from the permanent one, which is saved.
class SkinPart : public Component {
public:
    static constexpr std::string_view EMPTY = "empty", DEFAULT_VALUE = "default", PREVIOUS_VALUE = "previous";

    explicit SkinPart(std::string id = "", const Value& value = {});

    std::string id;
    bool lock = false;   // While set, every change is refused.
    bool lent = false;   // It shows a talking mouth. Only permanent values are taken, and shown afterwards.
    bool hidden = false; // Another part hides this one.

    const Value& value() const { return value_; }
    const Value& permanent() const { return permanent_; }
    bool isEmpty() const { return value_ == Value(EMPTY); }
    bool isPermanent() const { return value_.equals(permanent_); }

    // Strings are lower-cased. "default" reverts to the permanent value; "previous" and invalid values are ignored.
    void setValue(const Value& value, bool permanent = true);
    // Returns whether the worn value differed from the permanent one.
    bool revertValue();
    // Makes the worn value permanent, without asking for a save.
    void confirmValue() { permanent_ = value_; }
    // Takes the part off. A required part is replaced by its default.
    void remove(bool permanent = true);

    // Whether the latest value has yet to be shown.
    bool isLoading() const { return invalidate || !pendingId.empty(); }
    // Dispatched when the latest value is shown, or has been given up. Colours and states do not dispatch it.
    Signal<SkinPart&> loaded;

    // --- For the SkinSystem
    bool invalidate = false; // The value has changed.
    bool saveValue = false;  // The permanent value has changed.
    std::string pendingId;   // The part whose files are loading.
    // Wears a substitute for a part that failed to load, whatever the lock says.
    void wearInstead(const Value& substitute) { value_ = substitute; }
    // Undoes the changes of the permanent value since the last markApplied().
    void restorePermanent();
    void markApplied() { appliedPermanent_ = permanent_; }

private:
    Value value_, permanent_, appliedPermanent_;
};

} // namespace game

#pragma once
#include "game/gameNamespace.h"
#include "platform/base/Done.h"
#include "platform/display/Clip.h"
#include "vessa/Entity.h"

namespace game {

// One tab of a TabView. A subclass draws its caption and icon in `init`.
class TabElement : public Object {
public:
    // The labels of a tab's clip: the starts of its two animations, and the looks at which they end.
    static constexpr char OPEN[] = "open", CLOSE[] = "close", OPENED[] = "opened", CLOSED[] = "closed";

    explicit TabElement(std::string id = "", std::string title = "") : id(std::move(id)), title(std::move(title)) {}

    std::string id, title;
    // The view sets these when the tab's art has loaded.
    unsigned index = 0;
    Ref<Clip> displayObject;
    Ref<Entity> buttonEntity;

    virtual void init() {} // Called when `displayObject` is set, before the button is made.

    void setOpened(bool opened = false); // Shows a look without its animation.
    // These play an animation and complete at its end, or at once if the clip lacks its labels.
    Done open() { return play(OPEN, OPENED); }
    Done close() { return play(CLOSE, CLOSED); }

private:
    Done play(const char* start, const char* end);
};

} // namespace game

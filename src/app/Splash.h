#pragma once
#include "app/appNamespace.h"
#include "platform/display/Container.h"
#include "platform/display/TextField.h"

namespace app {

// What the player sees while the game starts: a picture, and a line that says what is being done.
class Splash : public Container {
public:
    explicit Splash(Point viewport);
    void setPicture(const Ref<DisplayObject>&);
    void setText(const std::string&);

private:
    Point viewport_;
    Ref<TextField> text_;
};

} // namespace app

#pragma once
#include "app/appNamespace.h"
#include "platform/display/Container.h"
#include "platform/display/TextField.h"

namespace app {

// The splash screen: a picture and a status line.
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

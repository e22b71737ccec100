#pragma once
#include "app/appNamespace.h"
#include "platform/display/Stage.h"

#include <string>

namespace app {

// The full-screen error shown when the game can't start. It names what is missing and has a retry button. It needs no
// files.
class TryAgain : public Container {
public:
    TryAgain(const Stage&, const std::string& reason);

    Signal<> pressed;

private:
    void write(const std::string& text, double size, double y);
    void addButton(double y);

    double width_, height_; // The stage size in design units.
};

} // namespace app

#pragma once
#include "app/appNamespace.h"
#include "platform/display/Stage.h"

#include <string>

namespace app {

// Covers the screen when the game can't start, says what is missing, and has a button for another try. It needs no
// files.
class TryAgain : public Container {
public:
    TryAgain(const Stage&, const std::string& missingFile); // "" when it is no file

    Signal<> pressed;

private:
    void write(const std::string& text, double size, double y);
    void addButton(double y);

    double width_, height_; // the stage in design units
};

} // namespace app

#pragma once
#include "app/Shell.h"

namespace app {

// What all devices have in common. Each puts its own first steps before it.
class MobileShell : public Shell {
public:
    using Shell::Shell;
    void construct() override;
};

class AndroidShell : public MobileShell { // phones and tablets
public:
    using MobileShell::MobileShell;
    void construct() override;
};

class DesktopShell : public MobileShell {
public:
    using MobileShell::MobileShell;
    void construct() override;
};

} // namespace app

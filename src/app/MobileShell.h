#pragma once
#include "app/Shell.h"

namespace app {

// The start-up steps common to all devices. Subclasses queue their own first.
class MobileShell : public Shell {
public:
    using Shell::Shell;
    void construct() override;
};

class AndroidShell : public MobileShell { // For phones and tablets.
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

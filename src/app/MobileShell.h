#pragma once
#include "app/Shell.h"

namespace app {

// The start-up steps common to all devices. Subclasses queue their own first.
class MobileShell : public Shell {
public:
    using Shell::Shell;
    void construct() override;

protected:
    void queueCommonSteps();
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

class BrowserShell : public MobileShell { // Also signs in a player whom the hosting page knows.
public:
    using MobileShell::MobileShell;
    void construct() override;
};

// The base list of steps, which uses the site's remoting gateway and goes straight to the player's last scene.
class BaseShell : public Shell {
public:
    using Shell::Shell;
    void construct() override;
};

} // namespace app

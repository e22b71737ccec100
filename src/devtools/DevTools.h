#pragma once
#include "devtools/Console.h"
#include "devtools/devtoolsNamespace.h"

namespace devtools {

class PerformanceMonitor;

// The developer's tools, and the keys that open them: the console, and a monitor of frames and memory.
class DevTools : public Object {
public:
    DevTools(Container*, ShellApi*);

    const Ref<Console> console;
    void showConsole() const { console->show(); }
    void hideConsole() const { console->hide(); }
    void toggleConsole() const { console->toggle(); }

private:
    void keyReleased(const InputEvent&) const;
    void commandGiven(const CommandTable::Words&);
    void togglePerformanceMonitor();

    Ref<Container> container_;
    Ref<PerformanceMonitor> performanceMonitor_; // while it is open
};

} // namespace devtools

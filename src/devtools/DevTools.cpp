/*
 * Joins the console to the keyboard and to the performance monitor. Key releases on the container
 * toggle the console and, while it is active, run its line or walk its history. A command that the
 * console knew comes back through triggerCommand, where `fps` and `hide` are acted on.
 */
#include "devtools/DevTools.h"

#include "app/AppConfig.h"
#include "devtools/ConsoleCommand.h"
#include "devtools/PerformanceMonitor.h"
#include "game/data/ProxyUtils.h"
#include "platform/input/Keys.h"

namespace devtools {

DevTools::DevTools(Container* container, ShellApi* shellApi)
    : console(make<Console>(container, shellApi)), container_(container) {
    container->input(InputKind::KeyUp).add(this, &DevTools::keyReleased);
    console->triggerCommand.add(this, &DevTools::commandGiven);
    if (game::ProxyUtils::isTestServer(AppConfig::applicationUrl)) console->unlockConsole();
}

void DevTools::keyReleased(const InputEvent& event) const {
    // Stands before the check of active(), or the key couldn't open a hidden console.
    if (event.key == Key::GraveAccent) return console->toggle();
    if (!console->active()) return;
    if (event.key == Key::Enter) console->processCommands();
    else if (event.key == Key::Up) console->shiftCommandHistoryIndex(1);
    else if (event.key == Key::Down) console->shiftCommandHistoryIndex(-1);
}

void DevTools::commandGiven(const CommandTable::Words& words) {
    if (words[0] == ConsoleCommand::FPS) togglePerformanceMonitor();
    if (words[0] == ConsoleCommand::HIDE) console->hide();
}

void DevTools::togglePerformanceMonitor() {
    // The member is emptied before destroy(), so the next `fps` opens a new monitor.
    if (const auto open = std::exchange(performanceMonitor_, nullptr)) return open->destroy();
    performanceMonitor_ = container_->add(make<PerformanceMonitor>());
    console->hide();
}

} // namespace devtools

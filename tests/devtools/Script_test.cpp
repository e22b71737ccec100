/*
 * Runs short scripts from a file against a stage with one large box and compares the input that
 * arrives there. The script is made with the shell and gets its extra commands before construct(),
 * after which the test waits until it is over. Input events and extra commands go into one string
 * of the Listener, which thus shows their order too.
 */
#include "devtools/Script.h"

#include "platform/files/files.h"
#include "support/box.h"
#include "support/disk.h"
#include "support/wait.h"

#include <doctest/doctest.h>
#include <fmt/core.h>

using namespace devtools;

namespace {
struct Listener : Object {
    std::string told;
    void heard(const InputEvent& event) {
        told += event.kind == InputKind::Click ? fmt::format("click:{},{} ", event.position.x, event.position.y)
                                               : fmt::format("key:{} ", event.key);
    }
    void command(const std::string& line, Done&, bool& known) {
        known = line.starts_with("give");
        told += line + " ";
    }
};
} // namespace

TEST_CASE("a script plays the game, and ends with the first fault") {
    // Script coordinates are multiplied by the viewport scale of 2, so "tap 20 10" clicks at 40,
    // 20. Comments and blank lines are skipped, and a letter key has the code of its capital, 65
    // for a. After a fault nothing more runs: "key Up" leaves no 38. The unknown "fly" is still
    // told, because the listener notes a line before it is refused.
    for (const auto& [lines, told, fault] : {
             std::tuple{"# the door\n\ntap 20 10\nkey Enter\nkey a\nwait 0.01", "click:40,20 key:13 key:65 ", false},
             {"give map\nkey Up", "give map key:38 ", false},
             {"fly\nkey Up", "fly ", true},
             {"tap there\nkey Up", "", true},
             {"picture no/such/folder.png\nkey Up", "", true},
         }) {
        CAPTURE(lines);
        Disk disk;
        disk.put(disk.root / "script", lines);
        const Ref<Stage> stage = make<Stage>();
        const Ref<Shell> shell = make<Shell>(stage);
        shell->shellApi->viewportScale = 2;
        shell->shellApi->viewportWidth = shell->shellApi->viewportHeight = 50;
        const Ref<Listener> listener = make<Listener>();
        const Ref<Container> door = box(100, 100);
        stage->add(door);
        door->input(InputKind::Click).add(listener.get(), &Listener::heard);
        door->input(InputKind::KeyDown).add(listener.get(), &Listener::heard);

        const Ref<Script> script = make<Script>(disk.root / "script", shell);
        script->otherCommands = {listener.get(), &Listener::command};
        shell->construct();
        CHECK(waitUntil([&] { return script->over(); }));
        CHECK(script->failed() == fault);
        CHECK(listener->told == told);
    }
}

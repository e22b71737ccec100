#pragma once
#include "platform/base/Signal.h"
#include "platform/data/Value.h"
#include "platform/files/files.h"

#include <memory>

namespace platform {

// What this device remembers from run to run: named values of any kind that can be kept (platform/data/records.h).
// A kill at any moment leaves the state before or after a write.
class LocalStore : public Object {
public:
    static Ref<LocalStore> open(std::string_view name); // the same one as long as somebody has it

    ValueMap values;
    Signal<> writing; // now: for those who bring their values up to date only when they are needed

    size_t size() const; // in bytes; 0 when it holds nothing
    void flush();        // writes it, once for all calls of a turn; beside the game, and the newest state only
    void clear();        // the written copy too

    // For a file that goes with a store: they are written one after the other.
    static void writeBeside(std::string place, Bytes, Callback<bool&> done);

    // When the program closes or goes to the background: writes what is unwritten and waits for it.
    static void writeAll();

private:
    template <class T, class... A> friend auto make(A&&...);
    explicit LocalStore(std::string path);
    void write();
    void written();

    std::string path_;
    struct Copy;
    std::shared_ptr<Copy> last_; // that was written, or is being written
    bool asked_ = false, busy_ = false;
};

} // namespace platform

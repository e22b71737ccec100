#pragma once
#include "platform/base/Signal.h"
#include "platform/data/Value.h"
#include "platform/files/files.h"

#include <memory>

namespace platform {

// A persistent key-value store for any serialisable Value (platform/data/records.h). Writes are atomic: a crash leaves
// either the old state or the new one.
class LocalStore : public Object {
public:
    static Ref<LocalStore> open(std::string_view name); // Returns the same instance while one is alive.
    static std::string pathOf(std::string_view name);   // The native path of its file.

    ValueMap values;
    Signal<> writing; // Dispatched just before a write, so that owners can update their values lazily.

    size_t size() const; // The serialised size in bytes; 0 if the store is empty.
    void flush();        // Schedules a background write. All calls within one turn are coalesced.
    void clear();        // Also deletes the file.
    void setFileAside(); // Keeps the file as "name.damaged", for an owner that cannot use the values in it.

    bool failing() const { return failing_; } // Whether the latest write failed. The next flush() tries again.
    // These report the first write that fails, with the system's reason ("No space left on device"), and the first that
    // succeeds again.
    Signal<const std::string&> writeFailed;
    Signal<> recovered;

    // Writes a companion file, such as a backup, in order with the stores' own writes.
    static void writeBeside(std::string location, Bytes, Callback<bool&> done);

    // Writes all pending changes and blocks until they are on disk. Called on exit and on suspension.
    static void writeAll();

private:
    template <class T, class... A> friend auto make(A&&...);
    explicit LocalStore(std::string path);
    void write();
    void written(bool succeeded);

    std::string path_;
    struct Snapshot;
    std::shared_ptr<Snapshot> last_; // The most recent state handed to the writer.
    bool flushRequested_ = false, writeInProgress_ = false, failing_ = false;
};

} // namespace platform

#pragma once
// One start-up step. It ends by calling `built` or `failed`:
//
//     Story ReadWeather::build() {
//         await(shellApi->cacheFile("data/weather.xml"));
//         if (!shellApi->getFile("data/weather.xml")) co_return failed("data/weather.xml");
//         co_return built();
//     }
//
// After a failure the player may retry, and `build` runs again, so it must cope with what the first attempt left
// behind.

#include "app/appNamespace.h"
#include "engine/ShellApi.h"
#include "platform/base/Story.h"

namespace app {

class Shell;

class ShellStep : public Object {
public:
    virtual Story build() { co_return built(); }
    bool isBuilt() const { return built_; }
    const std::string& missing() const { return missing_; } // The file that the last attempt failed on.

    Signal<ShellStep&> complete;
    Shell* shell = nullptr; // Set when the step is added to a shell.
    ShellApi* shellApi = nullptr;
    int index() const;

    Stories stories{this};

protected:
    void built();                         // Reports success. Further calls do nothing.
    void failed(const std::string& file); // Reports a missing file. The retry reads it from the application folder.

private:
    bool built_ = false;
    std::string missing_;
};

} // namespace app

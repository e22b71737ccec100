#pragma once
// One step of the program's start. Its work ends with `built` or with what stood in its way:
//
//     Story ReadWeather::build() {
//         await(shellApi->cacheFile("data/weather.xml"));
//         if (!shellApi->getFile("data/weather.xml")) co_return failed("data/weather.xml");
//         co_return built();
//     }
//
// Then the player may ask for another try, and `build` runs again: it must find its way in what the first one left.

#include "app/appNamespace.h"
#include "engine/ShellApi.h"
#include "platform/base/Story.h"

namespace app {

class Shell;

class ShellStep : public Object {
public:
    virtual Story build() { co_return built(); }
    bool isBuilt() const { return built_; }
    const std::string& missing() const { return missing_; } // the file that the last try failed for

    Signal<ShellStep&> complete;
    Shell* shell = nullptr; // once it is one of its steps
    ShellApi* shellApi = nullptr;
    int index() const;

    Stories stories{this};

protected:
    void built();                         // a second time it does nothing
    void failed(const std::string& file); // the next try takes it from the application

private:
    bool built_ = false;
    std::string missing_;
};

} // namespace app

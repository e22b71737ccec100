#pragma once
#include "platform/display/clip.h"

namespace app {

using namespace platform;

// What the program shows until the game begins there: an evening at the sea, with a lantern to light.
class Beach : public Container {
public:
    explicit Beach(const std::string& content); // the folder of the art

private:
    Clip* add(const char* art, Point place, double scale = 1);
    void write();
    void hangLantern();
    void face(std::string label);
    void light();

    std::string content_;
    Container* night_ = nullptr;
    Clip* lantern_ = nullptr;
    bool lit_ = false;
};

} // namespace app

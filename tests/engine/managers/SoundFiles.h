#pragma once
#include "engine/names.h"
#include "platform/sound/sound.h"
#include "platform/sound/tone.h"

#include <chrono>
#include <string>
#include <thread>

namespace engine {

// Sound files of half a second, some of them missing. They arrive when the test says so.
struct SoundFiles : Object {
    Ref<Sound> sound;
    struct Request {
        std::string path;
        Callback<const Ref<Sound>&> answer;
    };
    std::vector<Request> requests;

    SoundFiles() {
        Sound::decode(tone(0.5), {this, &SoundFiles::decoded});
        for (int i = 0; i < 5000 && !sound; ++i) {
            Loop::runDue();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    void decoded(const Ref<Sound>& made) { sound = made; }
    void load(const std::string& path, bool, Callback<const Ref<Sound>&>& answer) {
        requests.push_back({path, std::move(answer)});
    }
    void arrive() {
        for (auto& [path, answer] : std::exchange(requests, {}))
            answer(path.find("missing") == path.npos ? sound : nullptr);
    }
};

} // namespace engine

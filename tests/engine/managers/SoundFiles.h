#pragma once
#include "engine/engineNamespace.h"
#include "platform/sound/Sound.h"
#include "platform/sound/tone.h"
#include "support/wait.h"

#include <string>

namespace engine {

// Sound files of one length, some of them missing. They arrive when the test says so.
struct SoundFiles : Object {
    Ref<Sound> sound;
    struct Request {
        std::string path;
        Callback<const Ref<Sound>&> answer;
    };
    std::vector<Request> requests;

    explicit SoundFiles(double seconds = 0.5) {
        Sound::decode(tone(seconds), {this, &SoundFiles::decoded});
        waitUntil([this] { return bool(sound); });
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

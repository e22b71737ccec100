#include "platform/files/Load.h"

#include "platform/base/workers.h"
#include "platform/clip/reader.h"
#include "platform/files/clips.h"
#include "platform/files/places.h"
#include "platform/paint/Surface.h"
#include "platform/paint/picture.h"
#include "platform/sound/Sound.h"

#include <algorithm>
#include <deque>

namespace platform {

namespace {
std::deque<Ref<Load>>& running() { // in the order of their start
    static auto* loads = new std::deque<Ref<Load>>;
    return *loads;
}
} // namespace

Load::Load(Kind kind, std::string address) : Load(kind, HttpRequest{.address = std::move(address)}) {}
Load::Load(Kind kind, HttpRequest request) : kind_(kind), request_(std::move(request)) {}

void Load::start() {
    state_ = Running;
    running().push_back(this);
    if (isWebAddress(address())) return startExchange();
    inBackground<Answer>([kind = kind_, path = nativePath(address())] { return read(kind, path); },
                         {this, &Load::arrived});
}

void Load::stop() {
    if (exchange_) exchange_->abort();
    leave();
}

void Load::leave() {
    state_ = Over;
    std::erase_if(running(), [this](auto& load) { return load.get() == this; });
    post(answerNext); // it may have been in the way
}

// --- beside the game

Load::Answer Load::read(Kind kind, const std::string& path) {
    if (kind == Art) {
        Answer answer;
        answer.content = clipOfFile(path, answer.size, answer.text);
        if (!answer.content) answer.problem = "ioError";
        if (answer.text.empty()) answer.text = "There is no such file";
        return answer;
    }
    auto bytes = readNativeFile(path);
    return bytes ? decode(kind, std::move(*bytes)) : Answer{.problem = "ioError", .text = "There is no such file"};
}

Load::Answer Load::decode(Kind kind, Bytes bytes) {
    Answer answer{.size = static_cast<double>(bytes.size())};
    std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    switch (kind) {
    case Audio: answer.sound = std::move(bytes); break;
    case Raw: answer.content = std::move(bytes); break;
    case Text: answer.content = std::string(text); break;
    case Element:
        answer.content = Xml::read(text, &answer.text);
        if (!answer.content) answer.problem = "error";
        break;
    case Picture:
        answer.picture = decodePicture(bytes, answer.text);
        if (!answer.picture) answer.problem = "ioError";
        break;
    case Art:
        answer.content = readClip(bytes, answer.text);
        if (!answer.content) answer.problem = "ioError";
        break;
    }
    return answer;
}

// --- on the game thread

void Load::startExchange() {
    exchange_ = make<HttpExchange>(request_);
    exchange_->opened.add(this, [this] { opened.dispatch(); });
    exchange_->ended.add(this, [this](int status) { answered.dispatch(status); });
    exchange_->progressed.add(this, [this](double loaded, double total) { progressed.dispatch(loaded, total); });
    exchange_->failed.add(this, [this](int, const std::string& text) { fail("ioError", text); });
    exchange_->refused.add(this, [this](const std::string& text) { fail("securityError", text); });
    exchange_->complete.add(this, [this] {
        auto bytes = std::make_shared<Bytes>(std::move(exchange_->body));
        inBackground<Answer>([kind = kind_, bytes] { return decode(kind, std::move(*bytes)); }, {this, &Load::arrived});
    });
    exchange_->start();
}

void Load::arrived(Answer& answer) {
    if (state_ != Running) return;
    answer_ = std::move(answer);
    if (answer_.picture) answer_.content = make<Surface>(answer_.picture);
    const bool isSound = kind_ == Audio && answer_.problem.empty();
    if (isSound) Sound::decode(std::move(answer_.sound), {this, &Load::soundDecoded});
    else ready();
}

void Load::soundDecoded(const Ref<Sound>& sound) {
    if (state_ != Running) return;
    answer_.content = sound;
    if (!sound) answer_.problem = "ioError", answer_.text = "This is no sound";
    ready();
}

void Load::ready() {
    state_ = Ready;
    if (exchange_) tell();
    else answerNext();
}

// One answer a turn; those behind it have turns of their own.
void Load::answerNext() {
    const auto next = std::ranges::find_if(running(), [](auto& load) { return !load->exchange_; });
    if (next != running().end() && (*next)->state_ == Ready) Ref<Load>(*next)->tell();
}

void Load::tell() {
    const auto going = [this] { return state_ == Ready; }; // a listener may stop it
    const bool wasRead = answer_.problem.empty() || answer_.size > 0;
    if (wasRead && !exchange_) opened.dispatchInTurns();
    if (wasRead && going()) progressed.dispatchInTurns(answer_.size, answer_.size);
    if (!going()) return;
    leave();
    if (answer_.problem.empty()) complete.dispatch(answer_.content);
    else failed.dispatch(answer_.problem, answer_.text);
    answer_ = {};
}

void Load::fail(std::string_view type, const std::string& text) {
    leave();
    failed.dispatch(type, text);
}

} // namespace platform

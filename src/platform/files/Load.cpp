/*
 * Takes a load from its start to a single final signal. Web addresses go through an HTTP exchange
 * and then a decoding worker; other addresses are read and decoded on a worker in one go. Both
 * paths meet in arrived(), where sounds take one more decoding step before ready(). Web results
 * are then delivered at once, while local ones wait for their turn in the list of active loads.
 * The state is checked at each step, so results that come in after stop() are dropped.
 */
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
std::deque<Ref<Load>>& activeLoads() { // In start order.
    static auto* loads = new std::deque<Ref<Load>>;
    return *loads;
}
} // namespace

Load::Load(Kind kind, std::string address) : Load(kind, HttpRequest{.address = std::move(address)}) {}
Load::Load(Kind kind, HttpRequest request) : kind_(kind), request_(std::move(request)) {}

void Load::start() {
    state_ = Running;
    // The list holds a reference, so a running load stays alive even if its creator lets go of it.
    activeLoads().push_back(this);
    if (isWebAddress(address())) return startExchange();
    inBackground<Result>([kind = kind_, path = nativePath(address())] { return read(kind, path); },
                         {this, &Load::arrived});
}

bool Load::anyInProgress() { return !activeLoads().empty(); }

void Load::stop() {
    if (exchange_) exchange_->abort();
    unregister();
}

void Load::unregister() {
    state_ = Finished;
    // Calling this for a load that is no longer listed does nothing to the list, so stop() may
    // follow a finished load.
    std::erase_if(activeLoads(), [this](auto& load) { return load.get() == this; });
    post(deliverNext); // This load may have been blocking finished ones behind it.
}

// --- on a worker thread

Load::Result Load::read(Kind kind, const std::string& path) {
    if (kind == Art) {
        Result result;
        result.content = clipOfFile(path, result.size, result.text);
        if (!result.content) result.errorType = "ioError";
        // The text is read only when an error type is set, so filling it in after a success has no
        // effect.
        if (result.text.empty()) result.text = "There is no such file";
        return result;
    }
    auto bytes = readNativeFile(path);
    return bytes ? decode(kind, std::move(*bytes)) : Result{.errorType = "ioError", .text = "There is no such file"};
}

Load::Result Load::decode(Kind kind, Bytes bytes) {
    Result result{.size = static_cast<double>(bytes.size())};
    std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    // Only the view loses the UTF-8 byte order mark. Kinds that take `bytes` get the data
    // unchanged.
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    switch (kind) {
    case Audio: result.sound = std::move(bytes); break;
    case Raw: result.content = std::move(bytes); break;
    case Text: result.content = std::string(text); break;
    case Element:
        result.content = Xml::read(text, &result.text);
        if (!result.content) result.errorType = "error";
        break;
    case Picture:
        result.picture = decodePicture(bytes, result.text);
        if (!result.picture) result.errorType = "ioError";
        break;
    case Art:
        result.content = readClip(bytes, result.text);
        if (!result.content) result.errorType = "ioError";
        break;
    }
    return result;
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
        // The closure's own copies are constant, so a captured vector could not be moved from;
        // through the shared pointer the body reaches decode() without being copied.
        auto bytes = std::make_shared<Bytes>(std::move(exchange_->body));
        inBackground<Result>([kind = kind_, bytes] { return decode(kind, std::move(*bytes)); }, {this, &Load::arrived});
    });
    exchange_->start();
}

void Load::arrived(Result& result) {
    // The load may have been stopped while the worker was busy.
    if (state_ != Running) return;
    result_ = std::move(result);
    if (result_.picture) result_.content = make<Surface>(result_.picture);
    // A sound that could not be read has nothing to decode and goes straight on to report its
    // error.
    const bool isSound = kind_ == Audio && result_.errorType.empty();
    if (isSound) Sound::decode(std::move(result_.sound), {this, &Load::soundDecoded});
    else ready();
}

void Load::soundDecoded(const Ref<Sound>& sound) {
    if (state_ != Running) return;
    result_.content = sound;
    if (!sound) result_.errorType = "ioError", result_.text = "The file is not in a supported audio format";
    ready();
}

void Load::ready() {
    state_ = Ready;
    if (exchange_) deliver();
    else deliverNext();
}

// Delivers one result per turn, so that an exception in one listener does not affect the next load.
void Load::deliverNext() {
    // The first pass considers files other than sounds, the second only sounds. Each looks just at
    // the oldest local load of its group: if A is still running and B behind it is ready, B waits
    // until A is unregistered, which posts another call.
    for (const bool sound : {false, true}) {
        const auto next = std::ranges::find_if(
            activeLoads(), [sound](auto& load) { return !load->exchange_ && (load->kind_ == Audio) == sound; });
        // The temporary reference keeps the load alive while deliver() takes it off the list.
        if (next != activeLoads().end() && (*next)->state_ == Ready) return Ref<Load>(*next)->deliver();
    }
}

void Load::deliver() {
    const auto active = [this] { return state_ == Ready; }; // A listener may call stop().
    // A file that was read but could not be decoded has a size above 0, so it still reports
    // `opened` and `progressed` before `failed`. A missing file reports only `failed`.
    const bool wasRead = result_.errorType.empty() || result_.size > 0;
    if (wasRead && !exchange_) opened.dispatchInTurns();
    if (wasRead && active() && request_.saveTo.empty()) progressed.dispatchInTurns(result_.size, result_.size);
    if (!active()) return;
    // Listeners of the final signal already see this load as finished, so anyInProgress() no
    // longer counts it.
    unregister();
    if (result_.errorType.empty()) complete.dispatch(result_.content);
    else failed.dispatch(result_.errorType, result_.text);
    // A load that its owner keeps would otherwise hold on to the content.
    result_ = {};
}

// Errors of the exchange come here directly, without passing through ready(), because there is no
// result to deliver.
void Load::fail(std::string_view type, const std::string& text) {
    unregister();
    failed.dispatch(type, text);
}

} // namespace platform

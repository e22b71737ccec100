#pragma once
// Loads and decodes a file or a URL. Both happen on worker threads; the signals are dispatched on the game thread.
//
//     auto load = make<Load>(Load::Picture, "app:/assets/ui/cursor.png");
//     load->complete.add(this, &Cursor::arrived);
//     load->start();

#include "platform/files/Content.h"
#include "platform/files/files.h"
#include "platform/net/http.h"

namespace platform {

struct Pixels;

class Load : public Object {
public:
    enum Kind : uint8_t { Raw, Text, Element, Picture, Art, Audio };
    Load(Kind, std::string address); // The address is a location (places.h) or a URL.
    Load(Kind, HttpRequest);

    // The signals are dispatched in this order. None follows `complete`, `failed` or a call of stop().
    Signal<> opened;
    Signal<int> answered;              // Carries the HTTP status; URLs only.
    Signal<double, double> progressed; // Carries the bytes loaded and the total, which is 0 if unknown.
    Signal<const Content&> complete;
    // Carries the error type ("ioError", "securityError", or "error" for malformed XML) and a message.
    Signal<std::string_view, const std::string&> failed;

    // Starts the load; call it only once. Local files complete in the order in which they were started. Sounds keep
    // that order only among themselves: they are slow to decode, and would hold up the files behind them.
    void start();
    void stop();
    static bool anyInProgress(); // Whether any load has been started and has not finished.

    const std::string& address() const { return request_.address; }

private:
    struct Result {
        Content content;
        std::shared_ptr<Pixels> picture = nullptr; // Like the sound, it is turned into an Object on the game thread.
        Bytes sound = {};
        double size = 0;
        std::string_view errorType = {}; // The error type; empty on success.
        std::string text = {};
    };
    static Result read(Kind, const std::string& path); // These two run on a worker thread.
    static Result decode(Kind, Bytes);
    static void deliverNext();
    void startExchange();
    void arrived(Result&);
    void soundDecoded(const Ref<Sound>&);
    void ready();
    void deliver();
    void fail(std::string_view type, const std::string& text);
    void unregister();

    Kind kind_;
    HttpRequest request_;
    Ref<HttpExchange> exchange_;
    Result result_;
    enum State : uint8_t { Waiting, Running, Ready, Finished } state_ = Waiting;
};

} // namespace platform

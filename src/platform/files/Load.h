#pragma once
// Loads a file or a web address and makes of it what the game can use. Reading and decoding happen beside the game.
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
    Load(Kind, std::string address); // a place (places.h) or a web address
    Load(Kind, HttpRequest);

    // In this order; after `complete` or `failed` nothing comes any more, and nothing after stop().
    Signal<> opened;
    Signal<int> answered;              // with the status of a web address
    Signal<double, double> progressed; // bytes loaded, and in all; 0: unknown
    Signal<const Content&> complete;
    // "ioError", "securityError", or "error" when a document is none; and a text.
    Signal<std::string_view, const std::string&> failed;

    // Once. Files of this device answer in the order in which their loads were started.
    void start();
    void stop();

    const std::string& address() const { return request_.address; }

private:
    struct Answer {
        Content content;
        std::shared_ptr<Pixels> picture = nullptr; // becomes content on the game thread, as the sound does
        Bytes sound = {};
        double size = 0;
        std::string_view problem = {}; // its type
        std::string text = {};
    };
    static Answer read(Kind, const std::string& path); // both for workers
    static Answer decode(Kind, Bytes);
    static void answerNext();
    void startExchange();
    void arrived(Answer&);
    void soundDecoded(const Ref<Sound>&);
    void ready();
    void tell();
    void fail(std::string_view type, const std::string& text);
    void leave();

    Kind kind_;
    HttpRequest request_;
    Ref<HttpExchange> exchange_;
    Answer answer_;
    enum State : uint8_t { Waiting, Running, Ready, Over } state_ = Waiting;
};

} // namespace platform

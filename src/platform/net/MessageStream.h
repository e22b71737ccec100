#pragma once
// A TCP connection that carries messages, each preceded by its length. Nothing blocks: the owner calls poll() regularly
// and then takes what has arrived. Input that it does not take stays with the sender, so the memory used is bounded.
//
//     stream.poll();
//     while (const auto message = stream.receive()) handle(*message);
//     if (stream.state() == MessageStream::Closed) trace("{}", stream.error());

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

class MessageStream {
    struct Link;

public:
    class Listener;
    enum State { Connecting, Open, Closed };

    static constexpr size_t maxMessageSize = 64 << 10; // A longer incoming message closes the stream.
    static constexpr size_t maxUnsent = 1 << 20;       // So does a peer that leaves more than this unread.

    MessageStream(const std::string& host, uint16_t port); // Starts to connect.
    explicit MessageStream(std::shared_ptr<Link> accepted);
    MessageStream(const MessageStream&) = delete;
    ~MessageStream();

    // Advances the connecting and the sending, and reads at most one longest message's worth of input.
    void poll();
    // Gives the next complete message. The view lasts until the next poll().
    [[nodiscard]] std::optional<std::string_view> receive();
    // Returns false if the message is too long or the stream is not open.
    bool send(std::string_view message);

    // The stream counts as open until the messages that came before its end have been taken.
    [[nodiscard]] State state() const;
    [[nodiscard]] const std::string& error() const; // Why the stream has closed.

private:
    std::shared_ptr<Link> link_; // Shared with the operations in progress.
};

// A listening socket.
class MessageStream::Listener {
public:
    // Takes a numeric address, and port 0 for any free one. Throws if it can't listen there.
    Listener(const std::string& address, uint16_t port);
    ~Listener();

    [[nodiscard]] uint16_t port() const;
    [[nodiscard]] std::unique_ptr<MessageStream> accept(); // Null if no connection is waiting.

private:
    struct Acceptor;
    std::unique_ptr<Acceptor> acceptor_;
};

} // namespace platform

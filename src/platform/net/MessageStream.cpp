/*
 * Moves length-prefixed messages over a non-blocking TCP socket. The connection's state lives in a
 * Link, which the pending Asio handlers share, so it can outlast its stream. While connecting,
 * poll() runs those handlers; once open, it sends what is left in the output and reads into the
 * input, from which receive() cuts messages. A closed link keeps its input, so messages that
 * arrived before the end can still be taken.
 */
#include "platform/net/MessageStream.h"

#include <asio/connect.hpp>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <fcntl.h>

namespace platform {

namespace {

using asio::ip::tcp;

constexpr size_t lengthSize = 4; // The length before each message is big-endian.

// Runs the operations that open connections. It is never destroyed, since that would wait for a name lookup that hangs.
asio::io_context& ioContext() {
    static auto* context = new asio::io_context(1);
    return *context;
}

} // namespace

struct MessageStream::Link {
    tcp::resolver resolver{ioContext()};
    tcp::socket socket{ioContext()};
    State state = Connecting;
    std::string error;
    std::string input, output;
    size_t taken = 0; // The bytes at the start of `input` that receive() has given out.

    // Runs for outgoing and accepted connections alike. A stream closed in the meantime stays
    // closed, because a late result finds another state than Connecting.
    void opened(std::error_code result) {
        if (state != Connecting) return;
        if (!result) socket.non_blocking(true, result);
        if (result) return close(result.message());
        // The results of these two options are not examined, since the connection works without
        // them. Without the delay, small messages leave at once instead of being gathered.
        socket.set_option(tcp::no_delay(true), result);
        socket.set_option(tcp::socket::keep_alive(true), result);
        // Keeps programs started by this process from inheriting the socket.
        fcntl(socket.native_handle(), F_SETFD, FD_CLOEXEC);
        state = Open;
    }

    // The first reason wins, as later calls return at once. Cancelling the lookup makes its
    // handler run with an error, which then changes nothing.
    void close(std::string reason) {
        if (state == Closed) return;
        state = Closed;
        error = std::move(reason);
        output = {};
        std::error_code ignored;
        resolver.cancel();
        socket.close(ignored);
    }

    void read() {
        // Taken bytes are erased only here, which keeps the views from receive() valid until the
        // next read.
        input.erase(0, std::exchange(taken, 0));
        char buffer[lengthSize + maxMessageSize];
        // The input never grows beyond 65540 bytes, one prefix plus the longest message. With
        // 60000 bytes still waiting, at most 5540 more are read; the rest stays in the system's
        // buffers and slows the sender down.
        if (input.size() == sizeof buffer) return;
        std::error_code result;
        input.append(buffer, socket.read_some(asio::buffer(buffer, sizeof buffer - input.size()), result));
        if (result == asio::error::eof) close("closed by the other side");
        else if (result && result != asio::error::would_block) close(result.message());
    }

    // A failure is left for read() to find, after the input that came before it.
    void write() {
        if (output.empty()) return;
        std::error_code ignored;
        // The socket may accept only part of the output, or nothing on an error. What it did not
        // accept stays for the next call.
        output.erase(0, socket.write_some(asio::buffer(output), ignored));
    }

    // The length that the next message declares, once that has arrived.
    std::optional<size_t> nextLength() const {
        if (input.size() - taken < lengthSize) return std::nullopt;
        size_t length = 0;
        // The bytes 0, 0, 1, 2 give 1 * 256 + 2 = 258. The cast stops a negative char from setting
        // the higher bits.
        for (size_t i = 0; i < lengthSize; ++i) length = length << 8 | static_cast<uint8_t>(input[taken + i]);
        return length;
    }

    bool hasMessage() const {
        const std::optional<size_t> length = nextLength();
        // A known length proves that the four prefix bytes are there, so the unsigned subtraction
        // can't wrap.
        return length && *length <= input.size() - taken - lengthSize;
    }
};

MessageStream::MessageStream(const std::string& host, uint16_t port) : link_(std::make_shared<Link>()) {
    // The handler holds the link, not the stream, so destroying the stream while connecting leaves
    // it valid. The extra parameter takes the endpoint that connecting to a list of results also
    // passes.
    const auto opened = [link = link_](std::error_code result, auto&&...) { link->opened(result); };
    std::error_code notNumeric;
    const asio::ip::address address = asio::ip::make_address(host, notNumeric);
    if (!notNumeric) {
        link_->socket.async_connect({address, port}, opened);
        return;
    }
    const auto resolved = [link = link_, opened](std::error_code result, const tcp::resolver::results_type& found) {
        if (result) link->close(result.message());
        // Without this test, a stream destroyed during the lookup would still go on to connect.
        if (link->state == Connecting) asio::async_connect(link->socket, found, opened);
    };
    link_->resolver.async_resolve(host, std::to_string(port), resolved); // Asio runs the lookup on its own thread.
}

MessageStream::MessageStream(std::shared_ptr<Link> accepted) : link_(std::move(accepted)) { link_->opened({}); }

MessageStream::~MessageStream() { link_->close({}); }

void MessageStream::poll() {
    if (link_->state == Connecting) {
        // An io_context that has run out of work stays stopped and would run nothing more until
        // restarted. It is shared, so this also advances other streams that are connecting.
        ioContext().restart();
        ioContext().poll();
    } else if (link_->state == Open) {
        // Writing comes first because read() is what notices a failed connection.
        link_->write();
        link_->read();
    }
}

std::optional<std::string_view> MessageStream::receive() {
    const std::optional<size_t> length = link_->nextLength();
    // An empty optional compares as less than any number, so an incomplete prefix does not close
    // the stream. An excessive length can never fit the input, so the next line returns nothing.
    if (length > maxMessageSize) link_->close("a message is too long");
    if (!link_->hasMessage()) return std::nullopt;
    const size_t start = link_->taken + lengthSize;
    link_->taken = start + *length;
    return std::string_view(link_->input).substr(start, *length);
}

bool MessageStream::send(std::string_view message) {
    // The limit is tested before the message is added, so the output can exceed it by one message
    // and its prefix.
    if (link_->output.size() > maxUnsent) link_->close("the other side does not read");
    if (link_->state != Open || message.size() > maxMessageSize) return false;
    // Writes the highest byte first, with i running from 3 down to 0: a size of 258 becomes 0, 0,
    // 1, 2.
    for (size_t i = lengthSize; i--;) link_->output += static_cast<char>(message.size() >> 8 * i);
    link_->output += message;
    link_->write();
    return true;
}

// Can report Open for a link that has already closed while messages remain, and send() returns
// false then.
MessageStream::State MessageStream::state() const { return link_->hasMessage() ? Open : link_->state; }
const std::string& MessageStream::error() const { return link_->error; }

struct MessageStream::Listener::Acceptor : tcp::acceptor {
    using tcp::acceptor::acceptor;
};

MessageStream::Listener::Listener(const std::string& address, uint16_t port)
    : acceptor_(std::make_unique<Acceptor>(ioContext(), tcp::endpoint(asio::ip::make_address(address), port))) {
    acceptor_->non_blocking(true);
}

// Defined here because deleting the acceptor needs its complete type.
MessageStream::Listener::~Listener() = default;

uint16_t MessageStream::Listener::port() const { return acceptor_->local_endpoint().port(); }

std::unique_ptr<MessageStream> MessageStream::Listener::accept() {
    std::error_code result;
    tcp::socket socket = acceptor_->accept(result);
    // No waiting connection shows up as an error of the non-blocking acceptor, so it gives null
    // just as a real failure does.
    if (result) return nullptr;
    const auto link = std::make_shared<Link>();
    link->socket = std::move(socket);
    return std::make_unique<MessageStream>(link);
}

} // namespace platform

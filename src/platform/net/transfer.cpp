/*
 * Runs one HTTP request through curl and reports its course to an HttpExchange. prepare configures
 * the handle, whose callbacks then lead to connected, headerLine, receive and progress, and finish
 * closes the transfer with its result. None of these touches the exchange directly: they queue
 * events through postEvent, which drops them once the exchange is gone. Redirects and interim
 * responses stay hidden, so listeners see the final answer.
 */
#include "platform/base/workers.h"
#include "platform/net/Network.h"

#include <algorithm>

namespace platform {

namespace {
constexpr long connectTimeout = 30; // In seconds.

bool redirects(long status) {
    return status == 301 || status == 302 || status == 303 || status == 307 || status == 308;
}

std::string oneLine(std::string text) { // Prevents header injection.
    std::erase_if(text, [](char c) { return c == '\r' || c == '\n'; });
    return text;
}
} // namespace

Transfer::~Transfer() {
    // The handle still refers to the header list, so it is cleaned up before the list is freed.
    curl_easy_cleanup(curl);
    curl_slist_free_all(headers);
}

template <class F> void Transfer::postEvent(F event) {
    // The captured pointer keeps the transfer alive until the event has run. The exchange is
    // looked up at that time, not when the event is queued, and the local reference lets the
    // finish event clear self->exchange while still using it.
    post([self = shared_from_this(), event] {
        if (const Ref<HttpExchange> alive = self->exchange) event(*self, *alive);
    });
}

void Transfer::prepare() {
    if (!request.saveTo.empty()) file.open(request.saveTo, std::ios::binary);
    curl = curl_easy_init();
    // curl_easy_setopt is variadic and converts nothing, so a number must have exactly the type
    // its option expects. That is why the values below are written as 1L or cast to long or
    // curl_off_t.
    const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(curl, option, value); };
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_ERRORBUFFER, error);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_URL, request.address.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, request.carriesSecrets ? "https" : "http,https");
    set(CURLOPT_FOLLOWLOCATION, request.followsRedirects ? 1L : 0L);
    set(CURLOPT_MAXREDIRS, 10L);
    set(CURLOPT_MAXFILESIZE_LARGE, static_cast<curl_off_t>(request.maxResponseSize));
    set(CURLOPT_CONNECTTIMEOUT, connectTimeout);
    set(CURLOPT_TIMEOUT, static_cast<long>(request.maxSeconds)); // 0 means none.
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, static_cast<long>(request.saveTo.empty() ? Patience::other : Patience::download));

    // HEAD needs its own option, because as a mere custom method curl would wait for a body that
    // never comes.
    if (request.method == "POST") set(CURLOPT_POST, 1L);
    else if (request.method == "HEAD") set(CURLOPT_NOBODY, 1L);
    else if (request.method != "GET") set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
    // A POST sets these even when its body is empty, so that it sends a length of 0 instead of
    // asking a read callback for data. curl does not copy the body, so request.body must stay
    // unchanged until the transfer ends.
    if (request.method == "POST" || !request.body.empty()) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        set(CURLOPT_POSTFIELDS, request.body.data());
    }
    headers = curl_slist_append(headers, "Expect:"); // Disables "Expect: 100-continue".
    for (const HttpHeader& h : request.headers)
        headers = curl_slist_append(headers, (oneLine(h.name) + ": " + oneLine(h.value)).c_str());
    set(CURLOPT_HTTPHEADER, headers);

    using Data = size_t (*)(char*, size_t, size_t, Transfer*);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_HEADERFUNCTION, Data([](char* data, size_t, size_t size, Transfer* self) {
            // Returning less than the given size would make curl abort the transfer.
            self->headerLine({data, size});
            return size;
        }));
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_WRITEFUNCTION,
        Data([](char* data, size_t, size_t size, Transfer* self) { return self->receive(data, size) ? size : 0; }));
    set(CURLOPT_PREREQDATA, this);
    set(CURLOPT_PREREQFUNCTION, curl_prereq_callback([](void* self, char*, char*, int, int) {
            return static_cast<Transfer*>(self)->connected();
        }));
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFODATA, this);
    set(CURLOPT_XFERINFOFUNCTION,
        curl_xferinfo_callback([](void* self, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
            return static_cast<Transfer*>(self)->progress(static_cast<double>(now), static_cast<double>(total));
        }));
}

bool Transfer::receive(const char* data, size_t size) {
    received += size;
    // With a limit of 100, chunks of 60 and 50 bytes stop here at 110. The write callback then
    // returns 0, which curl reports as a write error, and finish replaces that with the size
    // error.
    if (received > request.maxResponseSize) return false;
    if (!request.saveTo.empty()) return file.write(data, static_cast<std::streamsize>(size)).good();
    curl_off_t announced = 0; // curl has checked it against the limit.
    if (body.empty() && !curl_easy_getinfo(curl, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &announced) && announced > 0)
        body.reserve(static_cast<size_t>(announced));
    body.insert(body.end(), data, data + size);
    return true;
}

int Transfer::connected() {
    // curl calls this again for a followed redirect, so the flag limits the event to the first
    // request.
    if (!std::exchange(opened, true)) postEvent([](Transfer&, HttpExchange& e) { e.opened.dispatch(); });
    return CURL_PREREQFUNC_OK;
}

void Transfer::headerLine(std::string_view line) {
    while (line.ends_with('\n') || line.ends_with('\r')) line.remove_suffix(1);
    // A status line starts a new response, so headers of an earlier redirect or interim response
    // are discarded.
    if (line.starts_with("HTTP/")) return responseHeaders.clear();
    if (const size_t colon = line.find(':'); colon != line.npos) {
        // For a header without a value the search finds nothing, and the cap turns that into an
        // empty string.
        const size_t value = std::min(line.find_first_not_of(" \t", colon + 1), line.size());
        responseHeaders.push_back({std::string(line.substr(0, colon)), std::string(line.substr(value))});
    }
    if (!line.empty()) return;

    long status = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    // A 302 that will be followed is not reported, but one without a location is final and is.
    const bool interim = status < 200 || (request.followsRedirects && redirects(status) &&
                                          !headerOf(responseHeaders, "location").empty());
    if (!interim)
        postEvent([status, headers = responseHeaders](Transfer&, HttpExchange& e) {
            e.status_ = static_cast<int>(status);
            e.answered.dispatch(e.status_, headers);
        });
}

int Transfer::progress(double now, double all) {
    if (now == loaded && all == total) return 0;
    loaded = now;
    total = all;
    // At most one progress event waits at a time, and it reads the latest numbers when it runs. It
    // clears the flag first, so that a later change queues a new event.
    if (!progressQueued.exchange(true))
        postEvent([](Transfer& self, HttpExchange& e) {
            self.progressQueued = false;
            e.progressed.dispatch(self.loaded, self.total);
        });
    return 0;
}

void Transfer::finish(CURLcode code) {
    // Closing writes out buffered data and can fail itself, so the stream is checked afterwards.
    // The check also catches a file that could not be opened.
    if (file.is_open()) file.close();
    if (code == CURLE_OK && file.fail()) code = CURLE_WRITE_ERROR;
    if (received > request.maxResponseSize) {
        // The error buffer describes the aborted write, so it is emptied to let the text for the
        // new code be used.
        code = CURLE_FILESIZE_EXCEEDED;
        *error = 0;
    }
    // The status stays 0 if no response arrived. An HTTP error such as 404 is no curl error and
    // ends with CURLE_OK.
    long status = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    const std::string problem = code == CURLE_OK ? "" : *error ? error : curl_easy_strerror(code);
    postEvent([=, status = static_cast<int>(status)](Transfer& self, HttpExchange& e) {
        // Events that run after this one find no exchange and do nothing.
        self.exchange = nullptr;
        e.finish(status, std::move(self.body), code, problem);
    });
}

} // namespace platform

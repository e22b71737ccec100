/*
 * Runs a single load: it prepares the address, passes the signals of a Load on to its own
 * listeners, and builds the content when the data has arrived. A load ends in complete(), fail()
 * or stop(), and each of these calls answered(), which gives up the references that kept the
 * loader alive. Listeners may stop or restart the loader during a dispatch, so the state is
 * checked again afterwards.
 */
#include "org/fetchwell/BaseLoader.h"

#include "org/fetchwell/Fetchwell.h"
#include "org/fetchwell/URLParser.h"
#include "platform/base/Clock.h"
#include "platform/data/form.h"
#include "platform/files/places.h"

#include <fmt/format.h>
namespace fetchwell {

BaseLoader::BaseLoader(std::string_view type, Load::Kind kind, HttpRequest request, std::string id)
    : ILoader(type, std::move(id), std::move(request)), kind_(kind) {}

void BaseLoader::start() {
    // The stop() below clears self_ and outermost_, so this holds on to the outermost loader until
    // they are set again.
    const Ref<ILoader> group = outermost_; // This may be the last reference.
    if (std::exchange(invoked_, false)) stop();
    invoked_ = true;
    stopped_ = false;

    // While it loads, the loader refers to itself and to its outermost parent, so neither goes
    // away if the caller keeps no reference.
    self_ = outermost_ = this;
    while (ILoader* group = outermost_->parent()) outermost_ = group;
    ILoader::start();
    if (!invoked_ || stopped_) return; // A listener stopped it.

    // A copy, so that request_ keeps its address for a retry. The local "data/a.xml?ck=5" is
    // loaded as "app:/data/a.xml".
    HttpRequest request = request_;
    std::string& address = request.address;
    if (!isWebAddress(address)) {
        address = address.substr(0, address.find('?')); // Local files have no query string.
        if (!address.starts_with("app:/") && !address.starts_with("app-storage:/")) address.insert(0, "app:/");
    }
    load_ = make<Load>(kind_, std::move(request));
    // The listeners must be in place before the load starts, or early signals would be missed.
    listen();
    load_->start();
}

void BaseLoader::listen() {
    load_->opened.add(this, [this] {
        stats_.open();
        inProgress_ = true;
        onOpen.dispatch(this);
    });
    load_->progressed.add(this, [this](double loaded, double total) {
        stats_.update(loaded, total);
        onProgress.dispatch(this, stats_);
    });
    load_->answered.add(this, [this](int status) { onHttpStatus.dispatch(this, status); });
    load_->complete.add(this, &BaseLoader::complete);
    load_->failed.add(this, &BaseLoader::fail);
}

void BaseLoader::complete(const Content& loaded) {
    std::string problem;
    // build() reports a failure by filling in `problem`. Its type "error" rules out a retry.
    const Content result = build(loaded, problem);
    if (!problem.empty()) return fail("error", problem);
    data_ = result;
    stats_.done();
    onProgress.dispatch(this, stats_);
    if (stopped_ || !invoked_) return; // That listener stopped it.
    inProgress_ = failed_ = false;
    loaded_ = true;
    // Cleared before the dispatch, so that a load found by answered() can only come from a restart
    // by a listener.
    load_ = nullptr;
    onComplete.dispatch(this, result);
    answered();
}

void BaseLoader::fail(std::string_view type, const std::string& message) {
    if (type != "error") {
        // With RETRIES at 3 and a tally of 0, two failures start again and the third is reported:
        // three attempts in all.
        if (retryTally_ + 1 < getParam(Param::RETRIES).number()) {
            ++retryTally_;
            return start();
        }
        inProgress_ = false;
        failed_ = true;
    }
    load_ = nullptr;
    onError.dispatch(this, type, message, *this);
    answered();
}

void BaseLoader::answered() {
    if (!load_) self_ = outermost_ = nullptr; // Unless a listener has restarted it.
}

void BaseLoader::stop() {
    // load_ is emptied first, so that answered() sees no load and lets go.
    if (const Ref<Load> load = std::exchange(load_, nullptr)) load->stop();
    ILoader::stop();
    answered();
}

void BaseLoader::setParam(std::string_view name, const Value& value) {
    if (name == Param::BASE) {
        // The base goes only before an address without a host, and no slash is added between them.
        if (value.text().empty() || !URLParser(request_.address).host.empty()) return;
        request_.address.insert(0, value.text());
    }
    if (name == Param::PREVENT_CACHE && !value.none()) setPreventCache(value.flag());
    if (name == Param::HEADERS) {
        // New headers replace the earlier ones.
        request_.headers.clear();
        for (const auto& [header, text] : value.map()) request_.headers.push_back({header, text.text()});
    }
    ILoader::setParam(name, value);
}

void BaseLoader::setPreventCache(bool prevent) {
    std::string& address = request_.address;
    const bool has = address.find("ck=") != address.npos;
    const size_t query = address.find('?');
    // "a.xml" gets "?ck=" and the time in milliseconds, "a.xml?x=1" gets "&ck=". An address that
    // already contains "ck=" stays as it is.
    if (prevent && !has) address += fmt::format("{}ck={}", query == address.npos ? '?' : '&', Clock::sinceEpoch());
    if (prevent || !has || query == address.npos) return;
    // To remove it, the query is parsed and written again without "ck"; "a.xml?ck=5" becomes
    // "a.xml", without the question mark.
    ValueMap variables = readForm(std::string_view(address).substr(query + 1)).value_or(ValueMap());
    variables.erase("ck");
    address.resize(query);
    if (!variables.empty()) address += '?' + toForm(variables);
}

} // namespace fetchwell

#pragma once
// The loaders' signals. Each passes itself to its listeners, who read the sender and the payload from it:
//
//     loader->onProgress.add(this, &ProgressBox::fill);
//     void ProgressBox::fill(ProgressSignal& signal) { bar->setScaleX(signal.progress / 100); }

#include "org/fetchwell/LoaderStats.h"
#include "platform/base/Signal.h"

#include <string>

namespace fetchwell {

class ILoader;

template <class Self, class... A> class SenderSignal : public platform::Signal<Self&, A...> {
public:
    ILoader* loader = nullptr; // The sender of the latest dispatch.

protected:
    void emit(ILoader* from, A... values) {
        loader = from;
        platform::Signal<Self&, A...>::dispatch(static_cast<Self&>(*this), values...);
    }
};

template <class... A> class LoaderSignal : public SenderSignal<LoaderSignal<A...>, A...> {
public:
    void dispatch(ILoader* from, A... values) { this->emit(from, values...); }
};

class ProgressSignal : public SenderSignal<ProgressSignal>, public LoadFigures {
public:
    void dispatch(ILoader* from, const LoadFigures& figures) {
        LoadFigures::operator=(figures);
        emit(from);
    }
};

// The type is "ioError" or "securityError" if no data arrived, and "error" if the data is malformed. A group passes the
// child that failed.
class ErrorSignal : public SenderSignal<ErrorSignal, ILoader&> {
public:
    std::string type, message;

    void dispatch(ILoader* from, std::string_view t, std::string_view text, ILoader& failed) {
        type = t;
        message = text;
        emit(from, failed);
    }
};

class HttpStatusSignal : public SenderSignal<HttpStatusSignal> {
public:
    int status = 0;

    void dispatch(ILoader* from, int answered) {
        status = answered;
        emit(from);
    }
};

} // namespace fetchwell

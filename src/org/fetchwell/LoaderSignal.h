#pragma once
// What loaders tell. Each signal brings itself, so that a listener reads from it who spoke, and the figures:
//
//     loader->onProgress.add(this, &ProgressBox::fill);
//     void ProgressBox::fill(ProgressSignal& told) { bar->setScaleX(told.progress / 100); }

#include "org/fetchwell/LoaderStats.h"
#include "platform/base/Signal.h"

#include <string>

namespace fetchwell {

class ILoader;

template <class Self, class... A> class SpokenSignal : public platform::Signal<Self&, A...> {
public:
    ILoader* loader = nullptr; // who spoke last

protected:
    void tell(ILoader* from, A... values) {
        loader = from;
        platform::Signal<Self&, A...>::dispatch(static_cast<Self&>(*this), values...);
    }
};

template <class... A> class LoaderSignal : public SpokenSignal<LoaderSignal<A...>, A...> {
public:
    void dispatch(ILoader* from, A... values) { this->tell(from, values...); }
};

class ProgressSignal : public SpokenSignal<ProgressSignal>, public LoadFigures {
public:
    void dispatch(ILoader* from, const LoadFigures& figures) {
        LoadFigures::operator=(figures);
        tell(from);
    }
};

// Type: "ioError" and "securityError" when nothing came, "error" when it is not what it should be. A group names the
// child that failed.
class ErrorSignal : public SpokenSignal<ErrorSignal, ILoader&> {
public:
    std::string type, message;

    void dispatch(ILoader* from, std::string_view t, std::string_view text, ILoader& failed) {
        type = t;
        message = text;
        tell(from, failed);
    }
};

class HttpStatusSignal : public SpokenSignal<HttpStatusSignal> {
public:
    int status = 0;

    void dispatch(ILoader* from, int answered) {
        status = answered;
        tell(from);
    }
};

} // namespace fetchwell

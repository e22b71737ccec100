#include "platform/base/Callback.h"

#include <doctest/doctest.h>

using namespace platform;

namespace {
int guests = 0;
struct Guest : Object {
    Guest() { ++guests; }
    ~Guest() { --guests; }
    void leave(Ref<Guest>* last, int* present) {
        *last = nullptr;
        *present = guests;
    }
    void take(Object*) {}
};
} // namespace

TEST_CASE("a callback keeps its owner until it returns, also outside a turn") {
    Ref<Guest> guest = make<Guest>();
    const Callback<Ref<Guest>*, int*> leave(guest.get(), &Guest::leave);
    int present = 0;
    leave(&guest, &present);
    CHECK(present == 1);
    CHECK(guests == 0);
}

TEST_CASE("a callback lets go of its bound values when it is freed or replaced") {
    const auto guest = make<Guest>();
    Weak<Object> first, second;
    {
        Ref<Object> one = make<Object>(), other = make<Object>();
        first = one, second = other;
        Callback<> call(guest.get(), &Guest::take, one.get());
        one = nullptr;
        CHECK(first);
        call = Callback<>(guest.get(), &Guest::take, other.get());
        CHECK(!first);
    }
    CHECK(!second);
}

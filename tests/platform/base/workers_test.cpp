#include "platform/base/loop.h"
#include "platform/base/workers.h"

#include <chrono>
#include <doctest/doctest.h>
#include <thread>
#include <vector>

using namespace platform;

namespace {
struct Chain : Object {
    int left = 100;
    void next(int&) {
        if (--left > 0) start();
    }
    void start() {
        inBackground<int>([] { return 1; }, {this, &Chain::next});
    }
};
} // namespace

TEST_CASE("answers that lead to the next question don't wait for frames") {
    auto chain = make<Chain>();
    chain->start();
    for (int frame = 0; frame < 20 && chain->left; ++frame) Loop::rest(50);
    CHECK(chain->left == 0);
}

TEST_CASE("a flood of answers leaves time for frames, and none gets lost") {
    static int taken;
    taken = 0;
    for (int i = 0; i < 40; ++i) {
        post([] {
            ++taken;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        });
    }
    Loop::runDue();
    CHECK(taken > 0);
    CHECK(taken < 40);
    while (taken < 40) Loop::runDue();
}

TEST_CASE("a lane keeps the order of its work, also after an error") {
    static Lane lane;
    std::vector<int> done;
    for (int i = 0; i < 200; ++i) {
        lane.add([&done, i] {
            done.push_back(i);
            if (i == 7) throw std::runtime_error("seven");
        });
    }
    lane.finish();
    REQUIRE(done.size() == 200);
    CHECK(std::is_sorted(done.begin(), done.end()));
}

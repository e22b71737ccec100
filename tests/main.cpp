#define DOCTEST_CONFIG_IMPLEMENT_WITH_MAIN
#include "platform/base/random.h"

#include <doctest/doctest.h>

#include <cstdlib>

// Tests play into nothing, unless a device is named.
[[maybe_unused]] static const int silent = setenv("SDL_AUDIODRIVER", "dummy", 0);

namespace {

// Starts every test case with the same random numbers, so that it behaves alike in every run and in any company.
// `--rand-seed=N` tries other numbers.
class Seeder : public doctest::IReporter {
public:
    explicit Seeder(const doctest::ContextOptions& options) : seed_(options.rand_seed) {}

    void test_case_start(const doctest::TestCaseData&) override { platform::seedRandom(seed_); }
    void test_case_reenter(const doctest::TestCaseData&) override { platform::seedRandom(seed_); }

    void report_query(const doctest::QueryData&) override {}
    void test_run_start() override {}
    void test_run_end(const doctest::TestRunStats&) override {}
    void test_case_end(const doctest::CurrentTestCaseStats&) override {}
    void test_case_exception(const doctest::TestCaseException&) override {}
    void test_case_skipped(const doctest::TestCaseData&) override {}
    void subcase_start(const doctest::SubcaseSignature&) override {}
    void subcase_end() override {}
    void log_assert(const doctest::AssertData&) override {}
    void log_message(const doctest::MessageData&) override {}

private:
    unsigned seed_;
};

} // namespace

REGISTER_LISTENER("seeder", 1, Seeder);

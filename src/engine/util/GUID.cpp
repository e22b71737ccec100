/*
 * Hashes the time, core count, a random number and a per-process counter with SHA-1, then shapes
 * the digest into a GUID.
 */
#include "engine/util/GUID.h"

#include "engine/util/StringUtil.h"
#include "platform/base/Clock.h"
#include "platform/base/random.h"
#include "platform/base/workers.h"
#include "platform/data/digest.h"
#include "platform/data/numbers.h"

#include <fmt/format.h>

namespace engine::GUID {

using namespace platform;

std::string create() {
    static int made = 0;
    const double any = randomUnit() * std::numeric_limits<double>::max();
    std::string id = StringUtil::upperCase(
        sha1(fmt::format("{}{} cores{}{}", Clock::sinceEpoch(), coreCount(), toText(any), made++)));
    id.resize(32);
    // Inserting from the back keeps the smaller offsets valid; the groups come out as 8-4-4-4-12.
    for (const size_t at : {20, 16, 12, 8}) id.insert(at, 1, '-');
    return id;
}

} // namespace engine::GUID

#include "app/steps/steps.h"
#include "engine/util/Assert.h"
#include "platform/base/trace.h"

namespace app {

Story SetupErrorHandling::build() {
    Assert::errorThrown().add(this, &SetupErrorHandling::handleErrorThrown);
    co_return built();
}

void SetupErrorHandling::handleErrorThrown(const std::string& message, const std::string& detail) {
    if (!detail.empty()) trace("{} : {}", message, detail); // The error itself is logged where it is caught.
}

} // namespace app

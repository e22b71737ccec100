#include "app/steps/steps.h"
#include "engine/util/Assert.h"
#include "platform/base/trace.h"

namespace app {

Story SetupErrorHandling::build() {
    Assert::errorThrown().add(this, &SetupErrorHandling::handleErrorThrown);
    co_return built();
}

void SetupErrorHandling::handleErrorThrown(const std::string& message, const std::string& detail) {
    if (!detail.empty()) trace("{} : {}", message, detail); // the error itself is traced where its turn ends
}

} // namespace app

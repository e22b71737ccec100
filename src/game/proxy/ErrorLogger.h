#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Value.h"

namespace game {

// Posts errors to the deployment's error-report service, as JSON. There is no queue and no retry, and its own failures
// are only traced.
class ErrorLogger : public Object {
public:
    void init(const std::string& environmentName = "production", std::optional<std::string> version = {});
    void log(const std::string& error, const Value& extra = {});

private:
    Value environment_;
};

} // namespace game

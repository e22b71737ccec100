#pragma once
#include "game/gameNamespace.h"
#include "game/proxy/GatewayConstants.h"
#include "platform/data/Value.h"

#include <optional>

namespace game {

// A data store's response to one request.
//
//     void Closet::received(const MoxResponse& response) {
//         if (response.succeeded()) show(response.data()["looks"]);
//     }
class MoxResponse {
public:
    static constexpr int NEWBORN_STATUS = 0;

    explicit MoxResponse(int status = NEWBORN_STATUS, std::optional<ValueMap> data = {}, Value error = {})
        : status(status), data_(std::move(data)), error_(std::move(error)) {}

    int status; // A GatewayConstants::Result or an HTTP status.
    [[nodiscard]] bool isValid() const { return status != NEWBORN_STATUS; }
    [[nodiscard]] bool succeeded() const { return status == GatewayConstants::AMFPHP_SUCCESS; }

    [[nodiscard]] bool hasData() const { return data_.has_value(); }
    [[nodiscard]] const ValueMap& data() const; // Empty if there is none.
    [[nodiscard]] const Value& error() const { return error_; }

    // Setting the data or the error of a response without a status makes its status AMFPHP_UNDEFINED.
    void setData(std::optional<ValueMap> data);
    void setError(Value error);

    // Takes "status" and "error" from a server's answer, and copies all its other members into the data.
    void updateFromObject(const ValueMap& answer);

    // Formats the response for the log, with secrets redacted: "[MoxResponse status: success, data: a=1]".
    [[nodiscard]] std::string toString() const;

private:
    void ensureStatus();

    std::optional<ValueMap> data_;
    Value error_;
};

} // namespace game

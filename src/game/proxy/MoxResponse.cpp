/*
 * Fills a response and renders it for the log. Both setters end in ensureStatus(), which replaces
 * a zero status, so a response that was filled through them counts as valid.
 */
#include "game/proxy/MoxResponse.h"

#include "engine/util/DataUtils.h"
#include "platform/data/form.h"
#include "platform/data/numbers.h"
#include "platform/net/readable.h"

namespace game {

const ValueMap& MoxResponse::data() const {
    static const ValueMap empty;
    return data_ ? *data_ : empty;
}

void MoxResponse::ensureStatus() {
    if (!isValid()) status = GatewayConstants::AMFPHP_UNDEFINED;
}

void MoxResponse::setData(std::optional<ValueMap> data) {
    data_ = std::move(data);
    ensureStatus();
}

void MoxResponse::setError(Value error) {
    error_ = std::move(error);
    ensureStatus();
}

void MoxResponse::updateFromObject(const ValueMap& answer) {
    for (const auto& [name, value] : answer) {
        if (name == "status") {
            // A status that is no number arrives as NaN, which toInt() must not see.
            const double code = DataUtils::getNumber(value);
            status = std::isnan(code) ? GatewayConstants::AMFPHP_PROBLEM : toInt(code);
        } else if (name == "error") {
            setError(value);
        } else {
            // An answer with nothing but "status" and "error" leaves hasData() false.
            if (!data_) setData(ValueMap());
            (*data_)[name] = value;
        }
    }
}

std::string MoxResponse::toString() const {
    std::string text = "[MoxResponse status: ";
    text += isValid() ? std::string(GatewayConstants::resultNameForCode(status)) + ',' : "uninitialized";
    if (!error_.none()) text += " error: " + withoutSecrets(DataUtils::toJSONString(error_));
    if (data_) {
        ValueMap shown; // A value may hold JSON with secrets of its own.
        for (const auto& [name, value] : *data_) shown[name] = withoutSecrets(value.text());
        // The form is redacted while it is still encoded, when an escaped "&" or "=" inside a
        // value can't pass for a separator. If it can't be decoded, the encoded form is shown.
        const std::string form = withoutSecrets(toForm(shown));
        text += " data: " + percentDecoded(form).value_or(form);
    }
    return text + ']';
}

} // namespace game

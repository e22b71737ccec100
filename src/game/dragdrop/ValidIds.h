#pragma once
#include "game/gameNamespace.h"
#include "vessa/Component.h"

#include <map>
#include <string>
#include <vector>

namespace game {

// The pieces that a drop target accepts. If `inverse` is set before ids are added, it lists the refused ones instead.
class ValidIds : public Component {
public:
    explicit ValidIds(const std::vector<std::string>& validIds = {});

    void setIdValidState(const std::string& id, bool valid = true) { ids[id] = valid != inverse; }
    [[nodiscard]] bool isValidId(const std::string& id) const;

    std::map<std::string, bool> ids;
    bool inverse = false;
};

} // namespace game

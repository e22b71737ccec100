#pragma once
#include "engine/Manager.h"
#include "game/gameNamespace.h"
#include "platform/base/Callback.h"
#include "platform/data/Value.h"

namespace game {

class LookData;

// The store of an older edition of the game. If a build registers one, it is consulted before the data store.
class ILegacyDataManager : public Manager {
public:
    virtual void savePlayerLook(const LookData& look, Callback<> done = {}) = 0;
    virtual Value getUserField(const std::string& fieldID) = 0;
    virtual Value getUserFields(const std::vector<std::string>& fieldIDs) = 0; // A map by id, or none.
    virtual void setUserField(const std::string& fieldID, const Value& value) = 0;
};

} // namespace game

#pragma once
#include "game/abilities/SpecialAbilityData.h"
#include "platform/base/Callback.h"
#include "vessa/Entity.h"

namespace engine {
class Group;
class ShellApi;
} // namespace engine
namespace platform {
class Container;
class Content;
} // namespace platform

namespace game {

// The running behaviour of a special ability. The SpecialAbilityControlSystem creates it from its record.
class SpecialAbility : public Object {
public:
    // The record and the character own the ability, and are set before init().
    Weak<SpecialAbilityData> data;
    Weak<Entity> holder;

    virtual void init() {}
    // Called again at every trigger, also while the ability is running.
    virtual void activate() {}
    virtual void deactivate() {}
    // Called when the character loses the ability.
    virtual void removeSpecial() { deactivate(); }
    // Called every frame while the record's `isActive` is set.
    virtual void update(double /*time*/) {}

protected:
    Group& group() const;
    ShellApi& shellApi() const;
    // Returns the container in which the holder is drawn.
    Container* holderLayer() const;
    // Loads a file of the assets. A touch device fetches a missing one from the server.
    void loadAsset(const std::string& path, Callback<const Content&> loaded) const;
    // Like loadAsset() for several files, which arrive together in the order of the paths.
    void loadAssets(std::vector<std::string> paths, Callback<const std::vector<Content>&> loaded) const;
    // Like loadAsset() for a file of the data.
    void loadData(const std::string& path, Callback<const Content&> loaded) const;
    // Loads a sound ahead of its first use.
    void cacheSound(const std::string& url) const;
    // Returns whether the ability is still wanted when a file for it arrives.
    bool stillActive() const;

    double numberParam(std::string_view parameter, double otherwise) const;
    bool flagParam(std::string_view parameter) const { return data->getInitParam(parameter) == "true"; }

private:
    void loadFile(const std::string& url, Callback<const Content&> loaded) const;
};

// Registers the abilities that data may name.
void registerSpecialAbilities();

} // namespace game

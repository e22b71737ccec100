#pragma once
// The world map, from which every island is entered. "map.xml" lists the islands, and "islands/<id>/island.xml" says
// where each one lies and which page its popup shows.

#include "game/scene/template/GameScene.h"
#include "platform/data/Xml.h"

namespace game::map {

class Map : public GameScene {
public:
    void loaded() override;
    void destroy() override;

    // Returns the id of the island that an entry of "map.xml" names.
    [[nodiscard]] static std::string islandId(const Xml& entry);

private:
    void addCollisions(AudioGroup*) override {} // Nothing collides here, and the hit bitmap takes time to draw.

    // --- Map.cpp
    void setupLayout();
    Story setupIslands();
    void setupIsland(const std::string& id);
    void placeIsland(Clip& icon, const Xml& entry);
    Story addBadge(Thing island, Xml episode);
    void setupFrame();
    Story setupWaves();
    void onIslandClicked(Entity& island);
    // Replaces art that never changes with a bitmap in the screen's resolution.
    void freeze(DisplayObject* art);

    // --- sky.cpp
    Thing createBlimp();
    void createBirds(const Thing& blimp);
    Story driftCloud(Thing cloud);
    void resetCloud(const Thing& cloud);

    Ref<Container> map_, sea_; // The sea holds the waves, the islands and the clouds.
    int numPages_ = 0; // A page is one viewport wide.
};

} // namespace game::map

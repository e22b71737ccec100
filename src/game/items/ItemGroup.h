#pragma once
#include "engine/group/Group.h"
#include "game/cards/ShowItem.h"
#include "game/items/SceneItemData.h"

#include <deque>

namespace game {

class Scene;

// Places the items that lie in a scene and gives them to the player who reaches them. It is also the one place that
// plays card flights over the scene: one at a time, in the order of the requests, while the scene stands still.
class ItemGroup : public Group {
public:
    static constexpr char GROUP_ID[] = "itemGroup";
    ItemGroup() { id = GROUP_ID; }

    // Joins the scene and places the items that are due. Completes when their art has arrived. Without items and a
    // container the group only plays cards.
    Done setupScene(Scene*, const Xml& items = {}, Container* itemContainer = nullptr);
    // Returns the scene's item group, which is made if there is none.
    static Ref<ItemGroup> of(Scene&);

    // --- Items in the scene.
    Story addItems(Xml items);
    Done addSceneItemByData(const SceneItemData&, bool fadeIn = false);
    // Makes an item of art that lies in the scene already.
    Ref<Entity> addSceneItemFromDisplay(DisplayObject& art, const std::string& itemId, LabelData* label = nullptr,
                                        bool bitmap = false, bool fadeIn = false);
    // Lets the player pick items up by touching them.
    void addItemHitSystem();

    // --- Cards. Each call completes at the end of its own flight. An empty set is the current island's.
    // Gives the player the item and shows its card, unless it is held already.
    Done showAndGetItem(const std::string& itemId, const std::string& setId = "", Container* = nullptr);
    // Likewise for several items, whose cards are shown side by side.
    Done showAndGetItems(const std::vector<std::string>& itemIds);
    Done showItem(const std::string& itemId, const std::string& setId = "", Callback<CardItem&> onLoaded = {},
                  Container* = nullptr);
    // Flies the card to a character. The caller takes the item from the player.
    Done takeItem(const std::string& itemId, std::string_view characterId, const std::string& setId = "",
                  Callback<CardItem&> onLoaded = {});
    Done refreshItem(const std::string& itemId, const std::string& setId = "", Callback<CardItem&> onLoaded = {});
    bool cardInTransition() const { return !queue_.empty(); }

private:
    struct Request {
        Story (ShowItem::*play)(ShowItem::Flight);
        std::vector<ShowItem::Flight> flights; // They are played together.
        Done done = {};
    };

    bool isDue(const SceneItemData&) const;
    void itemArrived(const Content& file, const SceneItemData&, bool fadeIn, const Done& placed);
    void eventTriggered(const std::string& event);
    void itemHit(Entity& item);

    Done enqueue(Request);
    Story playQueue();
    void pauseRunning(Group&, std::vector<Weak<Group>>& paused);

    Weak<ShowItem> showItem_;
    Ref<Container> itemContainer_;
    Map<SceneItemData> items_;
    std::vector<std::string> loading_; // The ids of items whose art is on its way.
    std::deque<Request> queue_;        // Its front is the flight that is playing.
};

} // namespace game

/*
 * Plays the HUD, the inventory and its cards by tapping at points on the stage. The constructor
 * copies the art and names the HUD class; enter then starts the scene and adds the interface,
 * which the other methods look up through scene(). Those that open or tap something also run the
 * game on, so that a test can look at the result at once. gridCards, tapTab and enlarge need the
 * inventory, so openInventory goes before them.
 */
#pragma once
#include "engine/components/Display.h"
#include "engine/util/PerformanceUtils.h"
#include "game/cards/CardView.h"
#include "game/components/ui/GridSlot.h"
#include "game/ui/hud/MoxRoredorHUD.h"
#include "game/ui/hud/SceneUIGroup.h"
#include "game/ui/inventory/Inventory.h"
#include "game/ui/tabs/TabElement.h"
#include "game/ui/tabs/TabView.h"
#include "platform/display/TextField.h"
#include "platform/paint/png.h"
#include "support/avatarLevel.h"

#include <map>

// A platformer scene with the edition's HUD and its real art, and cards that a test writes itself.
struct HudLevel : AvatarLevel {
    explicit HudLevel(Device device = TOUCH, Point window = {960, 640}) : AvatarLevel(device, 60, window) {
        for (const char* folder : {"assets/items", "assets/popups", "assets/activity/pics"}) {
            std::filesystem::create_directories(content / folder);
            std::filesystem::copy(built / folder, content / folder, std::filesystem::copy_options::recursive);
        }
        shell->textManager()->parse(platform::Xml::read(get(built / "style/styles.xml")));
        platform::registerClasses<game::Hud, game::MoxRoredorHUD>();
        shell->islandManager()->hudGroupClass = &platform::classOf<game::MoxRoredorHUD>;
    }
    ~HudLevel() { engine::PerformanceUtils::qualityLevel = quality; }

    // The base's enter goes first, as the interface is added to scene(). The test stops here if
    // the interface isn't ready in time.
    void enter() {
        AvatarLevel::enter();
        shell->languageManager()->addXML(platform::Xml::read(get(built / "data/languages/en/shared/language.xml")));
        const auto ui = scene()->addChildGroup(platform::make<game::SceneUIGroup>(scene()->overlayContainer));
        REQUIRE(within(1, [&] { return ui->isReady(); }));
        play(0.2);
    }

    // Writes a card whose button triggers the event "use_<id>", unless other markup is given.
    void writeCard(const std::string& set, const std::string& id, const std::string& picture = "dog",
                   std::string markup = "") {
        // Other markup replaces the buttons alone; the background, the picture and the id as text
        // stay. For "card0" the default button triggers "use_card0".
        if (markup.empty())
            markup = "<buttons><btn><label>Use</label><actions><action type='triggerEvent'><parameters><param>use_" +
                     id + "</param><param>true</param></parameters></action></actions></btn></buttons>";
        put(content / "data/items" / set / (id + ".xml"),
            "<item id='" + id + "'><assets><asset id='cardBack'><assetPath>items/family/background.swf</assetPath>" +
                "</asset><asset><assetPath>activity/pics/" + picture + ".swf</assetPath></asset></assets>" +
                "<textfields><text><value>" + id + "</value></text></textfields>" + markup + "</item>");
    }
    // Gives the player the island's cards "card0", "card1" and so on.
    void giveCards(int count) {
        const char* pictures[] = {"dog", "train", "robot", "fruit", "zebra", "guitar", "cake"};
        // The pictures repeat after seven cards, so "card7" shows the dog again. Each file is
        // written before the shell is asked for its card.
        for (int i = 0; i < count; ++i) {
            writeCard("test", "card" + std::to_string(i), pictures[i % std::size(pictures)]);
            shell->getItem("card" + std::to_string(i));
        }
    }

    template <class G> Ref<G> group(std::string_view id) const { return scene()->getGroup<G>(id); }
    Ref<game::Hud> hud() const { return group<game::Hud>(game::Hud::GROUP_ID); }
    Ref<game::Inventory> inventory() const { return group<game::Inventory>(game::Inventory::GROUP_ID); }
    static Ref<platform::DisplayObject> artOf(const Ref<vessa::Entity>& entity) {
        return entity->get<engine::Display>()->displayObject;
    }
    // Returns the entities of the inventory's grid that are in use, by the id of their card.
    std::map<std::string, Ref<vessa::Entity>> gridCards() const {
        // Keys are sorted as text, so "card10" comes before "card2", and two views of the same
        // card leave one entry.
        std::map<std::string, Ref<vessa::Entity>> cards;
        // A card counts as in use if its entity has a GridSlot and its view is visible; other
        // children are passed over.
        for (const auto& child : inventory()->children())
            if (const auto* view = dynamic_cast<game::CardView*>(child.get()))
                if (view->cardEntity()->has<game::GridSlot>() && view->container()->visible())
                    cards[view->cardItem()->itemId] = view->cardEntity();
        return cards;
    }

    void tapScreen(Point stagePoint) {
        // Press and release get a step each, so that the game runs once with the pointer down
        // before it goes up.
        pointer.press(stagePoint);
        step();
        pointer.release();
        step();
    }
    void tapOn(const platform::DisplayObject* object) { tapScreen(object->stageBounds().center()); }
    void tapButton(std::string_view name) { tapOn(artOf(hud()->getButtonById(name))); }
    void openMenu() {
        tapButton(game::Hud::HUD);
        play(3);
    }
    void openInventory() {
        hud()->openInventory();
        play(1.3);
    }
    void tapTab(std::string_view id) {
        // Taps in every TabView among the children, and each must know the id. Without a TabView
        // nothing is tapped, yet time still passes.
        for (const Ref<engine::Group>& child : inventory()->children())
            if (auto* tabs = dynamic_cast<game::TabView*>(child.get())) tapOn(tabs->getTabById(id)->displayObject);
        play(0.5);
    }
    Ref<game::CardItem> enlarge(const std::string& id) {
        // Throws std::out_of_range if the card isn't visible in the grid. The reference keeps the
        // entity alive through the tap, when the map it came from has gone.
        const Ref<vessa::Entity> card = gridCards().at(id);
        tapOn(artOf(card));
        play(0.5);
        return card->get<game::CardItem>();
    }

    // Saves what the player sees, if the environment variable PICTURES names a folder.
    void picture(const std::string& name) {
        const char* folder = std::getenv("PICTURES");
        // Without the variable the stage isn't even painted, so ordinary runs spend no time on it.
        if (!folder) return;
        platform::Pixels pixels(static_cast<int>(stage->windowSize.x), static_cast<int>(stage->windowSize.y));
        stage->paint(pixels);
        platform::writePng(std::string(folder) + "/" + name + ".png", pixels);
    }

    const std::filesystem::path built = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content";
    // Sets the level to 100 before the constructor's body runs, and keeps the old one for the
    // destructor to restore, as the level is shared by the whole process.
    const int quality = std::exchange(engine::PerformanceUtils::qualityLevel, 100);
};

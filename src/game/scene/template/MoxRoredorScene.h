#pragma once
// The base of every story scene. It starts learning games, awards stars and ends the island, mostly without being
// asked:
//
//  - A tap on a hit-layer clip "<lesson>interaction", or an announcement of a lesson's name, starts that lesson.
//  - The events "get_gold_star_3" and "get_silver_star_3" award a star, which stores "got_gold_star_3" and so on.
//  - Whoever has a star for the player offers it first (stars.h).
//  - Entering a scene that names an act stores "visited_<island>_act<n>".
//  - The hit-layer clip "front" is drawn before the people.

#include "game/scene/template/PlatformerGameScene.h"
#include "game/ui/costumizer/CostumizerDelegate.h"

#include <set>

namespace game {

class Activity;
class CardItem;
class MoxResponse;

// How a learning game has ended this time. The event "passed_<lesson>" tells whether it has ever been passed.
struct ActivityResult {
    std::string activityId; // The kind of game, such as "quizgame".
    std::string lesson;
    bool complete = false; // The player has stayed until the end.
    bool passed = false;
};

// A line that a guard does not let the player cross.
struct Barrier {
    Crossing line;
    Point backTo;                // Where the player is walked back to.
    std::string guard;           // The character who then says its current line.
    Facing face = Facing::Right; // Where the player looks meanwhile.
    std::string until = {};      // The event that lifts the barrier once it is stored.
};

class MoxRoredorScene : public PlatformerGameScene, public CostumizerDelegate {
public:
    static constexpr char STAR_URL[] = "ui/general/star.swf", GOT_STAR_SOUND_URL[] = "effects/got_star.mp3";
    static constexpr std::string_view INTERACTION = "interaction";

    static bool isActivity(std::string_view name); // Whether the name contains a kind of learning game.

    // For a card's content view. If the event named like the piece is stored, the piece appears in a burst of stars,
    // once. With `hide` it is invisible until then.
    static void createStarExplosion(DisplayGroup& view, Ref<DisplayObject> piece, Ref<CardItem> card,
                                    std::optional<double> delay = {}, bool hide = true);

    void loaded() override; // An override calls this first.

    // --- As the costumizer's delegate.
    bool shouldIncludeCloset() const override { return false; }
    void playerDidAcceptNewLook() override; // Sends the look to the data store, if the build has one.

    // --- Cards. See also giving.h.
    bool inventoryIsOpen() const;                 // True when an event comes from a button of a card.
    Done inventoryClosed();                       // Is complete already if the inventory is not open.
    Done showCard(const std::string& item);       // Shows the card of what the player has.
    Done giveAll(std::vector<std::string> items); // Gives them, and shows their cards side by side.
    // Shows an item's card flying to the target. The player keeps the item until `take`.
    Done flyCard(const std::string& item, const Thing& target);
    Story cardsLanded(); // Completes when no card is shown or flying any more.

protected:
    void forget(const std::string& event); // Undoes `store`.

    // --- Learning games
    // Opens a lesson, unless it is open already. Completes when it has closed.
    Done playActivity(const std::string& lesson);
    virtual void finishedActivity(const ActivityResult&) {}

    // --- Stars
    // Stores the star and shows it over the celebrating player. Completes when the star has gone.
    virtual Story getStar(bool gold = false, int number = 1);
    virtual void gotStar(const Thing& star) { remove(star); }

    // --- The player's controls
    Done celebrate(bool returnsControls = true) { return prepareToAnimate(Anim::Proud, returnsControls); }
    // Locks the input and plays the animation as soon as the player stands. One who swims or climbs is left alone.
    // Without `returnsControls` the input stays locked until returnControls() is called.
    Story prepareToAnimate(Anim animation, bool returnsControls = true);
    // Gives the camera, the input and the avatar back to the player. What a ScopedLock holds stays locked.
    void returnControls();
    Story completeIsland(); // Shows the end popup.
    virtual void endPopupRemoved() { returnControls(); }

    // --- People
    // Walks the player back at each crossing, until the barrier is lifted or the story is cancelled.
    Story keepOut(Barrier barrier);
    // The camera shows the speaker, and then each one who follows by a link. The input is locked meanwhile.
    Story sayInView(Character speaker, std::string line);
    // As above, for a single line that asks for something: the player can do it as soon as he has heard it, unless the
    // line is to set something off. By default it is the speaker's current one.
    Story askInView(Character speaker, std::string line = "");
    // Leaves the order of the characters to toFront() and toBack(). Otherwise it changes whenever one of them lands.
    void stopSortingByDepth();

    // --- The camera. These are like lookAt(), which glides.
    void cutTo(const Thing& target);
    void panSlowlyTo(const Thing& target);
    void panSlowlyTo(Point point);

    // --- Items and effects
    // Makes these entities items that can be picked up if the event is stored, and plain scenery otherwise.
    void setUpItems(const std::vector<std::string>& ids, const std::string& event, bool hide = false);
    // An item that the player holds is never enabled. `hide` makes a disabled one invisible.
    void enableItem(const Thing& item, bool enable = true, bool hide = false);
    // Lets a picture of a sound in "ui/general/" swell and shrink: await(showSoundImage("pow.swf", thing("drum"))).
    Story showSoundImage(std::string fileName, Place place, Ref<Container> layer = nullptr);
    void showBump() { showSoundImage("pow.swf", player()); } // For a player who has run into something.

private:
    void onEventTriggered(const std::string& event, const std::string& removedEvent);
    void setUpActivityClips();
    Story runActivity(std::string lesson, Ref<Activity> activity);
    Story awardStar(bool gold, int number);
    // Loads an asset by its full path into the holder, which stays empty if the file is missing.
    Story loadArt(Ref<Container> holder, std::string path);

    void lookStored(const MoxResponse& response);
    void fetchStoredLook();
    void lookFetched(const MoxResponse& response);

    std::map<std::string, Done> activityPopups_; // The lessons that are open, by name.
    int controlReturns_ = 0;                     // Counts the calls of returnControls().
    std::set<std::pair<bool, int>> starsOnTheirWay_;
};

} // namespace game

#pragma once
// The base of every story scene. It starts learning games, awards stars and ends the island, mostly without being
// asked:
//
//  - A tap on a hit-layer clip "<lesson>interaction", or an announcement of a lesson's name, starts that lesson.
//  - The events "get_gold_star_3" and "get_silver_star_3" award a star, which stores "got_gold_star_3" and so on.
//  - Entering a scene that names an act stores "visited_<island>_act<n>".

#include "game/scene/template/PlatformerGameScene.h"
#include "game/ui/costumizer/CostumizerDelegate.h"

#include <set>

namespace game {

class Activity;
class CardItem;
class MoxResponse;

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

protected:
    // Hears every announcement. `removedEvent` is set when a stored event is announced again after a removal.
    virtual void onEventTriggered(const std::string& event, const std::string& removedEvent);

    // --- Learning games
    // Opens a lesson, unless it is open already. Completes when it has closed; "passed_<lesson>" tells the result.
    Done playActivity(const std::string& lesson);
    virtual void finishedActivity(const std::string& /*lesson*/) {}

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

    // --- Items and effects
    // Makes these entities items that can be picked up if the event is stored, and plain scenery otherwise.
    void setUpItems(const std::vector<std::string>& ids, const std::string& event, bool hide = false);
    // An item that the player holds is never enabled. `hide` makes a disabled one invisible.
    void enableItem(const Thing& item, bool enable = true, bool hide = false);
    // Lets a picture of a sound in "ui/general/" swell and shrink: await(showSoundImage("pow.swf", thing("drum"))).
    Story showSoundImage(std::string fileName, Place place, Ref<Container> layer = nullptr);

    void addUI(Container* cameraLayer) override;

private:
    void eventHeard(const std::string& event, const std::string& removedEvent) {
        onEventTriggered(event, removedEvent);
    }
    void setUpActivityClips();
    Story runActivity(std::string lesson, Ref<Activity> activity);
    Story awardStar(bool gold, int number);
    Story addConsoleButton();
    // Loads an asset by its full path into the clip that this returns. The clip stays empty if the file is missing.
    Story loadArt(Ref<Container> holder, std::string path);

    void lookStored(const MoxResponse& response);
    void fetchStoredLook();
    void lookFetched(const MoxResponse& response);

    std::map<std::string, Done> activityPopups_; // The lessons that are open, by name.
    int controlReturns_ = 0;                     // Counts the calls of returnControls().
    std::set<std::pair<bool, int>> starsOnTheirWay_;
};

} // namespace game

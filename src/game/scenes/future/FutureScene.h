#pragma once
// The base of the future island's scenes. In seven of them lives a friend whom Zendell wants for his museum, and the
// road to the friend's rescue is the same everywhere:
//
//     void Camp::loaded() {
//         FutureScene::loaded();
//         setUpFriend(MORRIS, TEACHER_BADGE, "tm");
//         …                                 // What Morris wants first. It ends with the event "found_all_sailors".
//         alertAfter(FOUND_ALL_SAILORS);    // After everything that listens to `morris.onReached`.
//     }
//
// From that event until "saved_morris" is stored, and so at each new visit, too,
//  - the detector slides in, tells how much time is left, and counts one minute down,
//  - its monitor asks two questions about the friend, and then what the friend needs. Who has chosen that already, and
//    still has it, is only told to bring it,
//  - the player brings that thing to the friend. Who comes with another one, or with none, is asked again,
//  - "saved_morris" and his silver star are stored as soon as he has the right thing. Zendell comes, and his beam
//    bounces off. Once the minute is over he freezes the friend, and the player lands in the museum, beside the
//    friend's case.
// The minute counts only while the player can do something: it rests under cards, popups, the HUD and lines.
//
// The road is told here. Of its lines, only the detector's alarm raises an event, which opens the monitor. The scene's
// data must have
//  - "scene.xml": scenes/future/shared/dialog.xml among the absoluteFilePaths. It holds the lines of the detector, of
//    Zendell and of the player. Scenes without a friend must not list it; those on the way to one have its "congrats".
//  - "npcs.xml": zendell with event="enter_zendell", on the friend's floor and 300 beside the friend's last place.
//  - the hit layer: the clip of his time machine, and the door "doorTimeWarp".
//  - "dialog.xml": what the friend answers to each thing that the monitor offers, by the item's id; what follows when
//    Zendell has gone, which gives the star; and what the friend says from then on:
//
//     <statement id="teacher_badge">My badge!</statement>
//     <statement id="binoculars">I can see you! But …</statement>
//     <statement id="safety_helmet">…</statement>
//     <statement id="weird" triggerEvent="triggerEvent" triggerEventArgs="get_silver_star_1">…</statement>
//     <statement event="saved_morris">…</statement>
//
// Any line may announce "alert", which lets the detector ask again.
//
// Without being asked, the base
//  - lets the player arrive at the door "doorTimeWarp" in a flash, if he starts beside it, and leave through it in one,
//  - brings the hit-layer clip "front" before the people.

#include "game/scene/template/MoxRoredorScene.h"
#include "game/scenes/future/FutureEvents.h"

namespace game::future {

class THD;
class THDMonitor;

class FutureScene : public MoxRoredorScene, protected FutureNames {
public:
    void load() override;
    void loaded() override; // An override calls this first.

    // Lets a character, or a clip of the hit layer, come into view or vanish in a white glow. The controls are locked
    // meanwhile. The sound is a file in "sound/effects/".
    Story whiteTransition(Thing target, bool appear = true, std::string soundFile = "");

protected:
    FutureScene() = default;

    static constexpr char SPACE_WARP[] = "space_warp.mp3";

    Ref<THD> thd; // The time-hole detector, in the lower left corner.

    // What the "Use" button of somebody's lost clothes does here. Where nobody wants them, the player says so.
    virtual Story useClothes(std::string part);

    // --- A friend to save
    // Names the friend, the thing that the friend can't work without, and the clip of Zendell's time machine.
    void setUpFriend(const std::string& id, const std::string& correctItem, const std::string& timeMachine);
    // Tells a player who comes back how to get on, if that friend is safe: through the time hole.
    void remindOfMuseum(const std::string& friendId);
    // Expects Zendell from that event on, until the friend is saved. The alarm waits until no card is shown any more.
    void alertAfter(const std::string& event);
    // Starts the alarm at once, or lets the detector ask again. Does nothing once Zendell is on his way.
    void alert();

    Story playerIsFree();                // Ends when the player can act again, and nobody speaks.
    void answer(const Character& asked); // Somebody who speaks as told says his current line, and nobody else does.
    Story showWay(std::string guide);    // Where the friend can't be seen on arrival, somebody tells where to go.

    // --- Zendell's attack. The older player, who is no friend to save, tells his own.
    virtual Story addToExhibition(Character zendell, bool tooLate); // He shoots at the friend.
    virtual Story respond(Character zendell, bool tooLate);         // What comes of it.
    virtual void friendIsSafe() {}                                  // Zendell has gone for ever.
    // Leaves an ice-blue copy of the character behind, which lasts as long as the scene.
    Story freezeTarget(Character target);

    Story warp(); // Takes the player out through the time hole, wherever he stands.

    // Ends the island with the last star and the end popup. Who quits meanwhile sees that popup when he comes back.
    Story playOutro();

private:
    static constexpr char TIME_WARP[] = "doorTimeWarp";
    static constexpr char SHIELD_URL[] = "scenes/future/shared/shield.swf";

    void loadPlace() { MoxRoredorScene::load(); }
    void setUpTimeWarp();
    Story pointHome();
    Story showEnd();
    Story arrive();

    bool isSaved() const { return stored(SAVED + friend_.name()); }
    bool hasRightItem() const;
    Story awaitRescue();
    Story askDetector();
    void friendReached();
    Story giveLockItem();
    void saveFriend();

    Story countMinute();
    bool playerCanAct() const;
    Story minuteIsOver();

    Story awaitZendell();
    Story zendellAppears(bool tooLate);
    Story makeWay(Character zendell);
    Thing addShield();
    Story raiseShield(double side);

    Thing addGlowingCopy(const Thing& target, const Filters& glow);

    Character friend_;
    std::string correctItem_, timeLockItem_; // What the friend needs, and what the player has chosen for him.
    Thing timeMachine_, shield_;
    Weak<THDMonitor> monitor_;
    Story rescue_, question_, handOver_;
    bool zendellIsComing_ = false;
};

} // namespace game::future

#pragma once
#include "engine/ShellApi.h"
#include "game/scene/interaction/SceneInteractionSystem.h"
#include "game/systems/input/InputMapSystem.h"

namespace platform {
class Press;
}
namespace engine {
class DisplayGroup;
}

namespace game {

// Decides what a press in a scene means. It is one thing only, and all others ask here or hear of it:
//
//     it lifts soon, where it came down    a tap on what was under it: an Interaction's click. Whoever can be
//                                          approached is, a ladder is climbed, and bare ground makes the avatar
//                                          jump or walk there.
//     it lasts, or slides away             It leads the player as soon as he may walk, wherever it came down.
//     on something that can be dragged     It drags that, and leads nobody.
//     on a button or in a popup, or        It is a tap if it lifts on the same thing, however long it lasts and
//     while the player can't walk          however far it slips there.
//     on a lever                           It is a tap, wherever it lifts.
//     a lock or a popup comes between      It is no tap any more, but leads the player once the way is free.
//     it is half of a double tap           It is a tap on the same thing, which choices and people ignore.
//
// Whichever it is, it also goes on after a line that has been heard (WordBalloonSystem).
class PressSystem : public ListIteratingSystem<SceneInteractionNode>, public NeedsShellApi {
public:
    static constexpr double slowestTap = 0.8; // In seconds. Small children take as long.

    PressSystem() : ListIteratingSystem(0) {}

    void update(double time) override;

private:
    void nodeAdded(SceneInteractionNode&) override;
    void updateNode(SceneInteractionNode&, double) override {}
    void pressed(Entity& touched);
    void tapped(Entity& touched);
    Entity& whoIsMeant(Entity& touched, const Press&) const;
    const DisplayGroup* scene() const;
    bool isFree(const Input&) const;
    bool canLead(const Input&) const;
    bool mayLead(const Press&, const Input&) const;
    bool hasLedTo(const Entity& target) const;

    // Where a tap on bare ground sends the player.
    struct Aim {
        Point place;
        Weak<Entity> ladder; // Leads up or down from his floor.
        bool changesHisMind; // He was on his way to something else.
    };
    Aim aimAt(const Press&);
    bool hangs() const; // On a ladder, where a press tells him which way to climb, and how far.
    void goTo(const Aim&, double seconds) const;

    Point inScene(const Press&) const; // What lies at its place now.
    static void activate(const Entity& target);

    Nodes<InputNode> inputs_{this};
    Ladders ladders_{this};
    Weak<Entity> meant_;                       // What the press is on, if the player can approach it.
    int latest_ = 0, leads_ = 0, meantBy_ = 0; // The numbers of presses.
    std::optional<Aim> ground_;                // What it is on, if that is bare ground.
    int answered_ = 0;                         // That of a series.
    Point seriesBegan_;                        // In the scene.
};

} // namespace game

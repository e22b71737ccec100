#pragma once
#include "engine/ShellApi.h"
#include "game/dialog/InSight.h"
#include "game/dialog/WordBalloon.h"
#include "vessa/GameSystem.h"

namespace game {

// Runs a balloon's life: it grows, stays in view for its lifespan, shrinks, and then sets off what follows the line.
class WordBalloonSystem : public GameSystem<WordBalloonNode>, public NeedsShellApi {
public:
    WordBalloonSystem() : GameSystem(SystemPriorities::update) {}

    // Dispatched at the end of every line, whoever said it.
    Signal<DialogData&> dialogComplete;

    // Removes the balloons of one speaker, or of all, when the current update is over. Their lines do not complete.
    void removeBalloons(const Entity* speaker = nullptr);

    void update(double time) override;
    void removeFromEngine(Engine&) override;

private:
    void nodeAdded(WordBalloonNode&) override;
    void updateNode(WordBalloonNode&, double time) override;
    void nodeRemoved(WordBalloonNode&) override;

    void place(WordBalloonNode&, double time) const; // This and what it calls are in balloonPlaces.cpp.
    Rectangle areaFor(const WordBalloonNode&) const;
    Rectangle boxOf(const WordBalloonNode&) const;
    double leftOfButton(double top) const;
    double riseAbove(const WordBalloonNode&, const Rectangle& box, const Rectangle& area) const;
    std::vector<Rectangle> thingsInSight(const WordBalloonNode&) const;
    void runLifespan(WordBalloon&, const Entity& speaker, double time) const;
    void leaveStanding(WordBalloonNode&, Entity& speaker);
    void finish(WordBalloonNode&, Entity& speaker); // Sets off what follows the line.

    Nodes<InSightNode> inSight_{this};
    int press_ = 0; // The number of the latest one, wherever it was.
    bool pressBegan_ = false;
};

} // namespace game

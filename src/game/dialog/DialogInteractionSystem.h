#pragma once
#include "engine/ShellApi.h"
#include "engine/components/AudioWrapper.h"
#include "game/components/scene/SceneInteraction.h"
#include "game/dialog/Dialog.h"
#include "vessa/ListIteratingSystem.h"

namespace game {

struct DialogInteractionNode : Node {
    Slot<SceneInteraction> sceneInteraction;
    Slot<Dialog> dialog;
};

// Lets a character say its current line when the player has walked up to it.
class DialogInteractionSystem : public ListIteratingSystem<DialogInteractionNode>, public NeedsShellApi {
public:
    DialogInteractionSystem() : ListIteratingSystem(SystemPriorities::lowest) {}
    void update(double time) override;
    // Lets a character answer the player as soon as it is its turn.
    void address(Entity& speaker);

private:
    void nodeAdded(DialogInteractionNode&) override;
    void updateNode(DialogInteractionNode&, double) override {}
    void reached(Entity& interactor, Entity& speaker);
    void awaitTurn(Entity& speaker, double time);
    bool othersSpeak(const Entity& speaker) const;
    bool isAnswering(const Entity& speaker) const;
    void answer(Entity& speaker);
    void lineBegan(DialogData&, const Weak<Entity>& speaker);
    void repeat(Entity& speaker);
    void endRepetition();
    bool isHeard(const Entity& speaker) const; // The player stands near it, or need not.
    bool isHeldUp(const Entity& speaker) const;

    Weak<Entity> answering_; // It answers the player's tap, so that a second one changes nothing,
    Weak<Speech> answer_;    // for as long as this lives,
    Ref<DialogEntry> next_;  // and this is what it would say next.
    Weak<Entity> awaited_;   // Something else was being said when the player came, and it answers afterwards.
    double silence_ = 0;     // For how many seconds nobody has spoken since,
    double waited_ = 0;      // and how long the player has waited.
    Weak<Entity> repeating_; // It says its line again, while the player chooses what to reply.
    Ref<AudioWrapper> repetition_;
};

} // namespace game

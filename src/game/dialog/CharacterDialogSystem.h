#pragma once
#include "engine/ShellApi.h"
#include "engine/group/OwningGroup.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/WordBalloon.h"
#include "vessa/GameSystem.h"

namespace game {

struct DialogNode : Node {
    Slot<Dialog> dialog;
    Slot<OwningGroup> owningGroup;
};

// Turns the requests of Dialog components into balloons: one for a statement, and a stack to choose from for a
// conversation, which goes on with the chosen question and its answer.
class CharacterDialogSystem : public GameSystem<DialogNode>, public NeedsShellApi {
public:
    // Above this horizontal speed the player asks no questions, and those that are open close.
    static constexpr double SPEAKER_MAX_VELX = 100;

    CharacterDialogSystem() : GameSystem(SystemPriorities::update) {}

    void displayStatement(Entity& speaker, DialogData& line, Speech* speech = nullptr);
    void displayQuestions(Entity& answerer, Entity& asker, Conversation&, Speech* speech = nullptr);

private:
    // A line on its way to the screen, and the answer that follows it if it is a question.
    struct Line {
        Ref<Entity> speaker;
        Ref<DialogData> data;
        Ref<Speech> speech;
        Weak<Entity> answerer = {};
        Ref<DialogData> answer = {};
    };
    using QuestionStack = std::vector<Weak<Entity>>;

    void updateNode(DialogNode&, double time) override;
    void displayDialog(DialogNode&, const Dialog::Request&);

    // A line that a story waits for replaces the speaker's balloons, as `allowOverwrite` lets any line do.
    void say(const Line&, bool overwrite = true);
    void showLine(const Content& art, const Line&);
    void answer(WordBalloon& question);

    void showQuestions(const Content& art, const Line& asking, const Ref<Conversation>&);
    void choose(Entity& balloon, const QuestionStack&);
    void highlight(Entity& balloon, bool on);
};

} // namespace game

#pragma once
#include "engine/components/AudioWrapper.h"
#include "engine/components/Display.h"
#include "engine/components/Parent.h"
#include "engine/components/Spatial.h"
#include "engine/components/SpatialOffset.h"
#include "game/dialog/Speech.h"
#include "game/dialog/dialogRecords.h"
#include "platform/base/Signal.h"
#include "vessa/Entity.h"
#include "vessa/Node.h"

namespace game {

// A balloon that shows a line. Its entity is a child of the speaker.
class WordBalloon : public Component {
public:
    Ref<DialogData> dialogData;
    std::optional<Rectangle> cameraLimits; // It stays in what the viewport shows of this area.
    Point shift;                           // How far it has been moved from its speaker to do so.
    double lifespan = notGiven;            // The seconds until it shrinks. A question has none until it is closed.
    double sayingTime = 0;                 // The seconds in which a line is said that has no recording to be heard.
    bool speak = false;                    // It is a spoken line, not a question to choose.
    bool started = false;
    bool suppressEventTrigger = false; // It ends without the line's action.
    bool standing = false;             // Its line has ended, and only the sentence is left.

    // For a question: who answers, and what.
    Ref<DialogData> answer;
    Weak<Entity> answerTarget;

    Ref<Speech> speech;
    Ref<AudioWrapper> recording; // While it plays, the balloon stays.
    // Dispatched when it has run to its end, but not when it is taken away early.
    Signal<WordBalloon&> removed;

    // Lets it shrink away now.
    void close() { lifespan = 0; }
    // Lets it shrink away now, without the line's action.
    void cancel() {
        suppressEventTrigger = true;
        close();
    }
    void destroy() override {
        removed.removeAll();
        speech = nullptr;
    }
};

// Shared by the balloons of one stack of questions, so that they slide into view as one.
class GroupSpatialOffset : public Component {
public:
    std::vector<Ref<SpatialOffset>> offsets;
};

struct WordBalloonNode : Node {
    Slot<WordBalloon> wordBalloon;
    Slot<Spatial> spatial;
    Slot<Display> display;
    Slot<Parent> parent;
    Slot<SpatialOffset> offset;
    Maybe<GroupSpatialOffset> groupSpatialOffset;
};

} // namespace game

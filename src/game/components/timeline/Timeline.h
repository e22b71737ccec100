#pragma once
// The playhead of an animation: of a clip, a bitmap sequence or a character. Frames are indexed from 0, so index 5
// displays a clip's frame 6.
//
//     timeline->gotoAndPlay("spin");
//     timeline->handleLabel("ending", {this, &Street::landed});
//     await(timeline->reaches("open"));

#include "game/data/timeline/TimelineData.h"
#include "platform/base/Done.h"
#include "platform/base/Signal.h"
#include "vessa/Entity.h"

namespace game {

class Timeline : public Component {
public:
    // Implicit labels of the first and the last frame.
    static constexpr std::string_view BEGINNING = "beginning", ENDING = "ending";

    // --- Queued commands. They run in the next step; an unknown index or label is ignored.
    // Plays from a frame. A number is an index, any string is a label.
    void gotoAndPlay(const Value& target);
    // Stops on a frame. Here a numeric string is an index, too.
    void gotoAndStop(const Value& target);
    // Stops on the next frame. To stop on the current one, use stay().
    void stop();

    // --- Immediate commands
    void play() { setPlaying(true); }
    void stay(); // Stops on the frame that is showing, even if a command to play is queued.
    void reset(bool play = true); // Rewinds to the first frame.
    void nextFrame();             // Skips a frame and plays on.
    bool playing() const { return playing_; }
    void setPlaying(bool playing);
    bool paused() const { return paused_; }
    // While paused, the timeline re-enters its frame in every step, with its labels and commands. Unpausing plays.
    void setPaused(bool paused);
    // While locked, the timeline is frozen, reports no labels and keeps its commands queued.
    bool lock = false;
    bool reverse = false;

    // --- Labels. All listeners are removed when the entity leaves the engine.
    enum Times : bool { ONCE, ALWAYS };
    void handleLabel(std::string_view label, Callback<> handler, Times times = ONCE);
    // Removes the handler from every label.
    void removeLabelHandler(const Callback<>& handler);
    Signal<const std::string&> labelReached;
    // Completes when the label is reached, or immediately if no frame has it or there is only one.
    Done reaches(std::string_view label);
    Done rests(); // Completes when the timeline stops or reaches its end.

    // --- Position
    int currentIndex = 0; // Is -1 between a reset and the first step.
    int nextIndex = 0;    // The frame that the next step enters.
    int totalFrames() const { return data->duration(); }
    int getLabelIndex(std::string_view label) const { return data->getLabelIndex(label); }
    // Returns null until the first frame has been entered.
    const FrameData* currentFrameData() const { return data->getFrame(entered_); }
    Ref<TimelineData> data = make<TimelineData>();
    // Returns a fresh timeline that shares this one's frames.
    [[nodiscard]] Ref<Timeline> duplicate() const;

    // --- Changing frames, as a character does with each animation
    // Announces new frames. Waits that begin from now on refer to them, however long they take to load.
    void expectFrames() { expectsFrames_ = true; }
    bool expectsFrames() const { return expectsFrames_; }
    // Sets the frames, and completes the waits that referred to the old ones.
    void setFrames(Ref<TimelineData> frames);

    // --- For the systems that step timelines or read the results of a step
    void update(Entity&);
    void handleLabels();
    void dropListeners();
    bool frameAdvance = false;       // Whether the timeline was stepped in this update.
    bool looped = false;             // Whether the step wrapped around or jumped backwards.
    std::vector<std::string> labels; // The labels reached in this step.
    // The queued commands, including frame events that other systems execute.
    std::vector<Ref<FrameEvent>> events;

private:
    struct LabelHandler;
    struct Waiting {
        std::string label;
        Done done;
        bool forNextFrames;
    };
    Done waitFor(std::string_view label);
    void queue(const Ref<FrameEvent>&);
    void process(Entity&);
    bool enter(int index); // Returns false if there is no such frame.
    bool schedule();
    void executeEvents(Entity&);
    bool execute(const FrameEvent&, Entity&);
    bool forward(const FrameEvent&, Entity&);
    int indexOf(double number) const;
    void jumpTo(int index, bool play);
    void callHandlers(const std::string& label);
    void report(Entity&, const std::string& message); // Logs each distinct error once.

    std::vector<Ref<LabelHandler>> labelHandlers_;
    std::vector<Waiting> waiting_;
    std::vector<std::string> reported_;
    int entered_ = -1; // The frame entered last.
    bool playing_ = false, paused_ = false, expectsFrames_ = false;
};

} // namespace game

#pragma once
// Plays the frames of an animation: of a clip, of a clip's pictures, of a character. Frames count from 0 here: index 5
// shows a clip's frame 6.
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
    // Every timeline reaches these with its first and its last frame.
    static constexpr std::string_view BEGINNING = "beginning", ENDING = "ending";

    // --- orders, carried out with its next step. An index or a label that it doesn't have changes nothing.
    void gotoAndPlay(const Value& target); // a number is an index, any text a label
    void gotoAndStop(const Value& target); // here a text of digits is an index, too
    void stop();                           // on the frame that comes next; setPlaying(false) holds it where it is

    // --- what counts at once
    void play() { setPlaying(true); }
    void reset(bool play = true); // to the first frame
    void nextFrame();             // and on from there
    bool playing() const { return playing_; }
    void setPlaying(bool);
    bool paused() const { return paused_; }
    void setPaused(bool); // it enters its frame anew with every step, labels and commands too. Off: it plays on
    bool lock = false;    // it stands still, reports nothing, and orders wait
    bool reverse = false;

    // --- its labels. Who listens is forgotten when the entity leaves.
    enum Times : bool { ONCE, ALWAYS };
    void handleLabel(std::string_view label, Callback<> handler, Times = ONCE);
    void removeLabelHandler(const Callback<>&); // from every label
    Signal<const std::string&> labelReached;
    Done reaches(std::string_view label); // over at once when no frame has it
    Done rests();                         // over when it has stopped or come to its end

    // --- where it is
    int currentIndex = 0; // −1 from a reset until it enters its first frame
    int nextIndex = 0;    // to be entered with the next step
    int totalFrames() const { return data->duration(); }
    int getLabelIndex(std::string_view label) const { return data->getLabelIndex(label); }
    const FrameData* currentFrameData() const { return data->getFrame(entered_); } // none before it has entered one
    Ref<TimelineData> data = make<TimelineData>();
    Ref<Timeline> duplicate() const; // a new one, of the same frames

    // --- for the systems that step it, and what a step leaves for others
    void update(Entity&);
    void handleLabels();
    void dropListeners();
    bool frameAdvance = false;           // it was stepped in this update
    bool looped = false;                 // it came round, or jumped backwards
    std::vector<std::string> labels;     // that it has reached
    std::vector<Ref<FrameEvent>> events; // that wait: orders, and commands that others carry out

private:
    struct LabelHandler;
    struct Waiting {
        std::string label;
        Done done;
    };
    void queue(const Ref<FrameEvent>&);
    void process(Entity&);
    bool enter(int index); // false when there is no such frame
    bool schedule();
    void carryOutEvents(Entity&);
    bool carryOut(const FrameEvent&, Entity&);
    bool passOn(const FrameEvent&, Entity&);
    int indexOf(double number) const;
    void go(int index, bool play);
    void call(const std::string& label);
    void report(Entity&, const std::string& fault); // once for each

    std::vector<Ref<LabelHandler>> labelHandlers_;
    std::vector<Waiting> waiting_;
    std::vector<std::string> reported_;
    int entered_ = -1; // the last frame that it did
    bool playing_ = false, paused_ = false;
};

} // namespace game

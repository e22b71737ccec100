#pragma once
// Converts clips into entities with a Timeline, and parses the commands in their frame labels.
//
//     Ref<Entity> flag = TimelineUtils::convertClip(layer->child<Clip>("flag"), {.group = this});
//     TimelineUtils::onLabel(flag, "ending", {this, &Street::raised});
//
// A frame label is a comma-separated list: "stop,asleep" stops on that frame and names it "asleep". The commands are
// stop, play, gotoAndPlay(spin) and gotoAndStop(3), with frames indexed from 0. "mouse.play" addresses a child clip,
// "parent.play" the enclosing one.

#include "game/components/timeline/Timeline.h"
#include "game/gameNamespace.h"

namespace platform {
class Clip;
class DisplayObject;
} // namespace platform
namespace engine {
class Group;
}

namespace game::TimelineUtils {

struct ClipOptions {
    Group* group = nullptr;   // The group for a new entity. Defaults to the parent's.
    Entity* entity = nullptr; // The entity to use. Defaults to a new one.
    Entity* parent = nullptr; // The entity's parent.
    bool play = true;         // If false, it stays on its first frame.
    int frameRate = 32;
};
Ref<Entity> convertClip(Clip*, const ClipOptions& options = {});

// Converts every multi-frame clip in a tree, each as a child of the nearest enclosing one. Returns the root's entity,
// or else the result for the backmost child.
Ref<Entity> convertAllClips(DisplayObject* root, const ClipOptions& options = {});
// Converts the first multi-frame clip in a tree into the given entity. Returns null if there is none.
Ref<Entity> convertFirstTimeline(DisplayObject* root, const Ref<Entity>&, const ClipOptions& options = {});

// Gives the entity the master for this rate, and adds the matching system to the group, if any.
void setFrameRate(const Ref<Entity>&, int framesPerSecond, Group*);
// Copies the clip's frames and labels into the timeline.
void parseMovieClip(Timeline&, const Clip&);
// Parses a label, which must not contain white space.
void parseLabel(FrameData&, std::string_view label);

void onLabel(const Ref<Entity>&, std::string_view label, Callback<> handler, Timeline::Times times = Timeline::ONCE);

// These apply to an entity and all its descendants.
void resetAll(const Ref<Entity>&, bool play = true);
void playAll(const Ref<Entity>&);
void stopAll(const Ref<Entity>&);

// Returns the child entity whose clip has this name, or null.
Ref<Entity> getChildClip(const Ref<Entity>&, std::string_view clipName);
void moveTimelineToRandomFrame(Timeline&, bool play = true);

} // namespace game::TimelineUtils

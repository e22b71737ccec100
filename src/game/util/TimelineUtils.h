#pragma once
// Clips that the engine plays, and the commands in their frame labels.
//
//     Ref<Entity> flag = TimelineUtils::convertClip(layer->child<Clip>("flag"), {.group = this});
//     TimelineUtils::onLabel(flag, "ending", {this, &Street::raised});
//
// A frame label is a list: "stop,asleep" stops there and is called "asleep". It knows stop, play, gotoAndPlay(spin) and
// gotoAndStop(3), frames counted from 0. "mouse.play" is a command for a clip inside, "parent.play" for the one around.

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
    Group* group = nullptr;   // that gets a new entity; else the parent's, if there is one
    Entity* entity = nullptr; // else a new one
    Entity* parent = nullptr; // whose child it becomes
    bool play = true;         // else it stands on its first frame
    int frameRate = 32;
};
Ref<Entity> convertClip(Clip*, const ClipOptions& = {});

// Each clip with several frames in a tree, as a child of the nearest one around it. Gives the outermost, or what the
// backmost child came to.
Ref<Entity> convertAllClips(DisplayObject*, const ClipOptions& = {});
// The first such clip, into this entity; none when there is none.
Ref<Entity> convertFirstTimeline(DisplayObject*, const Ref<Entity>&, const ClipOptions& = {});

void setFrameRate(const Ref<Entity>&, int framesPerSecond, Group*); // in a group, that one runs it
void parseMovieClip(Timeline&, const Clip&);                        // takes over its frames and labels
void parseLabel(FrameData&, std::string_view label);                // without white space

void onLabel(const Ref<Entity>&, std::string_view label, Callback<> handler, Timeline::Times = Timeline::ONCE);

// An entity with all below it.
void resetAll(const Ref<Entity>&, bool play = true);
void playAll(const Ref<Entity>&);
void stopAll(const Ref<Entity>&);

Ref<Entity> getChildClip(const Ref<Entity>&, std::string_view clipName); // the child that shows a clip of that name
void moveTimelineToRandomFrame(Timeline&, bool play = true);

} // namespace game::TimelineUtils

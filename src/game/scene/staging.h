#pragma once
// Words for setting a scene up, for which a scene would otherwise name components:
//
//     maskWith(character("lady"), clip("window"));
//     passThrough(character("ghost"), {"wall1", "wall2"});
//     asZone(thing("puddle")).onTouched(this, &Street::splash);
//
// If a thing is missing, these log a warning and do nothing.

#include "game/scene/Character.h"

#include <initializer_list>
#include <vector>

namespace game {

class Scene;

// --- appearance
void maskWith(const Thing& thing, const Thing& mask); // Only what lies under the mask's art shows.
// Moves a thing and its word balloons into another's art, with whose animation it then moves. The path names a clip
// inside that art: placeInside(player(), clip("sledge"), "seat"). Its place counts from that clip's origin.
void placeInside(const Thing& thing, const Thing& holder, std::string_view path = "", const Place& place = {0, 0});
// Lets a thing lie on another layer, in front of all that lies there.
void putOnLayer(const Thing& thing, Container* layer);
// Returns a clip inside the holder's art as a stopped timeline. Unlike `clip`, it gets no position of its own, so the
// holder's animation goes on moving it. Call this once for a clip, and keep the result.
Thing nestedClip(const Thing& holder, std::string_view path);

// --- hits, by their ids. Each call replaces the character's earlier choice.
void collideOnlyWith(const Character& character, std::initializer_list<std::string_view> hits);
void passThrough(const Character& character, std::initializer_list<std::string_view> hits);

// --- zones
enum class ZoneTest : bool { Body, Position }; // What of the player must be within the zone's bounds.
// Makes the thing a zone, even if it is a hit, and returns it.
Thing asZone(const Thing& thing, ZoneTest test = ZoneTest::Body);
// Calls the callback each time the player leaves a zone. `Thing::onTouched` hears the player enter it.
void onLeft(const Thing& zone, Callback<> callback);

// --- riding and pushing
bool standsOn(const Character& rider, const Thing& platform);
// Seats the rider on the vehicle, with which he moves until he gets off. Completes when he has sat down.
Done rideOn(const Character& rider, const Thing& vehicle, Point seat = {});
void getOff(const Character& rider);
// Turns a clip of the hit layer into a crate that the player can push about in that area, and returns it.
Thing pushable(Scene* scene, std::string_view clip, const Rectangle& area, double mass = 200);

// --- characters
// Lets somebody walk to a place and vanish there, once he has finished his sentence. Nobody can hold him up by talking
// to him. Completes when he has gone.
Done walkOff(const Character& person, const Place& exit, const WalkOptions& options = {});
Done walkOff(const Character& person, std::vector<Point> path, const WalkOptions& options = {});
// Completes when a character stands, swims or hangs on a ladder, and its last movement has died away. Does not wait for
// ever.
Done comesToRest(const Thing& character);
// Walks the path again and again, on screen or off, at that top speed.
void patrol(const Character& walker, std::vector<Point> path, double speed);
// Makes a hazard invisible and lets it travel with its bearer, whom no hazard hurts from then on.
void attachHazard(const Thing& hazard, const Character& bearer);
// Lets somebody do that whenever nothing else is asked of him.
void keepDoing(const Character& person, Anim animation);
// Leaves somebody's eyes closed while he talks, or lets them move again.
void talkAsleep(const Character& sleeper, bool asleep = true);
// Calls the callback each time the character has finished the line with that id.
void onLineEnd(const Character& speaker, std::string line, Callback<> callback);

} // namespace game

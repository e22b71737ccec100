#pragma once
// Shares a scene with the other players who are in it (docs/multiplayer.md). The group logs in, joins the scene's room,
// and gives each of its users a character. It needs a registered SmartFoxManager.
//
//     void Arcade::loaded() {
//         PlatformerGameScene::loaded();
//         addChildGroup(make<SFSceneGroup>())->objectRecieved.add(this, &Arcade::ballThrown);
//     }
//
// Packets are only queued here. The SFSceneStateSystem plays them at an even pace, and the SFScenePlayerSystem applies
// them to the characters and reports the avatar.

#include "engine/group/Group.h"
#include "game/multiplayer/SceneClock.h"
#include "platform/data/Value.h"
#include "platform/net/RoomClient.h"
#include "vessa/Entity.h"

#include <map>

namespace game {

class Chat;
class Emotes;
class GameScene;
class SFScenePlayer;
class SFSceneState;
class SignalMeter;
class SmartFoxManager;
struct LoginError;

class SFSceneGroup : public Group {
public:
    static constexpr char GROUP_ID[] = "sfsSceneGroup";
    static constexpr size_t MAX_PLAYERS = 100; // Further users of the room get no character.
    // Shows the positions that the server reports, and the own double. The group created last decides for all.
    static inline bool DEBUG = false;

    // The times are those of a clock message that has arrived earlier; see SceneClock.
    explicit SFSceneGroup(bool debug = false, int64_t startTime = 0, int64_t joinTime = 0, int32_t updateFrequency = 0);
    ~SFSceneGroup() override;

    void added() override; // The parent must be a GameScene.
    void destroy() override;

    Ref<GameScene> scene() const;
    // The views are null until the room has been joined, and the emotes again once the connection is lost.
    Ref<Emotes> emotes() const;
    Ref<Chat> chat() const;
    void openChat(); // Opens the chat on the own double.

    // --- The room
    // Whether the client is in a scene's room. If it is not logged in, the manager's `disconnected` is dispatched.
    bool inSFScene();
    void setLeaving(bool leaving) { leaving_ = leaving; } // A group that is leaving counts as outside the room.
    int32_t lag() const { return lag_; }                  // The last estimate of the round trip, in milliseconds.
    int64_t startTime() const { return clock_.startTime; }
    int64_t joinTime() const { return clock_.joinTime; }
    int32_t updateFrequency() const { return clock_.updateFrequency; }
    void updateSignalHUD(double value); // Sets the connection meter, from 0 (nothing arrives) to 1.

    // --- Players. The own user's character is not the avatar, but a hidden double that stands in for it.
    Ref<Entity> mySFPlayer() const { return mySFPlayer_; } // Null outside the room.
    Ref<Entity> getSFPlayerByUsername(std::string_view name) const;
    Ref<Entity> getSFPlayerById(int32_t userId) const;
    std::vector<Ref<Entity>> allSFPlayers() const;
    // Replaces the user's character, if there is one. Returns null without a user, if the room is crowded, or if the
    // user's name is the id of another entity of the scene.
    Ref<Entity> createPlayer(const Ref<RoomUser>& user, const KeyedObject* state = nullptr);
    void removePlayer(RoomUser& user);

    // --- Sending
    KeyedObject& stampObj(KeyedObject& packet) const { return clock_.stamp(packet); }
    void sendAction(KeyedObject action); // Stamps the action and sends it to the last joined room.
    // These four send nothing unless inSFScene() holds. The entities are players of the room.
    void sendUpdate(KeyedObject update);
    void shareObject(const ValueMap& object, const Entity* target = nullptr);
    void inviteToGame(KeyedObject invitation);
    void handshakePlayer(const Entity& player);

    Signal<const ValueMap&, Entity&> objectRecieved; // Carries a shared object and the character of its sender.

protected:
    virtual void join(); // Called once the client is logged in and the server knows the avatar's look.
    virtual void userExited(RoomUser& user) { removePlayer(user); }
    void enterRoom(); // Creates the own double and the views, and asks for the state of the room.
    void received(const ExtensionResponse& response);

    Ref<RoomClient> client_;

private:
    void checkCharData();
    bool serverKnowsLook() const;
    void disconnected();
    void measureLag(const KeyedObject& state);
    void changeScene(const std::string& className);
    void sendToRoom(std::string_view command, const KeyedObject& params);
    void showLoginError(const LoginError& error);
    void showMessage(const std::string& text);

    void userEntered(RoomUser& user) { createPlayer(&user); }
    void dress(RoomUser& user);
    void setupCharacter(Entity& character);
    void setupPlayer(Entity& character);
    void characterTapped(Entity* avatar, Entity& character);
    void characterReached(Entity& avatar, Entity& character);
    void removeCharacter(std::string_view userName, Wait wait);
    void removeAllPlayers(Wait wait);
    void endEmote(const SFScenePlayer& own);

    Ref<SmartFoxManager> manager_;
    Weak<GameScene> scene_;
    Weak<Emotes> emotes_;
    Weak<Chat> chat_;
    Weak<SignalMeter> signalMeter_;
    std::vector<Weak<Group>> messages_; // The dialog boxes that are open.
    Ref<SFSceneState> state_;
    std::map<std::string, Ref<Entity>, std::less<>> players_; // By user name.
    Ref<Entity> mySFPlayer_;
    SceneClock clock_;
    int32_t lag_ = 0;
    bool inRoom_ = false, leaving_ = false;
};

} // namespace game

#pragma once
// The view in which the player chats with another one by choosing a text: first a subject, then one of its messages;
// or a reply to what the other said last. The choice goes to the room, and comes back as a word balloon.
//
//     const auto chat = addChildGroup(make<Chat>(*this));
//     chat->openChat(otherPlayer);

#include "game/multiplayer/ChatData.h"
#include "game/ui/UIView.h"

namespace game {

class SFSceneGroup;

class Chat : public UIView {
public:
    static constexpr char GROUP_ID[] = "chat";

    explicit Chat(SFSceneGroup& sceneGroup);
    ~Chat() override;

    void openChat(const Ref<Entity>& target); // The target holds an SFScenePlayer.
    void closeChat();
    const Ref<ChatData>& chatData() const { return chatData_; } // Never null; empty until its files have loaded.
    Signal<bool> chatOpen; // Dispatched with true on opening, and with false on closing.

private:
    Ref<ChatData> chatData_;
};

} // namespace game

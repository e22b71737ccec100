#pragma once
#include "engine/group/Group.h"
#include "game/data/dlc/DLCContentData.h"

namespace game {

class DLCManager;

// Fetches or installs one island package for a screen, and says in words how it goes.
//
//     auto retrieval = addChildGroup(make<ContentRetrievalGroup>());
//     retrieval->processComplete.add(this, &IslandPage::installed);
//     retrieval->downloadContent("ice", "Island");
class ContentRetrievalGroup : public Group {
public:
    static constexpr char GROUP_ID[] = "contentRetrievalGroup";
    ContentRetrievalGroup() { id = GROUP_ID; }

    // One at a time. What is left out stays as the last time; the type is the word that the player reads.
    void downloadContent(const std::string& id = "", const std::string& type = "", Ref<DLCContentData> = nullptr);
    void cancel();
    Signal<bool, const std::string&> processComplete; // once for each: whether it is there now, and its id

    // For the player.
    struct Message {
        std::string title, text;
        bool loading = false; // with a bar and a button to cancel, instead of one to close
        bool cancellable = false;
        double progress = 0; // 0 to 1
    };
    const Message& message() const { return message_; }
    Signal<> messageChanged;

    void destroy() override;

private:
    Ref<DLCManager> packages() const;
    void complete();
    void progressed(fetchwell::ProgressSignal&);
    void failed(DLCContentData*);
    void stateChanged(DLCContentData&);
    void say(Message);
    std::string offline() const;
    void end(bool success);

    std::string contentId_, contentType_;
    Ref<DLCContentData> content_;
    Message message_;
    bool inProcess_ = false;
};

} // namespace game

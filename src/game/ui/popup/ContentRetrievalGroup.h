#pragma once
#include "engine/group/Group.h"
#include "game/data/dlc/DLCContentData.h"

namespace platform {
class Container;
}
namespace engine {
class DisplayGroup;
}

namespace game {

class DLCManager;
class ProgressBox;

// Downloads or installs one island package on behalf of a screen, and provides status messages for the player.
//
//     auto retrieval = make<ContentRetrievalGroup>();
//     retrieval->setupGroup(this, true);
//     retrieval->processComplete.add(this, &IslandPage::installed);
//     retrieval->downloadContent("ice", "Island");
class ContentRetrievalGroup : public Group {
public:
    static constexpr char GROUP_ID[] = "contentRetrievalGroup";
    ContentRetrievalGroup();
    ~ContentRetrievalGroup() override;

    // Adds this group to its parent. With `hasPopup` it shows its messages in a progress box, which is a child of
    // `popupParent` (by default the parent) and lies in `popupContainer` (by default that group's layer).
    void setupGroup(Group* parent, bool hasPopup = false, Container* popupContainer = nullptr,
                    DisplayGroup* popupParent = nullptr);
    void closePopup(); // Closes the box, which otherwise outlives the process, and cancels a running one.

    // Starts loading a package, unless one is in progress. Omitted arguments keep their previous values. `type` is the
    // word shown to the player, such as "Island".
    void downloadContent(const std::string& id = "", const std::string& type = "", Ref<DLCContentData> = nullptr);
    void cancel();
    void tellThatUpdateIsNeeded();                    // For an island that this version of the game can't show.
    Signal<bool, const std::string&> processComplete; // Dispatched once per request, with the outcome and the id.

    // The status to display.
    struct Message {
        std::string title, text;
        bool loading = false; // Shows a progress bar and a cancel button instead of a close button.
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
    void setMessage(Message);
    void updateBox();
    void boxRemoved(Group& box);
    std::string offlineText() const;
    void end(bool success);

    std::string contentId_, contentType_;
    Ref<DLCContentData> content_;
    Message message_;
    Weak<DisplayGroup> popupParent_;
    Weak<Container> popupContainer_;
    Weak<ProgressBox> box_;
    bool inProcess_ = false;
};

} // namespace game

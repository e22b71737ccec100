#pragma once
#include "game/data/character/LookData.h"
#include "game/ui/popup/Popup.h"

namespace game {

class MoxResponse;

// Shows the looks that the player has kept as a row of walking models. The one in the middle can be chosen or deleted.
// Four models serve any number of looks: the one that leaves the row jumps to its far end and changes clothes.
// The looks are those of the profile, or, in a web page with server storage, those of the server.
class Closet : public Popup {
public:
    static constexpr char GROUP_ID[] = "ClosetPopup";
    static constexpr double MODEL_SPACING = 300, MODEL_SCALE = 1.2, SCROLL_TIME = 0.6;

    Closet();

    Signal<const LookData&> closetLookClicked; // Dispatched with the chosen look, before the closet closes.

    void init(Container* parent = nullptr) override;
    void destroy() override;

private:
    struct Model {
        Character figure;
        int index; // The look that it wears. A model without one is hidden.
    };

    struct ClosetLook {
        LookData lookData;
        std::string lookItemID = {}; // Set only for the server's looks.
    };

    void build() override;
    bool isOnServer() const;
    void readLooks();
    void looksArrived(const MoxResponse& response);
    void layOut();
    Story createModels();
    void addShadow(const Character& figure, const Ref<Surface>& picture);
    void dress(const Model& model);
    Story scroll(int step);
    void selectLook();
    void askToDelete();
    void deleteLook();

    bool hasLook(int index) const;
    LookData lookAt(int index) const;
    double placeOf(int index) const;

    std::vector<ClosetLook> looks_;
    std::vector<Model> models_;
    int closetIndex_ = 0; // The look in the middle.
    bool isBusy_ = true;  // The models are loading or walking.
};

} // namespace game

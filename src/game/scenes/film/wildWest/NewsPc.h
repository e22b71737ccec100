#pragma once
#include "game/ui/popup/DragAndDropPopup.h"
#include "platform/paint/Surface.h"

namespace game::film {

// The computer of the news, in which the player gives five sentences their ends. It takes every end, and lets him take
// it out again. When none is left it tells whether they are right, and the player closes it.
class NewsPc : public DragAndDropPopup {
public:
    // What the actors have said ("I'm sad because the movie is finished!"), and a photo of each if all were taken.
    NewsPc(const std::vector<std::string>& sentences, std::vector<Ref<Surface>> photos);

private:
    void build() override;
    void showPhotos();
    void pickedUp(Entity&) { showStarts(); }
    void showStarts(); // The free places glow while an end is held.
    void showEnd(const Thing& end, bool placed);
    void placedEntity(Entity& end, Entity& place, bool placed) override;
    void allDropsSatisfied() override;

    std::vector<std::string> starts_, ends_;
    std::vector<Ref<Surface>> photos_;
};

} // namespace game::film

#pragma once
#include "game/ui/popup/DragAndDropPopup.h"

namespace game::future {

// Lisa's cutting table. The player puts eight animals into her film, in the order in which she asks for them. Then she
// shows it, and tells a story about each.
class AnimalVideo : public DragAndDropPopup {
public:
    AnimalVideo();

private:
    void build() override;
    void asked(const std::string& piece) override;
    void placedEntity(Entity& piece, Entity& target, bool correct) override;
    void allDropsSatisfied() override { showFilm(); }
    Story showFilm();
    void preview(Entity& piece);

    static constexpr int fatalMistake = 3; // Over the whole film.
    int mistakes_ = 0;
};

} // namespace game::future

#pragma once
#include "game/scene/template/PlatformerGameScene.h"

namespace platform {
template <class T> class ClassOf;
}

namespace game::examples {

// Makes a labelled button of a clip that is drawn around its origin.
Ref<Entity> addLabelledButton(Group& group, const Container& art, std::string_view name, std::string_view label,
                              Callback<Entity&> onClick, double labelSize = 20);

// A platformer scene with the controls that the examples share. They are clips of its hit layer.
class ExampleScene : public PlatformerGameScene {
public:
    // Steps the camera's zoom from 1 to 0.5, to 2 and back. The console calls it: "scene cycleZoom".
    void cycleZoom();

protected:
    // Makes a button of a clip: button("btn1", "Swap Shirt", &CharacterParts::swapShirt).
    template <class S, class R, class... P, class... B>
    Ref<Entity> button(std::string_view name, std::string_view label, R (S::*onClick)(P...), B... bound) {
        return button(name, label, Callback<Entity&>(static_cast<S*>(this), onClick, std::move(bound)...));
    }
    Ref<Entity> button(std::string_view name, std::string_view label, Callback<Entity&> onClick = {});
    // Switches a clip that has the frames "on" and "off".
    void setLight(std::string_view name, bool on);
    // Writes into a text field: setText("counter.label", "3").
    void setText(std::string_view path, std::string_view text);
    Ref<Clip> art(std::string_view path) const; // Warns and returns an empty clip if there is none.
    Ref<Entity> cameraEntity() const;

    double labelSize = 20;
};

} // namespace game::examples

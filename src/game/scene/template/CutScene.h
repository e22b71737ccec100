#pragma once
// The template of an island's animated introduction. It plays one clip, the first asset of its "scene.xml", fitted to
// the screen. On a wide one more of the place shows on both sides, so its art must go on there. The player can only
// watch:
//
//     Arrival::Arrival() { configData("scenes/ice/arrival/", "arrived"); }
//
//     void Arrival::setUpCharacters() {
//         placeInside(player(), sceneEntity, "sledge.seat");
//         start();
//     }
//
//     void Arrival::end() {
//         CutScene::end();
//         goTo<Camp>();
//     }
//
// The folder may also list "sounds.xml", "dialog.xml" and "npcs.xml". A default position brings in the avatar.
// If files are missing, the story goes on without the film: `end` is then called before anything has been shown.

#include "game/scene/Scene.h"
#include "platform/display/Clip.h"

namespace engine {
class Audio;
}

namespace game {

class AudioGroup;
class SceneDataManager;

class CutScene : public Scene {
public:
    static constexpr char SCREEN_ID[] = "cutscene_screen";
    CutScene();
    ~CutScene() override;

    void load() override;
    void loaded() override;
    void destroy() override;

protected:
    // Names the folder, and the event that is stored at the end. Call it in the constructor.
    void configData(std::string folder, std::string completeEvent = "");

    Point CUT_SCENE_RESOLUTION{960, 640}; // The size for which the screen was drawn.
    std::string completeEvent;
    Ref<Clip> screen;
    Thing sceneEntity;          // The screen's entity.
    Ref<AudioGroup> audioGroup; // Null without a "sounds.xml", and so is the audio.
    Ref<Audio> sceneAudio;
    double scale = 1; // The scale at which the screen is shown.

    // --- The steps, in their order.
    virtual void addSystems();
    virtual Ref<Entity> convertScreen();
    virtual Done loadCharacters();
    virtual void setTimelineHandler();
    virtual void setUpCharacters() { start(); } // Called only if there are characters. An override must call start().
    virtual void start();
    virtual void onLabelReached(const std::string& /*label*/) {} // Hears every timeline of the screen.
    virtual void end();                                          // An override calls this, and loads the next scene.

    void childrenPlay(const Ref<Entity>& entity); // Plays its timeline, and those of all its descendants.

    Ref<Container> artHolding(std::string_view) const override { return screen; }

private:
    Story build();
    void labelReached(const std::string& label) { onLabelReached(label); }

    Ref<SceneDataManager> files_;
    bool hasNpcs_ = false;
};

} // namespace game

#pragma once
// The template of scenes in which the player looks over a wide view through a shaped window, as through binoculars.
// Window and camera follow the pointer, and a close button leads back:
//
//     Lookout::Lookout() { config(&classOf<Tower>, {400, 300}, "binoculars.swf"); }

#include "game/scene/template/GameScene.h"

namespace game {

class FollowTarget;

class LookAroundScene : public GameScene {
public:
    LookAroundScene();
    ~LookAroundScene() override;

    void loaded() override; // An override calls this first.
    void destroy() override;

protected:
    // Says where the close button leads, and names the art whose child "content" is the window. Its child "rim", if
    // there is one, is drawn around the view. That file must be among the scene's assets. Call this in the constructor.
    void config(SceneTarget returnScene, Place returnPlace = {notGiven, notGiven}, std::string lookAsset = "",
                Url from = Url::Relative);

    const Thing& cameraTarget() const { return cameraTarget_; }
    void setLookSpeed(double speed); // At 10 the view is at the pointer at once. Call it after `loaded`.

    virtual void setUpCamera();
    virtual void setUpLookAsset(Ref<Container> window = nullptr); // Without a window the whole view shows.
    virtual void leaveScene();

private:
    void followPointer(bool follow);

    SceneTarget returnScene_;
    Point returnPlace_{notGiven, notGiven};
    std::string lookAsset_;
    Url lookAssetFrom_ = Url::Relative;
    Thing cameraTarget_;
    Ref<FollowTarget> followTarget_;
};

} // namespace game

#pragma once
#include "art-compiler/preview/PreviewCanvas.h"
#include "platform/display/Clip.h"

#include <filesystem>
#include <pugixml.hpp>

namespace art {

// Draws a scene from its source files, as on a first visit: layers and records that wait for an event are left out,
// parallax layers lie unshifted, and a character is shown as a box.
class ScenePicture {
public:
    // `folder` is the scene's folder below content/data. Throws if it has no readable scene.xml.
    explicit ScenePicture(const std::filesystem::path& folder);

    // Returns the camera's limits.
    Rectangle area() const;
    // Draws the art. Hits are translucent if `showHits` is set, and otherwise hidden as in the game.
    void drawLayers(PreviewCanvas& canvas, bool showHits);
    // Draws the grid, the bounds, the names of clips, and the doors and characters. Call it after drawLayers().
    void annotate(PreviewCanvas& canvas) const;

private:
    pugi::xml_document data(const char* name) const;
    Ref<Clip> clip(const std::filesystem::path& asset) const;
    void drawHitLayer(PreviewCanvas& canvas, const Clip& layer, const Matrix& offset, bool showHits);
    void drawItems(PreviewCanvas& canvas);
    void annotateCharacters(PreviewCanvas& canvas) const;

    struct Mark {
        std::string text;
        Rectangle box;
        Color color;
    };
    std::filesystem::path folder_, assets_, ownAssets_;
    pugi::xml_document scene_;
    std::vector<Mark> marks_;
};

} // namespace art

#pragma once
// A group with a display layer, a folder of files, and bitmaps that are freed with it. It is ready once its files have
// loaded:
//
//     void Boathouse::load() { loadFiles({"boat.swf", "knots.xml"}).then(this, &Boathouse::loaded); }
//
//     void Boathouse::loaded() {
//         groupContainer->add(getAsset("boat.swf").clip());
//         DisplayGroup::loaded();
//     }

#include "engine/data/display/Conversion.h"
#include "engine/group/Group.h"
#include "platform/display/Container.h"
#include "platform/files/Content.h"

namespace engine {
class BitmapWrapper;
}
namespace engine {

// What a file name is relative to: the group's folder, the content's data or assets folder, or the content root.
enum class Url : uint8_t { Relative, Absolute, Whole };

class DisplayGroup : public Group {
public:
    explicit DisplayGroup(Container* container = nullptr);
    ~DisplayGroup() override;

    Ref<Container> container;      // The parent of groupContainer.
    Ref<Container> groupContainer; // The group's own display layer.
    std::string groupPrefix;       // The group's folder, such as "scenes/family/street/".

    virtual void
    init(Container* parent = nullptr); // Creates groupContainer; automatic if `container` is set before adding.
    virtual void load();               // Requests the group's files.
    virtual void loaded();             // Called when the files have loaded; marks the group as ready.
    void initialise() override;
    void resize(double width, double height) override;
    void destroy() override;

    // --- files. A missing file gives empty Content.
    std::string getFullUrl(std::string_view url, Url from = Url::Relative) const;
    void loadFile(std::string_view url, Callback<const Content&> loaded, Url from = Url::Relative) const;
    Done loadFiles(const std::vector<std::string>& urls, Url from = Url::Relative) const; // Loads into the cache.
    Content getAsset(std::string_view url, Url from = Url::Relative) const;               // Reads from the cache.
    Xml getData(std::string_view url, Url from = Url::Relative) const;
    std::string text(std::string_view key) const; // Returns a localised text: text("island.rest").

    // --- bitmaps, at scale 1 by default. Their pixels are freed with the group, wherever they are displayed.
    // Wraps the bitmap in a container of its own.
    Ref<BitmapWrapper> convertToBitmapSprite(DisplayObject*, Conversion = {});
    Ref<BitmapWrapper> convertToBitmap(DisplayObject*, Conversion = {});
    Ref<BitmapWrapper> convertToTiledBitmap(DisplayObject*, Tiles, Conversion = {});
    void convertContainer(Container*, double scale = 1); // Rasterises all vector art inside.
    Ref<Surface> createBitmapData(DisplayObject*, const Conversion& = {});

protected:
    // Takes ownership of a bitmap created elsewhere.
    Ref<BitmapWrapper> storeBitmapWrapper(Ref<BitmapWrapper>);

private:
    std::vector<Ref<BitmapWrapper>> bitmaps_;
};

} // namespace engine

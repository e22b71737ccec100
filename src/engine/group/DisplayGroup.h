#pragma once
// A group with a place on the screen, a folder of files, and bitmaps that go with it. It is ready when its files are
// there:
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

// Where the name of a file begins: at the group's folder, at the content's own (data or assets), or nowhere, since it
// is the whole path.
enum class Url : uint8_t { Relative, Absolute, Whole };

class DisplayGroup : public Group {
public:
    explicit DisplayGroup(Container* container = nullptr);
    ~DisplayGroup() override;

    Ref<Container> container;      // holds its layer
    Ref<Container> groupContainer; // its layer
    std::string groupPrefix;       // its folder: "scenes/family/street/"

    virtual void init(Container* = nullptr); // makes the layer; by itself where the container is known before
    virtual void load();                     // asks for the files
    virtual void loaded();                   // it is ready
    void initialise() override;
    void resize(double width, double height) override;
    void destroy() override;

    // --- files. Any may be missing: there is nothing in its Content then.
    std::string getFullUrl(std::string_view url, Url from = Url::Relative) const;
    void loadFile(std::string_view url, Callback<const Content&> loaded, Url from = Url::Relative) const;
    Done loadFiles(const std::vector<std::string>& urls, Url from = Url::Relative) const; // into the cache
    Content getAsset(std::string_view url, Url from = Url::Relative) const;               // out of the cache
    Xml getData(std::string_view url, Url from = Url::Relative) const;
    std::string text(std::string_view key) const; // in the player's language: text("island.rest")

    // --- bitmaps, at scale 1 unless told otherwise. Their pixels are given back with the group, wherever they are
    // shown.
    Ref<BitmapWrapper> convertToBitmapSprite(DisplayObject*, Conversion = {}); // in a container of its own
    Ref<BitmapWrapper> convertToBitmap(DisplayObject*, Conversion = {});
    Ref<BitmapWrapper> convertToTiledBitmap(DisplayObject*, Tiles, Conversion = {});
    void convertContainer(Container*, double scale = 1); // all vector art inside
    Ref<Surface> createBitmapData(DisplayObject*, const Conversion& = {});

protected:
    Ref<BitmapWrapper> storeBitmapWrapper(Ref<BitmapWrapper>); // made elsewhere

private:
    std::vector<Ref<BitmapWrapper>> bitmaps_;
};

} // namespace engine

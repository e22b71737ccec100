// Renders clips as the game shows them. Several inputs, or several frames, give a contact sheet.

#include "art-compiler/preview/previews.h"
#include "platform/display/Clip.h"
#include "platform/display/Shape.h"
#include "platform/paint/picture.h"

#include <fmt/core.h>
#include <fstream>
#include <optional>
#include <span>
#include <sstream>

using namespace art;

namespace {

constexpr auto usage = R"(clip-picture INPUT... OUT.png [options]     an input is an .svg, .swf or .png file
  --frame N       shows this frame instead of the first
  --frames        shows all frames, or 48 that are evenly spaced
  --child a.b     shows this child instead of the whole clip
  --scale S       pixels per unit
  --size N        fits each picture into N pixels (on sheets 300, unless there is a scale))";

struct Options {
    // The inputs come first and the output last. readOptions makes sure that there are at least
    // two entries.
    std::vector<std::filesystem::path> files;
    std::string child;
    int frame = 1;
    bool allFrames = false;
    std::optional<double> scale, size;

    // The output is counted too, so more than two files means at least two inputs.
    bool isSheet() const { return allFrames || files.size() > 2; }
    // An explicit scale wins over a size. Without either, a sheet fits each picture into 300
    // pixels and a single picture is drawn at scale 1.
    double scaleFor(const Rectangle& area) const {
        return scale ? *scale : size || isSheet() ? scaleToFit(area, size.value_or(300)) : 1;
    }
};

Options readOptions(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; ++i) {
        const std::string word = arguments[i];
        // An option that lacks its value matches none of the branches for values and falls through
        // to the test for "--", which ends with the usage text.
        const bool hasValue = i + 1 < count;
        if (word == "--frames") options.allFrames = true;
        else if (word == "--frame" && hasValue) options.frame = std::atoi(arguments[++i]);
        else if (word == "--child" && hasValue) options.child = arguments[++i];
        else if (word == "--scale" && hasValue) options.scale = std::atof(arguments[++i]);
        else if (word == "--size" && hasValue) options.size = std::atof(arguments[++i]);
        else if (word.starts_with("--")) throw std::runtime_error(usage);
        else options.files.push_back(word);
    }
    // The last name has to be a .png, so that a forgotten output is noticed before anything is
    // written over an input of another type.
    if (options.files.size() < 2 || options.files.back().extension() != ".png") throw std::runtime_error(usage);
    return options;
}

// An empty path gives no names, so the clip itself comes back. For "a.b" the child "a" is sought
// first, then "b" inside it.
SharedCharacter descendant(SharedCharacter clip, const std::string& path) {
    std::istringstream names(path);
    for (std::string name; std::getline(names, name, '.');) {
        const auto& children = std::get<TimelineDefinition>(clip->content).placements;
        const auto child = std::ranges::find(children, name, &Placement::name);
        // Each step has to end at a timeline, because the next round reads that child's placements
        // and the caller makes a clip of the result.
        if (child == children.end() || !std::holds_alternative<TimelineDefinition>(child->character->content))
            throw std::runtime_error(fmt::format("there is no clip \"{}\"", name));
        clip = child->character;
    }
    return clip;
}

// The bounds are joined over all frames, so that pictures of different frames share one area and
// scale and the drawing does not shift between them. The clip is left on its last frame; the
// caller has to choose a frame before drawing.
Rectangle areaOfAllFrames(Clip& clip) {
    constexpr double margin = 4;
    Bounds bounds;
    for (int frame = 1; frame <= clip.totalFrames(); ++frame) {
        clip.gotoAndStop(frame);
        bounds.add(clip.localBounds());
    }
    const Rectangle box = bounds.box();
    return {box.x - margin, box.y - margin, box.width + 2 * margin, box.height + 2 * margin};
}

void addClip(std::vector<Tile>& tiles, const std::filesystem::path& path, const Options& options) {
    const SharedClip definition = loadClip(path);
    const auto clip = make<Clip>(descendant(definition->root, options.child));
    // A whole clip is shown in the box that its file declares. A child, or a clip with an empty
    // box, is measured instead.
    const Rectangle area = options.child.empty() && !definition->box.empty() ? definition->box : areaOfAllFrames(*clip);
    const int count = options.allFrames ? std::min(clip->totalFrames(), 48) : 1;
    for (int i = 0; i < count; ++i) {
        // The frames are spread evenly from the first to the last: of 100 frames, 48 are shown,
        // beginning with 1, 3 and 5 and ending with 100. The max avoids a division by zero when
        // there is a single frame.
        const int frame =
            options.allFrames ? 1 + i * (clip->totalFrames() - 1) / std::max(count - 1, 1) : options.frame;
        // The file's name heads only its first tile; frame numbers and labels follow where there
        // are any.
        std::string caption = i == 0 ? path.stem().string() + " " : "";
        if (options.allFrames) caption += std::to_string(frame);
        for (const FrameLabel& label : clip->labels())
            if (label.frame == frame) caption += " " + label.text;
        clip->gotoAndStop(frame);
        tiles.push_back({caption, PreviewCanvas(area, options.scaleFor(area))});
        // The picture is drawn after the tile is stored, directly into the canvas that the list
        // holds.
        tiles.back().picture.draw(*clip);
    }
}

void addPicture(std::vector<Tile>& tiles, const std::filesystem::path& path, const Options& options) {
    std::ifstream file(path, std::ios::binary);
    const std::vector<uint8_t> bytes(std::istreambuf_iterator<char>(file), {});
    std::string error;
    const auto pixels = decodePicture(bytes, error);
    if (!pixels) throw std::runtime_error(path.string() + ": " + error);
    const Rectangle area{0, 0, double(pixels->width), double(pixels->height)};
    auto shape = std::make_shared<Art>();
    // The picture becomes the fill of a rectangle of its own size, so it can be drawn by the same
    // canvas as the clips. The shape is measured only after the path is added, since its extent
    // comes from there.
    shape->figures.push_back({.fill = {.kind = Fill::Picture, .picture = pixels}});
    shape->figures.back().path.add(area);
    shape->measure();
    tiles.push_back({path.stem(), PreviewCanvas(area, options.scaleFor(area))});
    tiles.back().picture.draw(*make<Shape>(std::move(shape)));
}

} // namespace

int main(int count, char** arguments) {
    try {
        // Options that pass have at least one input, so there is a tile to take when no sheet is
        // made.
        const Options options = readOptions(count, arguments);
        std::vector<Tile> tiles;
        for (const auto& path : std::span(options.files).first(options.files.size() - 1))
            (path.extension() == ".png" ? addPicture : addClip)(tiles, path, options);
        (options.isSheet() ? contactSheet(tiles) : tiles.front().picture).save(options.files.back());
        return 0;
    } catch (const std::exception& error) {
        // Bad options, unknown children and unreadable pictures all end here with a message and
        // the exit code 1. Saving is the last step, so a failure before it leaves the output
        // untouched.
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}

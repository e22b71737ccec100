// Draws whole scenes from their sources, without a build. Several scenes give a contact sheet.

#include "ScenePicture.h"
#include "art-compiler/preview/previews.h"

#include <fmt/core.h>
#include <optional>

using namespace art;

namespace {

constexpr auto usage = R"(scene-picture content/data/scenes/ISLAND/SCENE... OUT.png [options]
  --plain          only the art, without hits, names and grid; sheets are always plain
  --scale S        pixels per unit; by default the picture fits into 1800 pixels, on sheets into 520
  --part X Y W H   only this area)";

struct Options {
    std::vector<std::filesystem::path> scenes;
    std::filesystem::path output;
    bool plain = false;
    std::optional<double> scale;
    std::optional<Rectangle> part;
};

// Words may come in any order. What is neither an option nor ends in ".png" counts as a scene, and
// of several PNG names the last one wins.
Options readOptions(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; ++i) {
        const std::string word = arguments[i];
        // Moves on to the next word, so the caller must first check that there is one. Text that
        // is no number gives 0. The four calls for --part stand in braces, which guarantees their
        // order from left to right; in parentheses X, Y, W and H could be mixed up.
        const auto number = [&] { return std::atof(arguments[++i]); };
        if (word == "--plain") options.plain = true;
        else if (word == "--scale" && i + 1 < count) options.scale = number();
        else if (word == "--part" && i + 4 < count) options.part = Rectangle{number(), number(), number(), number()};
        else if (word.starts_with("--")) throw std::runtime_error(usage);
        else if (word.ends_with(".png")) options.output = word;
        else options.scenes.push_back(word);
    }
    if (options.scenes.empty() || options.output.empty()) throw std::runtime_error(usage);
    return options;
}

} // namespace

int main(int count, char** arguments) {
    try {
        const Options options = readOptions(count, arguments);
        const bool isSheet = options.scenes.size() > 1, annotated = !options.plain && !isSheet;
        std::vector<Tile> tiles;
        for (const std::filesystem::path& folder : options.scenes) {
            // With a single scene the folder is not skipped here. The constructor throws instead,
            // and the user sees the reason.
            if (isSheet && !std::filesystem::exists(folder / "scene.xml")) continue; // a glob matches other files too
            ScenePicture scene(folder);
            const Rectangle area = options.part.value_or(scene.area());
            // The computed scale stops at 2, so a small scene or part is not blown up to the full
            // width. A scale given by the user is taken as it is.
            PreviewCanvas canvas(area, options.scale.value_or(std::min(2.0, scaleToFit(area, isSheet ? 520 : 1800))));
            // The same flag decides on the hits and the annotations, so a plain picture or a sheet
            // shows the scene without its hits.
            scene.drawLayers(canvas, annotated);
            if (annotated) scene.annotate(canvas);
            // A single scene has either thrown by now or added its tile, so taking the first tile
            // below is valid.
            tiles.push_back({std::filesystem::canonical(folder).filename(), canvas});
        }
        (isSheet ? contactSheet(tiles) : tiles.front().picture).save(options.output);
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}

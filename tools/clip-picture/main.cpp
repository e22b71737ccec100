// Renders a clip file as the game shows it:
//
//     clip-picture FILE.swf OUT.png [--frame N] [--scale S] [--no-smoothing]

#include "platform/clip/reader.h"
#include "platform/display/Clip.h"
#include "platform/display/snapshot.h"
#include "platform/files/files.h"
#include "platform/paint/png.h"

#include <cstdio>
#include <string>

using namespace platform;

namespace {
struct Options {
    std::string clip, picture;
    int frame = 1;
    double scale = 1;
    bool smoothing = true;
};

Options readOptions(int count, char** words) {
    Options options;
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        const bool hasNext = i + 1 < count;
        if (word == "--no-smoothing") options.smoothing = false;
        else if (word == "--frame" && hasNext) options.frame = std::stoi(words[++i]);
        else if (word == "--scale" && hasNext) options.scale = std::stod(words[++i]);
        else if (options.clip.empty()) options.clip = word;
        else options.picture = word;
    }
    return options;
}

int failed(const std::string& why) {
    std::fprintf(stderr, "%s\n", why.c_str());
    return 1;
}

int paint(const Options& options) {
    const auto file = readNativeFile(options.clip);
    if (!file) return failed(options.clip + " can't be read");
    std::string error;
    const SharedClip definition = readClip(*file, error);
    if (!definition) return failed(options.clip + ": " + error);

    const Rectangle& box = definition->box;
    const double width = std::ceil(box.width * options.scale), height = std::ceil(box.height * options.scale);
    if (!(width >= 1 && height >= 1 && width * height <= Pixels::maxArea))
        return failed("the picture's size is refused");
    const Color background = 0xFF000000 | (definition->hasBackground ? definition->background : 0xFFFFFF);
    const auto surface = make<Surface>(static_cast<int>(width), static_cast<int>(height), false, background);

    const auto clip = make<Clip>(definition);
    clip->gotoAndStop(options.frame);
    const Matrix toPicture = Matrix::scaled(options.scale, options.scale) * Matrix::moved(-box.x, -box.y);
    drawInto(*surface, *clip, toPicture, {.quality = options.smoothing ? Quality::Best : Quality::Low});
    return writePng(options.picture, *surface->pixels()) ? 0 : failed(options.picture + " can't be written");
}
} // namespace

int main(int count, char** words) {
    try {
        const Options options = readOptions(count, words);
        if (!options.picture.empty()) return paint(options);
    } catch (const std::exception&) { // a malformed number
    }
    return failed("clip-picture FILE.swf OUT.png [--frame N] [--scale S] [--no-smoothing]");
}

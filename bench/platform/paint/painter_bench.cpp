// A busy scene, painted by this painter and by SDL's software renderer.
#include "platform/base/geometry.h"
#include "platform/paint/Painter.h"
#include "platform/paint/pixelMath.h"

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <chrono>
#include <numbers>

using namespace platform;

namespace {

constexpr int width = 1138, height = 640, pieces = 300, pieceSize = 60;

// A layer of the scene: hills with a soft edge and clear sky above, lower from layer to layer.
std::shared_ptr<const Pixels> layer(int number) {
    auto pixels = std::make_shared<Pixels>(width, height);
    for (int x = 0; x < width; ++x) {
        // First row of the hill in this column: layer 2 starts around 256 and waves by up to 40
        // rows either way.
        const int top = int(height * 0.2 * number + 40 * std::sin(x * 0.01 * (number + 1)));
        // In layer 0 the wave can rise above the picture, where top is negative.
        for (int y = std::max(0, top); y < height; ++y) {
            // The soft edge takes eight rows: alpha goes 0, 32, 64 up to 224 and is then held at
            // 255. The backmost layer has no such edge.
            const uint32_t alpha = number == 0 ? 255 : uint32_t(std::min(255, (y - top) * 32));
            pixels->row(y)[x] =
                premultiplied(packed(alpha, uint32_t(40 * number), uint32_t(x / 8 % 256), uint32_t(y % 256)));
        }
    }
    return pixels;
}

// Six petals around a disc. The petals reach 18 + 11 units from the middle, and half the stroke
// adds 0.75, so 29.75 in all: just inside a square of pieceSize, which the SDL variant relies on.
SharedArt flower() {
    auto art = std::make_shared<Art>();
    const auto disc = [](Point middle, double radius) {
        Path path;
        // `part` is a fraction of the full turn, `reach` a multiple of the radius.
        const auto rim = [&](double part, double reach) {
            return middle + Matrix::turned(part * 360).applyLinear({radius * reach, 0});
        };
        path.moveTo(rim(0, 1));
        // Eight curves of 45 degrees each. A control point lies where the tangents at both ends
        // meet, at radius / cos(22.5°), about 1.08 times the radius; on the rim itself it would
        // flatten the disc.
        for (int i = 0; i < 8; ++i)
            path.curveTo(rim((i + 0.5) / 8, 1 / std::cos(std::numbers::pi / 8)), rim((i + 1) / 8.0, 1));
        return path;
    };
    for (int i = 0; i < 6; ++i) {
        const Path petal = disc(Matrix::turned(i * 60).applyLinear({18, 0}), 11);
        art->figures.push_back({.path = petal, .fill = {.color = 0xFFF08040}});
        art->figures.push_back({.path = petal, .isStroke = true, .stroke = {.width = 1.5}});
    }
    art->figures.push_back({.path = disc({}, 10), .fill = {.color = 0xFFFFE060}});
    // Comes last, when all the figures are in.
    art->measure();
    return art;
}

// Scatters the pieces in a fixed pattern and keeps their middles at least 40 from the left and top
// edges. Piece 20 gets 40 + 1460 % 1058 = 442 and 40 + 820 % 560 = 300. The SDL variant uses the
// same places.
Point placeOf(int piece) { return {40.0 + piece * 73 % (width - 80), 40.0 + piece * 41 % (height - 80)}; }

struct Scene {
    std::vector<std::shared_ptr<const Pixels>> layers{layer(0), layer(1), layer(2), layer(3)};
    SharedArt art = flower();

    // Lists the layers from back to front, then the pieces above them.
    DrawList at(int frame, double scroll) const {
        DrawList list;
        // The shift grows with the layer: with a scroll of 30, layer 0 stays and layer 3 swings by
        // up to 90 pixels. A scroll of 0 keeps them all at rest.
        for (size_t i = 0; i < layers.size(); ++i)
            list.commands.push_back({.kind = DrawList::Kind::Picture,
                                     .matrix = Matrix::moved(std::sin(frame * 0.1) * scroll * double(i), 0),
                                     .picture = layers[i]});
        for (int i = 0; i < pieces; ++i) {
            const Point place = placeOf(i);
            // Each piece turns by 3 degrees a frame, so its angles come round again after 120
            // frames.
            list.commands.push_back({.kind = DrawList::Kind::Art,
                                     .matrix = Matrix::moved(place.x, place.y) * Matrix::turned(frame * 3 + i * 7),
                                     .art = art});
        }
        return list;
    }
};

// The machine may be busy with other things, so the best frame counts.
template <class Frame> void bestFrame(benchmark::State& state, Frame frame) {
    double best = 1e9;
    for (auto _ : state) {
        const auto start = std::chrono::steady_clock::now();
        frame();
        best =
            std::min(best, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    state.counters["best_ms"] = best;
}

void busyScene(benchmark::State& state, double scroll) {
    const Scene scene;
    Painter painter;
    Pixels screen(width, height);
    int frame = 0;
    // The painter lives through all the frames, so what it keeps from one can serve the next.
    // Making the list is timed as well.
    bestFrame(state, [&] { painter.paint(scene.at(++frame, scroll), screen); });
}

// Raster parts of many characters, turned and tinted, in a layer that scrolls. By whole pixels the cache can help.
void scrollingCrowd(benchmark::State& state, bool wholePixels) {
    const auto part = std::make_shared<Pixels>(40, 50, 0xFFC08040);
    Painter painter;
    Pixels screen(width, height);
    double scrolled = 0;
    bestFrame(state, [&] {
        scrolled += 3.3;
        // Starts over after 300 pixels; the parts are spread over width + 300, so the right side
        // stays filled. By whole pixels the steps are 3, 7, 10, 13 instead of 3.3, 6.6, 9.9, 13.2.
        const double offset = std::fmod(wholePixels ? std::round(scrolled) : scrolled, 300);
        DrawList list;
        for (int i = 0; i < 1000; ++i) {
            // The 0.4 is the same in each frame, so with whole steps a part keeps its fraction of
            // a pixel and only its whole position changes.
            const Matrix place = Matrix::moved(i * 73 % (width + 300) - offset, i * 41 % height + 0.4);
            // The revision stays 1 because the pixels of the part do not change. The tint takes
            // one of three values: 0, 10 or 20.
            list.commands.push_back({.kind = DrawList::Kind::Picture,
                                     .matrix = place * Matrix::turned(i * 7),
                                     .color = {.redOffset = float(i % 3) * 10},
                                     .picture = part,
                                     .pictureRevision = 1});
        }
        painter.paint(list, screen);
    });
}

void busySceneWithSdl(benchmark::State& state) {
    const Scene scene;
    // SDL looks at this hint when a texture is created, so it has to come before the first one.
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_Surface* screen = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(screen);
    const auto texture = [renderer](const Pixels& pixels) {
        SDL_Texture* made = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC,
                                              pixels.width, pixels.height);
        std::vector<uint32_t> colors(pixels.data.size());
        // Pixels hold premultiplied colours, while SDL's blend mode multiplies by alpha itself;
        // without this step soft edges would come out too dark.
        std::transform(pixels.data.begin(), pixels.data.end(), colors.begin(), straight);
        SDL_UpdateTexture(made, nullptr, colors.data(), pixels.width * 4);
        SDL_SetTextureBlendMode(made, SDL_BLENDMODE_BLEND);
        return made;
    };
    std::vector<SDL_Texture*> layers;
    for (const auto& pixels : scene.layers) layers.push_back(texture(*pixels));
    Pixels piece(pieceSize, pieceSize);
    DrawList list;
    // SDL gets the flower as a picture, painted once with its middle at (30, 30), and turns that
    // instead of drawing the outlines.
    list.commands = {
        {.kind = DrawList::Kind::Art, .matrix = Matrix::moved(pieceSize / 2, pieceSize / 2), .art = scene.art}};
    paintOnce(list, piece);
    SDL_Texture* flower = texture(piece);

    int frame = 0;
    bestFrame(state, [&] {
        ++frame;
        for (SDL_Texture* layer : layers) SDL_RenderCopy(renderer, layer, nullptr, nullptr);
        for (int i = 0; i < pieces; ++i) {
            const Point place = placeOf(i);
            const SDL_Rect box{int(place.x) - pieceSize / 2, int(place.y) - pieceSize / 2, pieceSize, pieceSize};
            // Without a given centre SDL turns around the middle of the box, which is the middle
            // of the flower. The angle is that of Scene::at.
            SDL_RenderCopyEx(renderer, flower, nullptr, &box, frame * 3 + i * 7, nullptr, SDL_FLIP_NONE);
        }
        // SDL may queue the copies until now, so presenting belongs in the timed frame.
        SDL_RenderPresent(renderer);
    });
    // Takes its textures with it, and goes before the surface it draws into.
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(screen);
}

// Art that is new in every frame: the cache never hits.
void newArt(benchmark::State& state) {
    const Scene scene;
    Pixels screen(width, height);
    // The scene is the same each time, but paintOnce is given no painter that could carry work
    // over from the last frame.
    bestFrame(state, [&] { paintOnce(scene.at(0, 0), screen); });
}

} // namespace

// A fixed number of iterations gives the variants the same run of frames, and the CPU time of the
// process includes work done on other threads.
BENCHMARK_CAPTURE(busyScene, resting_layers, 0)
    ->Unit(benchmark::kMillisecond)
    ->Iterations(300)
    ->MeasureProcessCPUTime();
BENCHMARK_CAPTURE(busyScene, scrolling_layers, 30)
    ->Unit(benchmark::kMillisecond)
    ->Iterations(300)
    ->MeasureProcessCPUTime();
BENCHMARK_CAPTURE(scrollingCrowd, by_fractions, false)
    ->Unit(benchmark::kMillisecond)
    ->Iterations(300)
    ->MeasureProcessCPUTime();
BENCHMARK_CAPTURE(scrollingCrowd, by_whole_pixels, true)
    ->Unit(benchmark::kMillisecond)
    ->Iterations(300)
    ->MeasureProcessCPUTime();
BENCHMARK(busySceneWithSdl)->Unit(benchmark::kMillisecond)->Iterations(300)->MeasureProcessCPUTime();
BENCHMARK(newArt)->Unit(benchmark::kMillisecond)->Iterations(300)->MeasureProcessCPUTime();

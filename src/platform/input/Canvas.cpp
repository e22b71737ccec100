/*
 * Shows a rendered picture in an SDL window, scaled into a given box with black around it.
 * Canvas::of tries an SDL renderer first and falls back to the window's surface if there is none
 * or if it runs on the CPU. The GPU class uploads the picture to a texture and lets the renderer
 * scale it. The software class computes the rows itself and splits them into bands when the size
 * differs.
 */
#include "platform/input/Canvas.h"

#include "platform/base/owned.h"
#include "platform/paint/Sampler.h"
#include "platform/paint/bands.h"

#include <SDL.h>
#include <cstring>
#include <string_view>

namespace platform {

namespace {

// --- GPU

class GpuCanvas : public Canvas {
public:
    explicit GpuCanvas(SDL_Window* window) {
        SDL_DisplayMode mode{};
        SDL_GetDesktopDisplayMode(SDL_GetWindowDisplayIndex(window), &mode);
        refreshRate_ = mode.refresh_rate;
        // SDL reads this hint when a texture is created, so it has to be set before show() creates
        // one.
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
        // With an unknown rate of 0 there is no vsync, and waitsFor() returns 0 as well, so its
        // caller knows that show() does not wait.
        renderer_.reset(SDL_CreateRenderer(window, -1, refreshRate_ > 0 ? SDL_RENDERER_PRESENTVSYNC : 0));
    }

    // An emulated GPU is slower than the software path.
    bool real() const {
        SDL_RendererInfo info{};
        if (!renderer_ || SDL_GetRendererInfo(renderer_.get(), &info) || info.flags & SDL_RENDERER_SOFTWARE)
            return false;
        // Without a GL context the renderer uses another API and cannot be asked for its name, so
        // it is accepted.
        if (!SDL_GL_GetCurrentContext()) return true;
        using GetString = const char* (*)(unsigned);
        const auto ask = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
        constexpr unsigned rendererName = 0x1F01;
        const char* answer = ask ? ask(rendererName) : nullptr;
        // No answer gives an empty name, which is accepted too. llvmpipe and softpipe are Mesa's
        // renderers that run on the CPU.
        const std::string_view name = answer ? answer : "";
        return name.find("llvmpipe") == name.npos && name.find("softpipe") == name.npos;
    }

    PixelBox box() const override {
        PixelBox box;
        SDL_GetRendererOutputSize(renderer_.get(), &box.right, &box.bottom);
        return box;
    }
    int waitsFor() const override { return refreshRate_; }

    void show(const Pixels& pixels, const PixelBox& place) override {
        // The size starts at 0, so the first picture creates the texture; after that only a new
        // size does.
        if (width_ != pixels.width || height_ != pixels.height) {
            width_ = pixels.width, height_ = pixels.height;
            texture_.reset(SDL_CreateTexture(renderer_.get(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STREAMING,
                                             width_, height_));
        }
        const SDL_Rect rectangle{place.left, place.top, place.width(), place.height()};
        SDL_UpdateTexture(texture_.get(), nullptr, pixels.data.data(), pixels.width * 4);
        SDL_SetRenderDrawColor(renderer_.get(), 0, 0, 0, 255);
        SDL_RenderClear(renderer_.get());
        SDL_RenderCopy(renderer_.get(), texture_.get(), nullptr, &rectangle);
        SDL_RenderPresent(renderer_.get());
    }

private:
    Owned<SDL_Renderer, SDL_DestroyRenderer> renderer_;
    // Declared after the renderer and so destroyed before it, because SDL_DestroyRenderer also
    // frees the textures that belong to it.
    Owned<SDL_Texture, SDL_DestroyTexture> texture_;
    int width_ = 0, height_ = 0, refreshRate_ = 0;
};

// --- Software

class SoftwareCanvas : public Canvas {
public:
    explicit SoftwareCanvas(SDL_Window* window) : window_(window) {}

    PixelBox box() const override {
        PixelBox box;
        SDL_GetWindowSizeInPixels(window_, &box.right, &box.bottom);
        return box;
    }

    void show(const Pixels& pixels, const PixelBox& place) override {
        SDL_Surface* const window = SDL_GetWindowSurface(window_); // It changes with every resize.
        if (!window) return;
        const uint32_t format = window->format->format;
        // Both formats keep red, green and blue in the same bits of a 32-bit word, so rows can be
        // written directly. For others the blit from staging_ converts them.
        if (format == SDL_PIXELFORMAT_RGB888 || format == SDL_PIXELFORMAT_ARGB8888) {
            write(pixels, place, *window);
        } else {
            if (!staging_ || staging_->w != window->w || staging_->h != window->h)
                staging_.reset(SDL_CreateRGBSurfaceWithFormat(0, window->w, window->h, 32, SDL_PIXELFORMAT_RGB888));
            write(pixels, place, *staging_);
            SDL_BlitSurface(staging_.get(), nullptr, window, nullptr);
        }
        SDL_UpdateWindowSurface(window_);
    }

private:
    static void write(const Pixels& pixels, const PixelBox& place, const SDL_Surface& onto) {
        const bool same = place.width() == pixels.width && place.height() == pixels.height;
        // For a picture 800 wide and a place from 100 to 1700 the scale is 2, so column 50 lands
        // at 50 * 2 + 100 = 200.
        const Matrix matrix =
            Matrix::moved(place.left, place.top) *
            Matrix::scaled(double(place.width()) / pixels.width, double(place.height()) / pixels.height);
        const Sampler sampler(pixels, matrix, Sampler::Edge, true);
        const PixelBox seen = place & PixelBox{0, 0, onto.w, onto.h};
        const auto writeRow = [&](int y) {
            auto* const row = reinterpret_cast<uint32_t*>(static_cast<char*>(onto.pixels) + ptrdiff_t(y) * onto.pitch);
            if (y < seen.top || y >= seen.bottom) return std::fill(row, row + onto.w, 0u);
            std::fill(row, row + seen.left, 0u);
            std::fill(row + seen.right, row + onto.w, 0u);
            // If the place begins at -10, it is seen from 0 on and the copy starts at column 10 of
            // the picture.
            if (same) std::copy_n(pixels.row(y - place.top) + (seen.left - place.left), seen.width(), row + seen.left);
            else sampler.row(seen.left, y, seen.width(), row + seen.left);
        };
        const auto writeRows = [&](int top, int bottom) {
            for (int y = top; y < bottom; ++y) writeRow(y);
        };
        // A row writes only its own memory, so bands do not depend on each other.
        if (same) writeRows(0, onto.h); // A plain copy is not worth waking the workers.
        else inBands(onto.w, onto.h, writeRows);
    }

    SDL_Window* window_;
    Owned<SDL_Surface, SDL_FreeSurface> staging_; // For displays with another pixel format.
};

} // namespace

std::unique_ptr<Canvas> Canvas::of(SDL_Window* window) {
    if (auto card = std::make_unique<GpuCanvas>(window); card->real()) return card;
    // The rejected GpuCanvas and its renderer are already destroyed here, which matters because
    // SDL does not allow a window surface beside a renderer. The hint keeps SDL from presenting
    // the surface through a renderer of its own.
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    if (!SDL_GetWindowSurface(window)) return nullptr;
    return std::make_unique<SoftwareCanvas>(window);
}

} // namespace platform

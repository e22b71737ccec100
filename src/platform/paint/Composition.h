#pragma once
// A draw list resolved into a tree of positioned images, so that each band of the target can be composited
// independently.

#include "platform/paint/DrawList.h"
#include "platform/paint/Piece.h"
#include "platform/paint/RasterCache.h"

#include <optional>

namespace platform {

class RetainedFrame;

class Composition {
public:
    // Rasterises and filters what the list needs. Without a cache everything is rasterised at its exact transform.
    Composition(const DrawList&, const PixelBox& target, Quality quality, RasterCache* cache);
    // Composites the images over `onto`.
    void paint(Pixels& onto) const;
    int64_t paint(RetainedFrame& frame) const; // Returns the number of pixels that were repainted.

private:
    struct Context { // The state inherited by the commands of one group.
        Matrix shift;
        PixelBox visible;
        bool silhouette = false;
        RasterCache* cache = nullptr;
    };
    struct RasterJob {
        SharedArt art;
        Matrix matrix;
        RasterOptions options;
        PixelBox box;
        std::shared_ptr<Pixels> onto;
    };
    struct FilterJob {
        std::vector<Piece> group;
        const Filters* filters;
        PixelBox box;
        std::shared_ptr<Pixels> onto;
    };
    std::vector<Piece> readGroup(const Context&);
    void skipGroup();
    void readArt(const DrawList::Command&, const Context&, std::vector<Piece>&);
    void readPicture(const DrawList::Command&, const Context&, std::vector<Piece>&);
    bool addResting(const DrawList::Command&, const Context&, const Piece&, std::vector<Piece>&);
    void readCustom(const DrawList::Command&, const Context&, std::vector<Piece>&);
    void readLayer(const DrawList::Command&, const Context&, std::vector<Piece>&);
    // Reads a layer that has no filters to apply.
    void readUnfiltered(const Context&, Piece, std::vector<Piece>&);
    void readFiltered(const DrawList::Command&, const Context&, Piece, std::vector<Piece>&);
    std::optional<PixelBox> rectangleMask(const Matrix& shift) const;
    void readMask(const Context&, std::vector<Piece>&);
    void runJobs(); // Runs the raster and filter jobs.

    const DrawList& list_;
    size_t next_ = 0; // The index of the next command.
    Quality quality_;
    std::vector<RasterJob> rasterJobs_;
    std::vector<FilterJob> filterJobs_; // Nested layers come before their parents.
    std::vector<Piece> pieces_;
};

} // namespace platform

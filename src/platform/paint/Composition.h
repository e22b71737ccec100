#pragma once
// A draw list made ready for painting: pictures with their places, so that any band of the target can be
// painted by itself.

#include "platform/paint/DrawList.h"
#include "platform/paint/Gallery.h"
#include "platform/paint/Piece.h"

#include <optional>

namespace platform {

class Composition {
public:
    // Without a gallery nothing is kept, and everything is exact.
    Composition(const DrawList&, const PixelBox& target, Quality, Gallery*);
    void paint(Pixels& onto) const;

private:
    struct Reading { // how the commands of a group are read
        Matrix shift;
        PixelBox visible;
        bool silhouette = false;
        Gallery* gallery = nullptr;
    };
    struct ArtToPaint {
        SharedArt art;
        Matrix matrix;
        ArtLook look;
        PixelBox box;
        std::shared_ptr<Pixels> onto;
    };
    struct ObjectToFilter {
        std::vector<Piece> group;
        const Filters* filters;
        PixelBox box;
        std::shared_ptr<Pixels> onto;
    };
    std::vector<Piece> readGroup(const Reading&);
    void skipGroup();
    void readArt(const DrawList::Command&, const Reading&, std::vector<Piece>&);
    void readPicture(const DrawList::Command&, const Reading&, std::vector<Piece>&);
    void readLayer(const DrawList::Command&, const Reading&, std::vector<Piece>&);
    void readWhole(const Reading&, Piece, std::vector<Piece>&); // a layer that needs no more than a group
    void readFiltered(const DrawList::Command&, const Reading&, Piece, std::vector<Piece>&);
    std::optional<PixelBox> rectangleMask(const Matrix& shift) const;
    void readMask(const Reading&, std::vector<Piece>&);
    void prepare(); // paints what the pieces show

    const DrawList& list_;
    size_t next_ = 0; // command
    Quality quality_;
    std::vector<ArtToPaint> arts_;
    std::vector<ObjectToFilter> objects_; // inner ones first
    std::vector<Piece> pieces_;
};

} // namespace platform

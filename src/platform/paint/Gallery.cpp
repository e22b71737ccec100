/*
 * Decides which kept picture can show an object and which must be painted anew. art() looks for a
 * picture of the exact placement and, while the placement keeps changing, falls back on upright(),
 * whose pictures are stretched and turned into place; object() uses exact pictures only. Pictures
 * marked fresh come with empty pixels that the caller has to paint. Ages are counted in paints, so
 * beginPaint() has to come before the requests and endPaint() after them, where old pictures are
 * dropped and the bytes counted again.
 */
#include "platform/paint/Gallery.h"

#include <algorithm>
#include <bit>
#include <utility>

namespace platform {

namespace {

constexpr size_t mostBytes = 128 << 20;
constexpr double largeArt = 8 << 20; // pixels: more are painted only where they are seen
constexpr uint32_t restsAfter = 6;   // paints in the same place
constexpr uint32_t keptFor = 120;    // paints without use, once a picture has served twice
constexpr double finest = 256;       // parts of a pixel that make a difference at rest

double area(const PixelBox& box) { return double(box.width()) * box.height(); }
size_t bytesOf(const PixelBox& box) { return size_t(box.width()) * size_t(box.height()) * sizeof(uint32_t); }

} // namespace

// Leaves out parts of the look, which equality still compares; subjects that differ only there
// merely share a hash.
size_t Gallery::Hash::operator()(const Subject& s) const {
    uint64_t hash = s.object * 0x9E3779B97F4A7C15 ^ s.look;
    for (double number : {s.matrix.a, s.matrix.b, s.matrix.c, s.matrix.d, s.matrix.x, s.matrix.y,
                          double(s.how.color.redOffset), double(s.how.color.redFactor)})
        hash = (std::rotl(hash, 23) ^ std::bit_cast<uint64_t>(number)) * 0x9E3779B97F4A7C15;
    return hash ^ hash >> 32;
}

Gallery::KnownArt& Gallery::known(const SharedArt& art) {
    KnownArt& known = arts_[art.get()];
    // A new object may get the address of one that is gone. It then starts afresh under a new
    // number, so pictures kept for the old number are not found.
    if (known.number == 0 || known.art.expired()) known = {.art = art, .number = ++met_, .first = now_};
    known.last = now_;
    return known;
}

Gallery::Kept& Gallery::visit(const Subject& subject) {
    Kept& kept = kept_[subject];
    // Without pixels, `first` marks the start of the present stay: a placement last seen in paint
    // 10 starts over from paint 13 on.
    if (kept.first == 0 || (!kept.pixels && kept.last + 2 < now_)) kept.first = now_;
    kept.last = now_;
    return kept;
}

Gallery::Picture Gallery::art(const SharedArt& art, const Matrix& matrix, const ArtLook& how, const PixelBox& visible) {
    // The fraction becomes part of the key and the whole pixels go into the place. An x of 12.3
    // becomes 12.30078125, that is 12 and 77/256, so art that moves by whole pixels still counts
    // as resting.
    const double x = std::round(matrix.x * finest) / finest, y = std::round(matrix.y * finest) / finest;
    const int left = int(std::floor(x)), top = int(std::floor(y));
    const Matrix rest{matrix.a, matrix.b, matrix.c, matrix.d, x - left, y - top};
    const PixelBox whole = boxOf(*art, rest, how.unit), needed = whole & visible.moved(-left, -top);

    KnownArt& own = known(art);
    Kept& kept = visit({own.number, 0, rest, how});
    const bool ready = kept.pixels && kept.box.contains(needed);
    // Art is painted exactly in the paint that first meets it. A placement that is new in paint 11
    // is shown by an upright picture until paint 17, unless its exact pixels are there already.
    const bool moves = own.first < now_ && now_ - kept.first < restsAfter;
    if (!ready && moves) return upright(own, *art, matrix, how, visible);
    Picture picture = exactly(kept, rest, whole, needed);
    const bool isUpright = rest.b == 0 && rest.c == 0 && rest.a > 0 && rest.d > 0;
    // Both entries share the same pixels, so this costs no second painting.
    if (picture.fresh && isUpright) own.upright.push_back({rest, how, whole, kept}); // when it moves off
    picture.place = Matrix::moved(left, top);
    picture.color = how.color;
    return picture;
}

Gallery::Picture Gallery::object(uint64_t object, uint64_t look, const Matrix& matrix, const ArtLook& how,
                                 const PixelBox& whole, const PixelBox& needed) {
    const Matrix linear{matrix.a, matrix.b, matrix.c, matrix.d, 0, 0};
    // Art numbers count up from 1 in the same map; the complement moves small object numbers to
    // the far end of the range. The position is left out, so a mere move needs no new picture.
    return exactly(visit({~object, look, linear, how}), linear, whole, needed);
}

Gallery::Picture Gallery::exactly(Kept& kept, const Matrix& matrix, const PixelBox& whole, const PixelBox& needed) {
    const bool fresh = !kept.pixels || !kept.box.contains(needed);
    if (fresh) {
        // Paints all of it if that is not much more than what is needed: for 10,000 needed pixels,
        // anything below 30,000. Otherwise a margin of 256 pixels lets it move a little before it
        // is painted again.
        kept.box = area(whole) < 2 * area(needed) + 10'000 ? whole : needed.grown(256) & whole;
        // New pixels, not the old ones again, because others may still hold those.
        kept.pixels = std::make_shared<Pixels>();
        bytes_ += bytesOf(kept.box);
    }
    return {.pixels = kept.pixels, .box = kept.box, .paint = matrix, .fresh = fresh};
}

// Whether the colours have been seen before. While they change with every paint, they are better left out of the
// kept picture.
bool Gallery::lasts(KnownArt& known, const ColorTransform& color) const {
    if (color.plain()) return true;
    for (auto& [seen, last] : known.colors)
        if (seen == color) return std::exchange(last, now_) < now_;
    std::erase_if(known.colors, [this](const auto& seen) { return seen.second + 1 < now_; });
    known.colors.emplace_back(color, now_);
    return false;
}

Gallery::Picture Gallery::upright(KnownArt& known, const Art& art, const Matrix& matrix, ArtLook how,
                                  const PixelBox& visible) {
    if (!lasts(known, how.color)) how.color = {};
    // The lengths of the transformed axes give the scale whatever the turn: a quarter turn at
    // scale 2 has a = 0 and b = 2, and still gives 2.
    const double across = std::hypot(matrix.a, matrix.b), down = std::hypot(matrix.c, matrix.d);
    const Bounds target{double(visible.left), double(visible.top), double(visible.right), double(visible.bottom)};
    const auto seenIn = [&](const Matrix& upright) {
        return pixelsAround((upright * matrix.inverted()).apply(target), 1);
    };
    const auto fits = [&](const Upright& u) {
        // A picture painted at scale 2 serves scales between 1.1 and 2.1, for each axis on its
        // own.
        const auto sharp = [](double needed, double has) { return needed < has * 1.05 && needed > has * 0.55; };
        return sharp(across, u.matrix.a) && sharp(down, u.matrix.d) && u.how == how;
    };
    const auto shows = [&](const Upright& u) { return fits(u) && u.kept.box.contains(u.whole & seenIn(u.matrix)); };
    const auto old = std::ranges::find_if(known.upright, shows);
    const bool fresh = old == known.upright.end();
    if (fresh) {
        // If art first painted at scale 1 grows to 1.05, the next picture is made at 1.365, which
        // serves up to about 1.43.
        const double more = known.upright.empty() ? 1 : 1.3; // it may go on growing
        // A picture with the right scale may just not reach far enough. Its matrix is taken over,
        // so that the new part looks as sharp as the old.
        const auto beside = std::ranges::find_if(known.upright, fits);
        const Matrix upright =
            beside == known.upright.end() ? Matrix::scaled(across * more, down * more) : beside->matrix;
        const PixelBox whole = boxOf(art, upright, how.unit), seen = seenIn(upright);
        const PixelBox box =
            area(whole) <= largeArt ? whole : seen.grown(std::max(seen.width(), seen.height()) / 4) & whole;
        known.upright.push_back({upright, how, whole, {std::make_shared<Pixels>(), box, now_, now_}});
        bytes_ += bytesOf(box);
    }
    // Adding a picture may have moved the vector, so `old` is of no use after that.
    Upright& found = fresh ? known.upright.back() : *old;
    found.kept.last = now_;
    return {.pixels = found.kept.pixels,
            .box = found.kept.box,
            .paint = found.matrix,
            .place = matrix * found.matrix.inverted(),
            .color = how.color,
            .exact = false,
            .fresh = fresh};
}

void Gallery::endPaint() {
    constexpr uint32_t rarely = 8;
    if (now_ % rarely && bytes_ <= mostBytes) return;

    const auto unused = [this](const Kept& kept) {
        // A picture used in more than one paint stays for 120 paints; one used in a single paint,
        // or a placement without pixels, goes after 6.
        return kept.last + (kept.pixels && kept.last > kept.first ? keptFor : restsAfter) < now_;
    };
    std::erase_if(kept_, [&](const auto& entry) { return unused(entry.second); });
    std::erase_if(
        arts_, [this](const auto& entry) { return entry.second.art.expired() || entry.second.last + keptFor < now_; });
    const auto served = [&](const Upright& u) {
        const bool passed = u.kept.box != u.whole && u.kept.last + restsAfter < now_;
        // While something else holds the pixels too, dropping this entry would free no memory.
        return (passed || unused(u.kept)) && u.kept.pixels.use_count() == 1;
    };
    for (auto& [art, known] : arts_) std::erase_if(known.upright, served); // the others show art at rest

    std::vector<Kept*> byAge;
    for (auto& [subject, kept] : kept_)
        if (kept.pixels) byAge.push_back(&kept);
    for (auto& [art, known] : arts_)
        for (Upright& u : known.upright) byAge.push_back(&u.kept);
    // Pixels held by both an exact and an upright entry count half for each, so that the sum has
    // them once.
    const auto share = [](const Kept& kept) { return bytesOf(kept.box) / size_t(kept.pixels.use_count()); };
    bytes_ = 0;
    for (const Kept* kept : byAge) bytes_ += share(*kept);
    if (bytes_ <= mostBytes) return;

    std::sort(byAge.begin(), byAge.end(), [](const Kept* a, const Kept* b) { return a->last < b->last; });
    for (Kept* kept : byAge) {
        // Only the last holder frees the memory; an earlier one just lets go.
        if (kept->pixels.use_count() == 1) bytes_ -= bytesOf(kept->box);
        kept->pixels = nullptr;
        if (bytes_ <= mostBytes) break;
    }
    // These have to go, since upright() hands out an entry's pixels without looking whether there
    // are any. Exact entries may stay, as exactly() checks.
    for (auto& [art, known] : arts_) std::erase_if(known.upright, [](const Upright& u) { return !u.kept.pixels; });
}

void Gallery::clear() {
    kept_.clear(), arts_.clear();
    // The numbering of arts and the count of paints run on. Pictures already handed out live as
    // long as their holders.
    bytes_ = 0;
}

} // namespace platform

/*
 * Expands an element's "data-repeat" into a list of placements and gives each a pseudo-random
 * variation from "data-vary". Every dimension of the repeat multiplies the steps found so far,
 * beginning with a single default matrix. readCopies() then walks these steps with one seeded
 * generator, so the order and number of its draws are part of the result: changing either alters
 * existing drawings.
 */
#include "art-compiler/svg/repeats.h"

#include "art-compiler/svg/values.h"

#include <fmt/core.h>
#include <random>

namespace art {

namespace {

constexpr double maxCopies = 5000;

// Multiplies the steps by one dimension of a repeat: "count [dx [dy]] [turn degrees] [stagger dx]".
std::vector<Matrix> repeated(const std::vector<Matrix>& steps, std::string_view dimension) {
    Scanner scanner(dimension);
    const double count = scanner.number();
    // The limit applies to the product of all dimensions so far and is checked before any copies
    // are made.
    if (count < 1 || count != std::floor(count) || count * steps.size() > maxCopies)
        throw BadValue(fmt::format("data-repeat makes from 1 to {} whole copies", maxCopies));
    const double dx = scanner.atNumber() ? scanner.number() : 0, dy = scanner.atNumber() ? scanner.number() : 0;
    double turn = 0, stagger = 0;
    while (!scanner.done()) {
        const std::string_view word = scanner.word();
        if (word == "turn") turn = scanner.number();
        else if (word == "stagger") stagger = scanner.number();
        else throw BadValue(fmt::format("data-repeat has no \"{}\"", word.empty() ? scanner.rest() : word));
    }
    std::vector<Matrix> result;
    // The earlier dimensions vary fastest: "3 10;2 0 20" makes a row of three, then the same row
    // 20 lower. A turn applies to everything the earlier dimensions built, and stagger shifts only
    // the odd copies.
    for (int i = 0; i < count; ++i)
        for (const Matrix& step : steps)
            result.push_back(Matrix::moved(i * dx + i % 2 * stagger, i * dy) * Matrix::turned(i * turn) * step);
    return result;
}

// The largest deviation of each kind, to either side.
struct Variation {
    double x = 0, y = 0, turn = 0, scale = 0;
    double skip = 0; // The probability that a copy is left out.
    double seed = 1;
    bool flip = false;
};

Variation readVariation(std::string_view text) {
    // Maps each word to the member that its number is stored in; "flip" takes no number and is
    // handled below.
    constexpr std::pair<std::string_view, double Variation::*> fields[] = {
        {"x", &Variation::x},         {"y", &Variation::y},       {"turn", &Variation::turn},
        {"scale", &Variation::scale}, {"skip", &Variation::skip}, {"seed", &Variation::seed}};
    Variation variation;
    for (Scanner scanner(text); !scanner.done();) {
        const std::string_view word = scanner.word();
        const auto field = std::ranges::find(fields, word, [](const auto& entry) { return entry.first; });
        if (field != std::end(fields)) variation.*field->second = scanner.number();
        else if (word == "flip") variation.flip = true;
        else throw BadValue(fmt::format("data-vary has no \"{}\"", word.empty() ? scanner.rest() : word));
    }
    return variation;
}

// Circles, ellipses and rectangles vary around their centre, everything else around its origin.
Point pivotOf(const Element& element) {
    if (!element.is("rect")) return {element.number("cx"), element.number("cy")};
    return {element.number("x") + element.number("width") / 2, element.number("y") + element.number("height") / 2};
}

} // namespace

std::vector<Copy> readCopies(const Element& element) {
    if (!element.has("data-repeat")) {
        if (element.has("data-vary")) throw BadValue("data-vary needs data-repeat");
        return {Copy()};
    }
    std::vector<Matrix> steps(1);
    for (const std::string_view dimension : parts(element.text("data-repeat"), ';')) steps = repeated(steps, dimension);

    const Variation vary = readVariation(element.text("data-vary"));
    std::mt19937 random(static_cast<uint32_t>(std::lround(vary.seed)));
    // The standard distributions differ between libraries; the generator does not.
    const auto unit = [&] { return random() / 4294967296.0; };
    const auto within = [&](double range) { return (2 * unit() - 1) * range; };
    const Point pivot = pivotOf(element);
    std::vector<Copy> copies;
    for (const Matrix& step : steps) {
        const Point offset{within(vary.x), within(vary.y)};
        const double turn = within(vary.turn), scale = 1 + within(vary.scale);
        // The draw comes before the test of `flip`, and skipping comes after all other draws. Each
        // step thus uses six numbers whatever the settings, and changing one setting doesn't
        // reshuffle the others.
        const bool flipped = unit() < 0.5 && vary.flip;
        if (unit() < vary.skip) continue;
        // The offset is applied after the step, so the step's turn doesn't rotate it. Numbers
        // count only the copies that are kept, without gaps.
        copies.push_back({Matrix::moved(offset.x, offset.y) * step,
                          Matrix::moved(pivot.x, pivot.y) * Matrix::turned(turn) *
                              Matrix::scaled(flipped ? -scale : scale, scale) * Matrix::moved(-pivot.x, -pivot.y),
                          static_cast<int>(copies.size()) + 1});
    }
    return copies;
}

} // namespace art

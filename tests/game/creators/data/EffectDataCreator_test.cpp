/*
 * Checks that effect settings in XML become the right filters, and that colour adjustments yield
 * matrices with the expected result. Where whole filters are compared, a setting that is ignored
 * must leave the default untouched.
 */
#include "game/data/display/EffectData.h"
#include "platform/paint/colorMatrix.h"

#include <doctest/doctest.h>

using namespace game;

TEST_CASE("effects from data") {
    const auto read = [](const char* settings) {
        return EffectData(Xml::read("<effect>" + std::string(settings) + "</effect>")).filters;
    };
    Filter outline = Filter::dropShadow();
    outline.blurX = 2, outline.distance = 0, outline.strength = 6, outline.quality = 3, outline.color = 0xFFFFFFFF;
    // The name is trimmed, the colour is made opaque, and the alpha of 0.1 changes nothing.
    CHECK(read("<name> dropShadow </name><blurX>2</blurX><distance>0</distance><color>0xFFFFFF</color>"
               "<strength>6</strength><quality>3</quality><alpha>0.1</alpha>") == Filters{outline});

    CHECK(read("<name>blur</name><blurX></blurX><strength>9</strength>") == Filters{Filter::blur()});
    // A colour written with # is not read and ends as opaque black.
    CHECK(read("<name>glowFilter</name><color>#FFFFFF</color>").at(0).color == 0xFF000000);
    CHECK(!read("<name>glowFilter</name><knockout>True</knockout>").at(0).knockout);
    // Settings count only after the name: the 9 is dropped and blurX keeps its default of 4, while
    // blurY becomes 7.
    CHECK(read("<blurX>9</blurX><name>blur</name><blurY>7</blurY>") == Filters{Filter::blur(4, 7)});
    CHECK(read("<blurX>9</blurX>").empty());
    CHECK(read("<name>dropshadow</name>").empty());
    CHECK(read("<name>adjustColorFilter</name><saturation>-100</saturation>") ==
          Filters{adjusted({.saturation = -100})});
}

TEST_CASE("colour adjustments") {
    const auto after = [](const Filter& filter, std::array<float, 3> color) {
        std::array<float, 3> result;
        for (size_t row = 0; row < 3; ++row) {
            // Each row has five numbers: weights for red, green, blue and alpha, then an offset.
            // Alpha is left out here, and nothing is clamped, so results may pass 255.
            const float* m = &filter.matrix[row * 5];
            result[row] = m[0] * color[0] + m[1] * color[1] + m[2] * color[2] + m[4];
        }
        return result;
    };
    constexpr std::array<float, 3> color{200, 100, 50};
    CHECK(adjusted({}).matrix == Filter{}.matrix);
    CHECK(after(adjusted({.brightness = 100}), color)[2] > 255);
    // 127.5 is the middle of 0 to 255, where no contrast is left.
    CHECK(after(adjusted({.contrast = -100}), color)[0] == doctest::Approx(127.5));
    const auto grey = after(adjusted({.brightness = 10, .saturation = -100}), color);
    CHECK(grey[0] == doctest::Approx(grey[2]));
    CHECK(grey[0] > after(adjusted({.saturation = -100}), color)[0]);
    CHECK(after(adjusted({.hue = 120}), color)[1] > 150);
}

/*
 * Times text that is different in each pass: a wrapped HTML line that is measured but not painted,
 * and ten plain lines that are laid out, listed and painted as in a frame.
 */
#include "platform/display/TextField.h"
#include "platform/paint/DrawList.h"
#include "platform/paint/Painter.h"

#include <benchmark/benchmark.h>

using namespace platform;

static void measureBalloon(benchmark::State& state) { // a new line each time, broken and measured
    Turn turn;
    auto field = make<TextField>();
    field->setFormat({.font = "Billy Serif", .size = 16, .align = Align::Center});
    field->setWordWrap(true);
    field->setWidth(200);
    field->setAutoSize(AutoSize::Center);
    int line = 0;
    for (auto _ : state) {
        // The growing number makes each text a new one, so a layout kept from the last pass cannot
        // serve again.
        field->setHtmlText("You need <b>something</b> that shines in the dark before you go down, " +
                           std::to_string(++line));
        // Asking for the height brings the line breaking and measuring into the timed pass.
        benchmark::DoNotOptimize(field->height());
    }
}
BENCHMARK(measureBalloon)->Unit(benchmark::kMicrosecond);

static void changingReadout(benchmark::State& state) { // ten lines that change every frame, rendered
    Turn turn;
    auto field = make<TextField>();
    field->setAutoSize(AutoSize::Left);
    Painter painter;
    Pixels screen(400, 300);
    int frame = 0;
    for (auto _ : state) {
        std::string text;
        // The number grows with each line, so all ten differ from the frame before.
        for (int i = 0; i < 10; ++i) text += "frames a second: " + std::to_string(++frame) + "\n";
        field->setText(text);
        DrawList list;
        field->render(list, {}, {});
        painter.paint(list, screen);
    }
}
BENCHMARK(changingReadout)->Unit(benchmark::kMicrosecond);

#include "game/scenes/family/fair/PaintByColor.h"

#include "engine/components/Id.h"
#include "game/util/randomOrder.h"
#include "platform/display/TextField.h"

#include <fmt/core.h>

namespace game::family {

namespace {

constexpr char numberArt[] = "letterButton.swf";
constexpr std::array<Color, 10> paints{0x408024, 0xE90C0C, 0xFFCC00, 0x1095DC, 0xAA612B,
                                       0x292929, 0xDDDDDD, 0xF17830, 0xFF6679, 0x7851A9};
constexpr int areaCount = paints.size(), mistakesPerHint = 3;

std::string areaPath(int index) { return fmt::format("image.paint{}image", index); }

} // namespace

PaintByColor::PaintByColor() : RoredorPopup("scenes/family/shared/popups/paintByColor/paintByColor") {
    files = {numberArt};
    addSpeaker({"painter", {100, 200}});
}

void PaintByColor::build() {
    for (const char* path : {"image.numbers", "brushes"})
        if (const Ref<Clip> art = content->child<Clip>(path)) {
            art->setPointerEnabled(false);
            art->setPointerChildren(false);
        }

    const std::vector<int> slots = randomOrder(0, areaCount - 1);
    for (int index = 0; index < areaCount; ++index) {
        button(fmt::format("paint{}", index), &PaintByColor::pickColor, index);
        if (const Thing area = button(areaPath(index), &PaintByColor::pickNumber, index)) {
            area->add<Id>(fmt::format("area{}", index));
            area.setAlpha(0);
        }
        addNumberButton(index, slots[index]);
    }
    button("again", &PaintByColor::askAgain);
    showExample();
}

void PaintByColor::addNumberButton(int index, int slot) {
    const Ref<Clip> art = getAsset(numberArt).clip();
    if (!art) return;
    const std::string name = fmt::format("button{}", index);
    art->setName(name);
    art->setPosition({content->localBounds().box().width * (slot + 2) / 13, art->height() / 2});
    content->add(art);
    field(name + ".letter")->setText(std::to_string(index + 1));
    button(name, &PaintByColor::pickNumber, index);
}

Story PaintByColor::showExample() {
    await(mainSpeaker().say("q0"));
    paint(0);
    ++question_;
    ask();
}

void PaintByColor::ask() {
    setGlow(color_, false);
    color_ = number_ = std::nullopt;
    if (question_ == areaCount) {
        complete = true;
        close();
        return;
    }
    judging_ = false;
    mainSpeaker().say(fmt::format("q{}", question_));
}

void PaintByColor::askAgain() {
    if (!judging_ && !mainSpeaker().isSpeaking()) ask();
}

void PaintByColor::pickColor(int index) {
    setGlow(color_, false);
    color_ = index;
    setGlow(color_, true);
    if (number_) pickNumber(*number_);
}

void PaintByColor::pickNumber(int index) {
    if (judging_ || mainSpeaker().isSpeaking()) return;
    number_ = index;
    if (color_) judge();
}

Story PaintByColor::judge() {
    judging_ = true;
    if (color_ == question_ && number_ == question_) {
        paint(question_++);
        await(mainSpeaker().say(CORRECT));
    } else {
        mistakes_ = (mistakes_ + 1) % mistakesPerHint;
        await(mainSpeaker().say(mistakes_ == 0 ? "hint" : WRONG));
    }
    ask();
}

void PaintByColor::paint(int index) {
    sound("effects/change_colors_01.mp3");
    thing(fmt::format("area{}", index)).setAlpha(1);
    field(fmt::format("button{}.letter", index))->changeFormat([&](TextFormat& format) {
        format.color = paints[index];
    });
}

void PaintByColor::setGlow(std::optional<int> pot, bool glows) {
    const Ref<Clip> art = pot ? content->child<Clip>(fmt::format("paint{}", *pot)) : nullptr;
    const Filter glow{.kind = Filter::Glow, .color = 0xFF333333, .blurX = 8, .blurY = 8, .strength = 4};
    if (art) art->setFilters(glows ? Filters{glow} : Filters{});
}

} // namespace game::family

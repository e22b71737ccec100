/*
 * Builds the entity of a balloon and works out how long a line needs. A spoken line gets its times
 * here, and the balloon system counts them down; a question gets none and so stays until something
 * closes it. The balloon starts at scale 0 and is laid out at once.
 */
#include "game/dialog/WordBalloonCreator.h"

#include "app/AppConfig.h"
#include "app/PlatformType.h"
#include "engine/components/Sleep.h"
#include "game/components/motion/FollowTarget.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/WordBalloon.h"
#include "game/util/EntityUtils.h"
#include "game/util/InteractionCreator.h"
#include "game/util/TextUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/display/Clip.h"
#include "platform/display/TextField.h"
#include "platform/text/utf8.h"

namespace game::WordBalloonCreator {

namespace {

constexpr double DIALOG_MIN_TIME = 1, DIALOG_TIME_MULTIPLIER = 0.05, BASE_TEXT_MARGIN = 14;
constexpr double readingAloudMultiplier = 0.09;

// An unset speed counts as 1. Characters are counted after decoding, so accented letters don't add
// time. At 40 characters a line takes 1 + 0.05 * 40 = 3 seconds to say and 1 + 0.09 * 40 = 4.6 to
// read aloud.
double timeFor(std::string_view text, double perCharacter, double speed) {
    const auto length = static_cast<double>(decodeUtf8(text).size());
    return DIALOG_MIN_TIME + (std::isnan(speed) ? 1 : speed) * perCharacter * length;
}

// Sizes the background to the text, and leaves the clip unchanged if either child is missing.
void fitToText(Clip& art, const DialogData& line) {
    const Ref<DisplayObject> background = art.getChildByName("bg");
    const Ref<TextField> original = art.child<TextField>("tf");
    if (!background || !original) return;

    const Ref<TextField> field = TextUtils::refreshText(original);
    field->setPointerEnabled(false);
    field->setWordWrap(false);
    field->setAutoSize(AutoSize::Center);
    field->setHtmlText(TextUtils::formatAsBlock(line.dialog));
    if (line.textStyleData) TextUtils::applyStyle(line.textStyleData, field);

    // The margin grows slowly with the text: a width of 190 gives 14 + 200 / 50 = 18, and at scale
    // 1 a background of 190 + 36 = 226.
    const double margin = BASE_TEXT_MARGIN + (field->textWidth() + 10) / 50;
    const double scale = AppConfig::platformType() == PlatformType::MOBILE ? 2 : 1;
    field->setScale(scale);
    background->setHeight(field->textHeight() * scale + margin * 1.75);
    background->setWidth(field->textWidth() * scale + margin * 2);

    // Measured after scaling, in the clip's own coordinates. Moving the field by the difference of
    // the corners centres it on x = 0: a box 100 wide at x = 30 moves by -80.
    const Rectangle box = field->bounds(&art);
    const Point corner{-box.width / 2, background->bounds(&art).y + margin * 0.78};
    field->setPosition(field->position() + corner - Point{box.x, box.y});
}

} // namespace

double getDialogTime(std::string_view text, double speed) { return timeFor(text, DIALOG_TIME_MULTIPLIER, speed); }
double getReadingTime(std::string_view text, double speed) { return timeFor(text, readingAloudMultiplier, speed); }

Ref<Entity> createEntity(Clip& art, Entity& speaker, DialogData& line, const BalloonOptions& options) {
    const Ref<Dialog> dialog = speaker.get<Dialog>();
    // A dialog may name another place for its balloon, such as a head, and the balloon then starts
    // at and follows that.
    const Ref<Spatial> target = dialog && dialog->balloonTarget ? dialog->balloonTarget : speaker.get<Spatial>();

    const auto entity = make<Entity>();
    entity->add<Display>(&art);
    Spatial* spatial = entity->add<Spatial>(target->x, target->y);
    spatial->scaleX = spatial->scaleY = 0;
    art.setScale(0);
    entity->add<SpatialOffset>(options.offset.x, options.offset.y);
    entity->add<Sleep>(false, true);
    entity->add<FollowTarget>(target.get(), 0.2);
    EntityUtils::addParentChild(entity, &speaker);

    WordBalloon* balloon = entity->add<WordBalloon>();
    balloon->dialogData = &line;
    balloon->cameraLimits = options.cameraLimits;
    if (options.question) {
        InteractionCreator::addToEntity(entity, {InputKind::Down, InputKind::Over, InputKind::Out, InputKind::Up});
        balloon->answer = options.answer;
        balloon->answerTarget = options.answerTarget;
        if (AppConfig::platformType() == PlatformType::DESKTOP) ToolTipCreator::addUIRollover(entity);
    } else {
        // A spoken line must not catch taps meant for what lies behind it.
        art.setPointerEnabled(false);
        art.setPointerChildren(false);
        balloon->speak = true;
        // The reading time is the longer one unless the speed is 0, so the sentence still stands
        // for a while after the mouth has stopped.
        balloon->lifespan = getReadingTime(line.dialog, options.speed);
        balloon->sayingTime = getDialogTime(line.dialog, options.speed);
    }

    fitToText(art, line);
    // The tail turns with the speaker, except on a question that comes with its answer.
    if (const Ref<DisplayObject> tail = art.getChildByName("line"); tail && !options.answer)
        tail->setScaleX(speaker.get<Spatial>()->scaleX < 0 ? -1 : 1);
    return entity;
}

} // namespace game::WordBalloonCreator

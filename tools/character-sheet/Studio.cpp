/*
 * Hosts the game's character systems without a window and turns characters into pictures. The
 * constructor sets up folders, managers and the group; after that, each load() replaces the
 * character on the shared floor, photograph() draws that floor into a new picture, and sheet()
 * arranges the pictures in a grid. Nothing runs by itself: Loop::pass and the engine's update are
 * called by hand, with zero time in runUntil and with a fixed time in step(). A character must be
 * loaded before waitForParts().
 */
#include "Studio.h"

#include "app/AppConfig.h"
#include "engine/components/Display.h"
#include "engine/managers/FileManager.h"
#include "engine/managers/GroupManager.h"
#include "engine/managers/ScreenManager.h"
#include "game/components/character/RigCharacter.h"
#include "game/components/skin/Skin.h"
#include "game/data/character/PartDefaults.h"
#include "game/managers/GameEventManager.h"
#include "game/managers/LongTermMemoryManager.h"
#include "game/managers/ProfileManager.h"
#include "game/managers/VariantLibrary.h"
#include "game/util/CharUtils.h"
#include "platform/base/Loop.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Drawing.h"
#include "platform/display/TextField.h"
#include "platform/display/snapshot.h"
#include "platform/files/places.h"

#include <filesystem>
#include <unistd.h>

namespace game {

namespace {

// A picture's size and the point under the feet, in the character's unscaled units.
constexpr Point pictureSize{340, 480}, feet{170, 420};

// The process id keeps simultaneous runs apart. The destructor calls this again to find the folder
// to delete.
std::string userFolderOfThisRun() {
    return std::filesystem::temp_directory_path() / ("character-sheet-" + std::to_string(getpid()));
}

} // namespace

// Lets pending work proceed while the engine's clock stands still. The condition is tested first,
// so nothing runs if it already holds. There is no time limit.
template <class F> void Studio::runUntil(F condition) {
    for (; !condition(); Loop::idle(1)) {
        Loop::pass();
        engine_->update(0);
    }
}

Studio::Studio(const std::string& contentFolder, double scale) : scale_(scale) {
    // Made absolute so that it doesn't depend on the working directory later.
    setContentFolder(std::filesystem::absolute(contentFolder));
    setUserFolder(userFolderOfThisRun());
    app::AppConfig::loadMissingPartsFromServer = false;
    stage_->windowSize = {960, 640};
    shellApi_->addManager(make<FileManager>());
    shellApi_->addManager(make<GroupManager>(engine_));
    shellApi_->addManager(make<ScreenManager>(stage_));
    shellApi_->addManager(make<LongTermMemoryManager>());
    shellApi_->addManager(make<ProfileManager>());
    shellApi_->addManager(make<GameEventManager>());
    shellApi_->addManager(make<VariantLibrary>());
    const std::string lists(PartDefaults::FILE_PATH);
    // PartDefaults is built from this file's XML, so the constructor has to wait for it before
    // adding that manager.
    runUntil([loaded = shellApi_->loadFiles({lists})] { return loaded.isOver(); });
    shellApi_->addManager(make<PartDefaults>(shellApi_->getFile(lists).xml()));

    shellApi_->groupManager()->add(group_);
    stage_->add(floor_);
    characters_->setupGroup(*group_, floor_);
}

Studio::~Studio() {
    group_->remove();
    shellApi_->removeManager<GroupManager>();
    // With an error code, a failed deletion doesn't throw out of the destructor.
    std::error_code ignored;
    std::filesystem::remove_all(userFolderOfThisRun(), ignored);
}

void Studio::waitForParts() {
    const Skin& skin = *character_->get<Skin>();
    // Waits for one part after the other. Parts that finish in the meantime cost just one check
    // when their turn comes.
    for (const auto& entry : skin.entities()) runUntil([&] { return !skin.getSkinPart(entry.key)->isLoading(); });
}

void Studio::step(int count) {
    for (; count > 0; --count) {
        Loop::pass();
        engine_->update(FixedTimestep::animation.time);
    }
}

// Changes the caller's data: type, event, scale and position are overwritten. At scale 0.5 the
// feet are at (85, 210) in the picture.
Ref<Entity> Studio::load(const Ref<CharacterData>& data) {
    if (character_) group_->removeEntity(character_);
    data->type = CharacterType::DUMMY;
    data->event = "default";
    data->dynamicParts = true;
    data->scale = scale_;
    data->position = feet * scale_;
    character_ = characters_->createDummyFromData(data);
    // Unlike runUntil, this advances game time while it waits, so a new character has already been
    // animated for some steps.
    for (const Done loaded = character_->get<RigCharacter>()->nextLoad(); !loaded.isOver(); Loop::idle(1)) step();

    // There is no pointer for the pupils to follow, so they look ahead.
    floor_->removeAll();
    // The floor was just emptied, so photograph() shows this character alone.
    floor_->add(character_->get<Display>()->displayObject);
    Container* ahead = floor_->add(make<Container>());
    // An empty container, far off on the side that the character faces, serves as the target of
    // the eyes. It has to be added after removeAll, which would take it away.
    ahead->setPosition({data->direction == CharUtils::DIRECTION_RIGHT ? 1e5 : -1e5, 0});
    CharUtils::eyesFollowDisplay(character_, ahead);
    // Gives the systems two steps with the new target before a picture is taken.
    step(2);
    return character_;
}

// At scale 0.5 a picture is 170 by 240 pixels; the ground starts at 210, level with the feet, and
// the caption is 2 pixels below that line.
void Studio::photograph(const std::string& caption) {
    const Point size = pictureSize * scale_;
    const auto picture = make<Surface>(static_cast<int>(size.x), static_cast<int>(size.y), false, 0xFFE3F1F7);
    const auto backdrop = make<Container>();
    backdrop->drawing().beginFill(0xF3E6C9).rectangle(0, feet.y * scale_, size.x, size.y).endFill();
    TextField* text = backdrop->add(make<TextField>());
    text->setText(caption);
    text->setWidth(size.x);
    text->setY(feet.y * scale_ + 2);
    drawInto(*picture, *backdrop);
    // Drawn second, so that the character covers the ground and the caption. The pixels are fixed
    // now, and later steps don't alter the picture.
    drawInto(*picture, *floor_);
    pictures_.push_back(picture);
}

// `columns` must be at least 1, as it is a divisor. With 23 pictures and 10 columns there are (23
// + 9) / 10 = 3 rows. Fewer pictures than columns narrow the sheet, and without pictures it is a
// single blank cell.
Ref<Surface> Studio::sheet(int columns) const {
    const int count = static_cast<int>(pictures_.size());
    const int width = static_cast<int>(pictureSize.x * scale_), height = static_cast<int>(pictureSize.y * scale_);
    columns = std::min(columns, std::max(count, 1));
    const auto sheet =
        make<Surface>(width * columns, height * std::max(1, (count + columns - 1) / columns), false, 0xFFFFFFFF);
    for (int i = 0; i < count; ++i)
        drawInto(*sheet, *make<Bitmap>(pictures_[static_cast<size_t>(i)]),
                 Matrix::moved(i % columns * width, i / columns * height));
    return sheet;
}

} // namespace game

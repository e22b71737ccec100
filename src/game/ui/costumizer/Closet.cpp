/*
 * Pages through the saved looks with a small row of reused models. build() lays out the art and
 * reads the looks, from the profile at once or from the server's reply; createModels() follows
 * when the list is filled, and clears the busy flag after the figures have loaded. Each model
 * carries the index of a look, closetIndex_ is the index in the middle, and placeOf() turns the
 * difference between them into a position. Scrolling and deleting must therefore keep these
 * numbers in step.
 */
#include "game/ui/costumizer/Closet.h"

#include "engine/ShellApi.h"
#include "engine/util/BitmapUtils.h"
#include "engine/util/PlatformUtils.h"
#include "game/data/character/LookConverter.h"
#include "game/data/profile/ProfileData.h"
#include "game/managers/LanguageManager.h"
#include "game/managers/ServerProgress.h"
#include "game/ui/costumizer/dressingRoom.h"
#include "game/ui/popup/ConfirmationDialogBox.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"

namespace game {

Closet::Closet() : Popup({.art = "ui/costumizer/closet", .darken = 0.4}) { id = GROUP_ID; }

void Closet::init(Container* parent) {
    dressingRoom::dropIn(*this);
    Popup::init(parent);
}

void Closet::destroy() {
    closetLookClicked.removeAll();
    models_.clear();
    Popup::destroy();
}

void Closet::build() {
    layOut();
    button("close", &Closet::handleCloseClicked);
    button("moveLeft", {this, [this] { scroll(-1); }});
    button("moveRight", {this, [this] { scroll(1); }});
    button("selectLook", &Closet::selectLook);
    button("trashcan", &Closet::askToDelete);
    // The server's looks may arrive much later than the buttons. Until then scrolling, choosing
    // and deleting do nothing, because their handlers check the busy flag or the list.
    readLooks();
}

void Closet::layOut() {
    const Point view = shellApi->viewport(), middle = view * 0.5;
    const auto art = [this](std::string_view name) { return screen->child<Clip>(name); };
    stretchToDimensions(art("background"));
    art("curtains")->setX(middle.x);
    // The background has just been stretched to the viewport, so its vertical scale also suits the
    // curtains.
    art("curtains")->setScaleY(art("background")->scaleY());
    art("close")->setX(view.x - 40);
    art("header")->setX(middle.x);
    // This clip is only the pattern from which the models' shadows are drawn, so it stays hidden
    // itself.
    art("shadow")->setVisible(false);
    // The arrows stand 150 to either side of the middle, halfway to the neighbouring models.
    art("moveLeft")->setPosition(middle + Point{-MODEL_SPACING / 2, 110});
    art("moveRight")->setPosition(middle + Point{MODEL_SPACING / 2, 110});
    art("trashcan")->setPosition({middle.x, view.y - 75});
    art("selectLook")->setPosition({middle.x + MODEL_SPACING / 2, view.y - 75});
}

// --- The looks

bool Closet::isOnServer() const { return PlatformUtils::inBrowser() && ServerProgress::enabled(*shellApi); }

void Closet::readLooks() {
    if (isOnServer()) {
        // The list stays empty until the reply comes, and looksArrived() then creates the models.
        shellApi->siteProxy()->retrieve(DataStoreRequest::closetLooksRetrievalRequest(), {this, &Closet::looksArrived});
        return;
    }
    for (const Ref<PlayerLook>& look : shellApi->currentProfile()->closetLooks)
        looks_.push_back({LookConverter::lookDataFromPlayerLook(*look)});
    createModels();
}

// The server lists records that map ids to looks in their saved form.
void Closet::looksArrived(const MoxResponse& response) {
    for (const Value& record : response.data()["closetLooks"].list())
        for (const auto& [lookItemID, saved] : record.map()) {
            const Ref<PlayerLook> look = ServerProgress::lookFrom(saved.map());
            if (!look) continue;
            // The id is kept because a deletion on the server names the look by it and not by its
            // index.
            looks_.push_back({LookConverter::lookDataFromPlayerLook(*look), lookItemID});
            looks_.back().lookData.setValue("eyes", "eyes");
        }
    createModels();
}

bool Closet::hasLook(int index) const { return index >= 0 && index < std::ssize(looks_); }

LookData Closet::lookAt(int index) const {
    // A place beyond either end of the list yields an empty look, so its model can still be
    // created and dressed later.
    if (!hasLook(index)) return {};
    LookData look = looks_[size_t(index)].lookData;
    // Models are reused, so whatever this look lacks must be emptied and not left over from the
    // look before.
    look.fillWithEmpty();
    return look;
}

// --- The models

double Closet::placeOf(int index) const { return shellApi->viewportWidth / 2 + MODEL_SPACING * (index - closetIndex_); }

Story Closet::createModels() {
    const auto row = make<Container>();
    // The row goes directly above the background and so beneath the rest of the art.
    screen->addAt(row, screen->indexOf(screen->getChildByName("background")) + 1);
    std::vector<Done> loads;
    // The models start one place left of the middle and reach two places to its right. In a
    // viewport 900 wide they stand at 150, 450, 750 and 1050, the last one out of sight.
    for (int index = -1; index <= 2; ++index) {
        const Character figure(dressingRoom::createFigure(
            *this, "closetModel" + std::to_string(index + 2), lookAt(index),
            {.direction = "left", .scale = MODEL_SCALE, .dynamicParts = true, .container = row}));
        // Hidden until all have loaded, so that the row appears complete.
        figure.hide();
        models_.push_back({figure, index});
        loads.push_back(figure.loaded());
    }
    await(all(loads));

    // Drawn once and shared by the shadows of all the models.
    const Ref<Surface> shadow = createBitmapData(screen->child<Clip>("shadow"));
    for (const Model& model : models_) {
        model.figure.put({placeOf(model.index), shellApi->viewportHeight / 2 + 70});
        model.figure.show(hasLook(model.index));
        addShadow(model.figure, shadow);
    }
    isBusy_ = false;
}

void Closet::addShadow(const Character& figure, const Ref<Surface>& picture) {
    const Ref<Container> shadow = BitmapUtils::createBitmapSprite(*screen->child<Clip>("shadow"), {}, picture);
    shadow->setPosition({0, 105});
    // Index 0 puts the shadow behind the figure's own parts.
    EntityUtils::getDisplayObject(figure)->addAt(shadow, 0);
}

// A model without a look is only hidden. It keeps its old clothes until an index within the list
// dresses it again.
void Closet::dress(const Model& model) {
    model.figure.show(hasLook(model.index));
    if (hasLook(model.index)) SkinUtils::applyLook(model.figure, lookAt(model.index));
}

Story Closet::scroll(int step) {
    // Refuses a step past either end, and a step during a walk, which would change the indexes
    // that the running one relies on.
    if (isBusy_ || !hasLook(closetIndex_ + step)) co_return;
    isBusy_ = true;
    for (Model& model : models_) {
        // Only a model two places behind the walk jumps ahead. Going from look 1 to look 2, the
        // model at -1 becomes 3. On the first step from look 0 none is that far behind, so none
        // jumps.
        if (model.index != closetIndex_ - 2 * step) continue;
        model.index = closetIndex_ + 2 * step;
        // Measured from the old middle, so the model starts 600 away from it and walks in with the
        // others once closetIndex_ has changed.
        model.figure.put({placeOf(model.index), notGiven});
        dress(model);
    }
    closetIndex_ += step;
    std::vector<Done> slides;
    for (const Model& model : models_) {
        CharUtils::setDirection(model.figure, step < 0);
        CharUtils::setAnim(model.figure, Anim::Walk);
        // A step of 1 makes each target 300 smaller than before, so the whole row walks left.
        slides.push_back(model.figure.move(SCROLL_TIME, {.x = placeOf(model.index)}));
    }
    await(all(slides));
    for (const Model& model : models_) CharUtils::setAnim(model.figure, Anim::Stand);
    isBusy_ = false;
}

// --- Choosing and deleting

void Closet::selectLook() {
    // The second test keeps another click during the closing from sending the look twice.
    if (!hasLook(closetIndex_) || isClosing()) return;
    closetLookClicked.dispatchInTurns(lookAt(closetIndex_));
    close();
}

void Closet::askToDelete() {
    if (isBusy_ || !hasLook(closetIndex_)) return;
    open<ConfirmationDialogBox>(
        Confirmation{.text = shellApi->languageManager()->get("shared.closetPopup.deleteLook",
                                                              "Are you sure you want to delete this look?"),
                     .onConfirm = {this, &Closet::deleteLook},
                     .modal = true});
}

void Closet::deleteLook() {
    // Checked again, because time passes between the question and the answer.
    if (!hasLook(closetIndex_)) return;
    // Without a server, looks_ was filled from this list in the same order, so one index serves
    // both.
    auto& saved = shellApi->currentProfile()->closetLooks;
    if (isOnServer())
        ServerProgress::store(*shellApi,
                              DataStoreRequest::closetLookDeletionRequest(looks_[size_t(closetIndex_)].lookItemID));
    else saved.erase(saved.begin() + closetIndex_);
    // This has to wait until here, since the request above still reads the id from the entry.
    looks_.erase(looks_.begin() + closetIndex_);
    // The look after the deleted one normally takes its place. If the last of looks 0 to 3 goes,
    // the middle becomes 2, and the models' indexes drop too, so that they keep their places and
    // only change clothes. After the only look the index is -1, and scrolling, choosing and
    // deleting all refuse.
    if (!hasLook(closetIndex_)) {
        --closetIndex_;
        for (Model& model : models_) --model.index;
    }
    // Every look behind the deleted one has moved up by one, so all models are dressed anew.
    for (const Model& model : models_) dress(model);
    shellApi->saveGame();
}

} // namespace game

// The costumizer's screen, and the choice of its model.
#include "game/ui/costumizer/Costumizer.h"

#include "engine/ShellApi.h"
#include "engine/components/Display.h"
#include "engine/components/Id.h"
#include "engine/managers/ScreenManager.h"
#include "engine/systems/CameraSystem.h"
#include "engine/util/BitmapUtils.h"
#include "game/components/character/RigCharacter.h"
#include "game/components/timeline/Timeline.h"
#include "game/managers/LanguageManager.h"
#include "game/proxy/MoxResponse.h"
#include "game/systems/animation/DrawLimbSystem.h"
#include "game/systems/animation/TimelineRigSystem.h"
#include "game/systems/skin/SkinSystem.h"
#include "game/ui/costumizer/Closet.h"
#include "game/ui/costumizer/CostumizerDelegate.h"
#include "game/ui/costumizer/PartTray.h"
#include "game/ui/costumizer/UIDrawer.h"
#include "game/ui/costumizer/dressingRoom.h"
#include "game/ui/hud/SceneUIGroup.h"
#include "game/ui/popup/ConfirmationDialogBox.h"
#include "game/util/CharUtils.h"
#include "game/util/EntityUtils.h"
#include "game/util/SkinUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/display/TextField.h"

namespace game {

Costumizer::Costumizer(CostumizerOptions options)
    : Popup({.art = "ui/costumizer/costumizer"}), options_(std::move(options)) {
    id = GROUP_ID;
    files = {PartTray::PART_BTN_ASSET};
    // build() opens the popup itself, either after the figures have loaded or at once for picking
    // a character.
    autoOpen = pauseParent = false;
}

Costumizer::~Costumizer() = default;

void Costumizer::init(Container* parent) {
    // A second call is ignored, so the opening is tracked only once.
    if (groupContainer) return;
    dressingRoom::dropIn(*this);
    shellApi->track(COSTUMIZER_OPENED, {.campaign = SceneUIGroup::UI_EVENT});
    Popup::init(parent);
}

void Costumizer::destroy() {
    // The systems are put back while the group can still reach them. They serve others too, so the
    // settings would outlast the popup.
    tuneEngine(false);
    onNPCSelected.removeAll();
    onNPCPartSelected.removeAll();
    onPartTraySelected.removeAll();
    tray_ = nullptr;
    topDrawer_ = leftDrawer_ = rightDrawer_ = partsDrawer_ = nullptr;
    Popup::destroy();
}

// --- The screen

void Costumizer::build() {
    // The layout comes first, because createDrawers() reads the sizes of the panels from the art.
    layOut();
    // Must run before the drawers and buttons are made: whether anyone can be picked decides if
    // the panels start in view and if there is a button for picking.
    findTargets();
    // Kept as the state with which accept() compares the new look, and as the base for looks from
    // the closet.
    playerLook_ = SkinUtils::getPlayerLook(*shellApi.get()).value_or(LookData());
    tray_ = make<PartTray>(*this, art("panel_Parts.btn_container"));
    tray_->clicked.add(this, &Costumizer::onPartBtnClicked);
    playerLoaded_ = createPlayerDummy();
    tuneEngine(true);

    // Picking is skipped when a look was passed in, when nobody in the scene qualifies, or when
    // the options say so.
    panelsSeen_ = options_.look || targets_.empty() || options_.skipNPCCheck;
    createDrawers(panelsSeen_);
    createButtons();
    // This follows createButtons(), because it shows the tray button, and precedes
    // openWhenLoaded(), which waits for the result.
    if (options_.look) modelLoaded_ = setModelLook(*options_.look, options_.ownedLook);
    if (panelsSeen_) {
        openWhenLoaded();
    } else {
        // With the panels out of view there is nothing for an opening transition to bring in, so
        // the popup opens at once and the pictures of the characters follow.
        transitionIn.reset();
        open();
        targetNpc();
    }
}

// The figures are large, and no animation may change what they wear.
void Costumizer::tuneEngine(bool forCostumizer) {
    // Passing false sets fixed defaults and doesn't bring back earlier values. Each of the systems
    // may be absent.
    if (const auto limbs = getSystem<DrawLimbSystem>())
        limbs->redrawnThreshold = forCostumizer ? 1 : DrawLimbSystem::THRESHOLD_DEFAULT;
    if (const auto frameEvents = getSystem<TimelineRigSystem>()) frameEvents->suspended = forCostumizer;
    if (const auto skins = getSystem<SkinSystem>()) skins->ignoreCameraScale = forCostumizer;
}

void Costumizer::layOut() {
    const double width = shellApi->viewportWidth, height = shellApi->viewportHeight;
    // Each side panel is half the viewport wide, so its own middle lies at a quarter: in a
    // viewport of 1000 the figure stands at 250 within a panel of 500.
    for (const std::string panel : {"panel_L", "panel_R"}) {
        stretchToDimensions(art(panel + ".background"), {width / 2, height});
        art(panel + ".shadow")->setPosition({width / 4, height * 0.9});
        art(panel + ".character")->setPosition({width / 4, height * 0.9});
    }
    art("panel_L.target")->setY(height - 55);
    art("panel_L.tray_button")->setPosition({55, height - 150});
    art("panel_R.spotlight")->setX(width / 4);
    // Read after the background has been stretched, so that the spotlight becomes just as tall.
    art("panel_R.spotlight")->setScaleY(art("panel_R.background")->scaleY());
    art("panel_R.closet")->setPosition({width / 2 - 55, height - 150});
    art("panel_R.addLook")->setPosition({width / 2 - 55, height - 55});
    art("panel_Parts.background")->setWidth(width);
    art("panel_Top.acceptBtn")->setX(width / 2 + 60);
    art("panel_Top.cancelBtn")->setX(width - 55);
    art("select_message")->setX(width / 2);
    field("select_message.tf")
        ->setText(shellApi->languageManager()->get("shared.costumizer.selectCharacter", "Select A Character"));
}

void Costumizer::createDrawers(bool showing) {
    const double width = shellApi->viewportWidth, height = shellApi->viewportHeight;
    const auto drawer = [this](std::string_view panel, UIDrawer::Options options) {
        return make<UIDrawer>(*this, art(panel), std::move(options));
    };
    constexpr auto sideways = UIDrawer::HORIZONTAL_TRAVEL;
    // The panel hides at its own height plus 100 above the top edge: one that is 80 high goes to
    // -180.
    topDrawer_ = drawer("panel_Top",
                        {.name = "TopPanel", .offscreen = -art("panel_Top")->height() - 100, .startsShowing = showing});
    // The side panels leave by opposite edges. In a viewport of 1000 the left one hides at -500,
    // while the right one moves between 500 and 1000.
    leftDrawer_ =
        drawer("panel_L", {.name = "LeftPanel", .travel = sideways, .offscreen = -width / 2, .startsShowing = showing});
    rightDrawer_ = drawer("panel_R", {.name = "RightPanel",
                                      .travel = sideways,
                                      .onscreen = width / 2,
                                      .offscreen = width,
                                      .startsShowing = showing});
    // The tray rises from the bottom edge by the height of its background: with a viewport 600
    // high and a background of 150 it moves between 600 and 450.
    partsDrawer_ =
        drawer("panel_Parts",
               {.name = "PartTray", .onscreen = height - art("panel_Parts.background")->height(), .offscreen = height});
    partsDrawer_->setVisible(false);
    partsDrawer_->exitCallback = {this, &Costumizer::hidePartsTray};
}

void Costumizer::createButtons() {
    panelButton("panel_Top.acceptBtn", {this, &Costumizer::accept});
    panelButton("panel_Top.cancelBtn", {this, [this] { close(); }});
    trayButton_ = panelButton("panel_L.tray_button", {this, &Costumizer::togglePartTray});
    // There is no model yet whose parts could be chosen. setModelLook() shows the button.
    trayButton_.hide();

    // With nobody to pick, the button for picking goes, and no close button is needed beneath the
    // panels.
    if (targets_.empty()) {
        art("panel_L.target")->removeFromParent();
    } else {
        panelButton("panel_L.target", {this, &Costumizer::targetNpc});
        const auto beneathPanels = make<Container>();
        content->addAt(beneathPanels, 0);
        loadCloseButton({}, beneathPanels);
    }

    // The closet is offered unless a delegate declines it. Its buttons are then hidden rather than
    // removed.
    if (!options_.delegate || options_.delegate->shouldIncludeCloset()) {
        panelButton("panel_R.closet", {this, [this] { openCloset(); }});
        panelButton("panel_R.addLook", {this, &Costumizer::addLookToCloset});
    } else {
        art("panel_R.closet")->setVisible(false);
        art("panel_R.addLook")->setVisible(false);
    }
}

// A button that slept off screen would appear late when its panel slides in.
Thing Costumizer::panelButton(std::string_view path, Callback<Entity&> onClick) {
    const Thing made = button(path, std::move(onClick));
    EntityUtils::turnOffSleep(made);
    return made;
}

// The parts drawer is left out, because the tray opens and closes separately from these three.
void Costumizer::showPanels(bool show) {
    for (const Ref<UIDrawer>& drawer : {topDrawer_, leftDrawer_, rightDrawer_}) drawer->show(show);
}

Story Costumizer::openWhenLoaded() {
    // Waits for both figures, so that the popup doesn't come in with one of them still missing.
    await(all(playerLoaded_, modelLoaded_));
    open();
}

void Costumizer::accept() {
    // The look is read from the dummy, which must have loaded for that. The second test keeps
    // another click during the closing from saving twice.
    if (!playerLoaded_.isOver() || isClosing()) return;
    const LookData look = *SkinUtils::getLook(playerDummy_, false);
    LookData changes; // The scene may make the avatar wear something, which stays where nothing has been changed.
    // If a single aspect differs from the look at the start, only that one goes to the avatar,
    // while saveLook() below still receives the complete look.
    for (const auto& [aspect, value] : look.lookAspects())
        if (!value.equals(playerLook_.getValue(aspect))) changes.setValue(aspect, value);
    // There may be no avatar at the moment. The look is saved all the same.
    if (shellApi->player) SkinUtils::applyLook(shellApi->player, changes);
    shellApi->track(COSTUME_ACCEPT);
    shellApi->saveLook(look);
    if (options_.delegate) options_.delegate->playerDidAcceptNewLook();
    close();
}

// The close button lies beneath the panels, so it can only be reached while a model is being picked.
void Costumizer::handleCloseClicked() {
    // Until a character has been picked or the panels have been shown, closing leaves the
    // costumizer. Later it only ends the picking and brings the panels back with the model they
    // had.
    if (!panelsSeen_) {
        // The panels are out of view, so there is nothing for a closing transition to take away.
        transitionOut.reset();
        return Popup::handleCloseClicked();
    }
    if (topDrawer_->isMoving()) return;
    removeSnapshots();
    showPanels(true);
}

// --- Picking a character

void Costumizer::findTargets() {
    const Ref<CharacterGroup> characters = CharacterGroup::of(*this);
    // Without a character group the list stays empty, and build() then goes straight to the
    // panels.
    if (!characters) return;
    const Container& visibleArea = *shellApi->screenManager()->backgroundContainer;
    // The list is made once, when the popup is built. It holds the characters weakly, since they
    // may leave the scene before picking starts.
    for (const Ref<Entity>& character : characters->getCharactersInScene()) {
        const Display& display = *character->get<Display>();
        // A target must be drawn, permit costuming, have a look that can be read, and touch the
        // visible area, because its picture is the only thing the player can click.
        if (display.visible && display.alpha != 0 && character->get<RigCharacter>()->costumizable &&
            SkinUtils::getLook(character) && display.displayObject->hitsBox(visibleArea))
            targets_.emplace_back(character);
    }
}

void Costumizer::targetNpc() {
    // Ignoring clicks while the panels slide keeps a double click from covering each character
    // twice.
    if (topDrawer_->isMoving()) return;
    showPanels(false);
    hidePartsTray();
    for (const Weak<Entity>& character : targets_)
        if (character && character->group) addSnapshot(character.get());
}

// Covers the character with an outlined picture of it, since the scene itself is paused and darkened.
void Costumizer::addSnapshot(const Ref<Entity>& character) {
    constexpr double margin = 8;
    DisplayObject& figure = *character->get<Display>()->displayObject;
    // Without a camera the scene counts as unscaled.
    const double zoom = shellApi->camera ? shellApi->camera->scale() : 1;
    // A flipped figure has a negative scale, but only the size matters here.
    const double scale = std::abs(figure.scaleY()) * zoom;
    // A scale of 0 would turn the divisions below into infinite margins.
    if (scale <= 0) return;
    Rectangle bounds = figure.localBounds().box();
    // The bounds are in the figure's own units, so the margin is divided by the scale: at 0.5, a
    // margin of 8 on screen takes 16 units on each side.
    bounds = {bounds.x - margin / scale, bounds.y - margin / scale, bounds.width + 2 * margin / scale,
              bounds.height + 2 * margin / scale};

    // The figure wears the outline only while its picture is drawn. Its own filters must come back
    // afterwards, or the scene would keep the outline.
    const Filters ownFilters = figure.filters();
    figure.setFilters({{.kind = Filter::DropShadow, .distance = 0, .color = 0xFFFFFFFF, .strength = 12, .quality = 3}});
    const Ref<Container> picture = BitmapUtils::createBitmapSprite(figure, {.scale = scale * 2, .bounds = bounds});
    figure.setFilters(ownFilters);
    // Unlike the size above, these scales keep their signs, so the picture of a mirrored figure is
    // mirrored as well.
    picture->setScale(figure.scaleX() * zoom, figure.scaleY() * zoom);
    // The figure and the picture have different parents, so the position goes by way of the stage.
    picture->setPosition(screen->fromStage(figure.toStage(Point{})));
    screen->addAt(picture, 0);

    const Thing snapshot = EntityUtils::createSpatialEntity(this, picture);
    snapshot->add<Id>(std::string(EntityUtils::getIdName(character)) + "Snapshot");
    // The character is held weakly. If it has gone by the time of the click, npcSelected()
    // receives null and does nothing.
    snapshot.onClick(
        this, [this](Entity&, const Weak<Entity>& picked) { npcSelected(picked.get()); }, Weak<Entity>(character));
    ToolTipCreator::addUIRollover(snapshot);
    snapshots_.push_back(snapshot);
}

void Costumizer::removeSnapshots() {
    // The list is emptied before the first removal, so it doesn't refer to pictures that are
    // already gone.
    for (const Thing& snapshot : std::exchange(snapshots_, {})) remove(snapshot);
}

Story Costumizer::npcSelected(Ref<Entity> character) {
    std::optional<LookData> look = character ? SkinUtils::getLook(character) : std::nullopt;
    // With no look to copy, the pictures stay and another character can be picked.
    if (!look) co_return;
    // The variant is added to the look because setModelLook() compares it to decide whether the
    // present model will do.
    look->variant = character->get<RigCharacter>()->variant();
    removeSnapshots();
    // From here on the close button returns to the panels instead of leaving the costumizer.
    panelsSeen_ = true;
    // Not awaited, so the figure loads while the panels come back.
    setModelLook(*look, false);
    sound("effects/cloth_flap_02.mp3");
    onNPCSelected.dispatchInTurns(*character);
    while (topDrawer_->isMoving()) await(Done::nextFrame()); // The panels may still be on their way out.
    showPanels(true);
}

// Changes the clothes of the present model if that is enough, or else replaces the figure, and
// calls modelLoaded() when it is ready. A later call may overtake this one while it waits.
Story Costumizer::setModelLook(LookData look, bool owned) {
    // The player's look has to go in before fillWithEmpty(), which would leave no gaps for it to
    // fill.
    if (owned) look.applyBaseLook(playerLook_);
    look.fillWithEmpty();
    options_.ownedLook = owned;
    trayButton_.show();

    const Ref<RigCharacter> current = model_ ? model_->get<RigCharacter>() : nullptr;
    // A figure that is still loading, or has another variant, can't just change clothes and is
    // replaced.
    const bool reusable = current && !current->isLoading() && current->variant() == look.variant;
    if (!reusable) {
        if (model_) remove(model_);
        const bool isMannequin = look.variant == CharacterVariant::MANNEQUIN;
        model_ =
            Character(dressingRoom::createFigure(*this, "modelDummy", look,
                                                 {.variant = look.variant,
                                                  .type = isMannequin ? CharacterType::PORTRAIT : CharacterType::DUMMY,
                                                  .scale = CHAR_SCALE,
                                                  .dynamicParts = true,
                                                  .container = art("panel_L.character")}));
    }
    // A copy is kept, because model_ may refer to a different figure after the wait.
    const Character model = model_;
    const Done dressed = reusable ? SkinUtils::applyLook(model, look) : model.loaded();
    await(dressed);
    if (!model) co_return; // Another has taken its place.
    // Otherwise the two figures would breathe in step.
    if (const Ref<Timeline> timeline = CharUtils::getTimeline(model)) timeline->nextIndex = 10;
    modelLoaded();
}

// --- The closet

Ref<Closet> Costumizer::openCloset() {
    const Ref<Closet> closet = open<Closet>();
    // Each opening makes a new closet, which drops its listeners when it is destroyed, so they
    // don't pile up.
    closet->closetLookClicked.add(this, &Costumizer::closetLookClicked);
    return closet;
}

void Costumizer::closetLookClicked(const LookData& look) {
    // A look from the closet counts as the player's own, so what it leaves open is taken from the
    // player's look.
    setModelLook(look, true);
    // The signal comes before the closet closes, so the costumizer resumes here without waiting
    // for it to go.
    unpause();
}

void Costumizer::addLookToCloset() {
    if (!playerLoaded_.isOver()) return;
    // A lack of room can show at once, as a false result, or later, in the status of the reply.
    // Both lead to onClosetFull().
    if (!shellApi->saveLookToCloset(*SkinUtils::getLook(playerDummy_, false), {this, &Costumizer::onClosetLookSaved}))
        onClosetFull();
}

void Costumizer::onClosetLookSaved(const MoxResponse& response) {
    switch (response.status) {
    case GatewayConstants::AMFPHP_NO_AVAILABLE_ITEM: return onClosetFull();
    case GatewayConstants::AMFPHP_UNVALIDATED_USER:
        return showMessage(shellApi->languageManager()->get(
            "shared.costumizer.saveGame", "Save your game to save a look in your very own costume closet."));
    case GatewayConstants::AMFPHP_PROBLEM:
        return showMessage("Could not access your closet looks, please try again later.");
    // Any status not listed above counts as success.
    default: shellApi->saveGame();
    }
}

void Costumizer::onClosetFull() {
    showMessage(shellApi->languageManager()->get(
        "shared.costumizer.maxLooks",
        "Your closet already has 30 looks. A look must be deleted before adding another."));
}

void Costumizer::showMessage(const std::string& text) {
    // There is nothing to decide, so the box has a single button and no handler for it.
    open<ConfirmationDialogBox>(Confirmation{.buttons = 1, .text = text, .modal = true});
}

} // namespace game

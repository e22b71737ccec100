/*
 * Loads a panel's art, springs its pieces up from below the screen and drops them again when an
 * answer is given. `init` starts `load`, which calls `loaded` when the files are there, and the
 * panels add their pieces in that method. `slideIn` records each piece in `pieces_`, and `close`
 * walks that list to send them back. Buttons are kept in `buttons_` so that they can be locked
 * together.
 */
#include "game/scenes/start/startScreen/groups/SlidingPanel.h"

#include "engine/ShellApi.h"
#include "engine/components/Interaction.h"
#include "engine/components/Tween.h"
#include "game/managers/LanguageManager.h"
#include "game/scenes/start/startScreen/groups/panelParts.h"
#include "platform/display/Clip.h"

namespace game::start {

namespace {

constexpr char blueFace[] = "scenes/start/startScreen/shared/blueButton",
               greenFace[] = "scenes/start/startScreen/shared/greenButton", textPrefix[] = "island.startScreen.";
constexpr double stagger = 0.05; // Seconds between one piece and the next.

Ease springy(Ease elastic) { return elastic.withOscillation(0, 0.5); }

} // namespace

SlidingPanel::SlidingPanel(Container* container, const std::string& id, std::vector<std::string> files)
    : ScriptedGroup(container), files_(std::move(files)) {
    this->id = id;
    // The id doubles as the folder name: file "login" of "loginGroup" is found under
    // "groups/loginGroup/login".
    groupPrefix = "scenes/start/startScreen/groups/" + id + "/";
}

void SlidingPanel::init(Container* parent) {
    ScriptedGroup::init(parent);
    load();
}

void SlidingPanel::load() {
    // The two button faces are shared by the panels and lie outside their folders, hence the full
    // paths and `Url::Absolute`.
    std::vector<std::string> paths = {blueFace, greenFace};
    for (const std::string& file : files_) paths.push_back(groupPrefix + file);
    loadFiles(paths, Url::Absolute).then(this, &SlidingPanel::loaded);
}

void SlidingPanel::destroy() {
    pieces_.clear();
    buttons_.clear();
    ScriptedGroup::destroy();
}

// --- Building

Ref<Clip> SlidingPanel::art(std::string_view file, Url from) const {
    const Ref<Clip> clip = getAsset(file, from);
    // Callers can add, scale and place the result without a null check.
    return clip ? clip : make<Clip>();
}

void SlidingPanel::addTitle(std::string_view key, std::string_view fallback) {
    addLabel(*groupContainer, shellApi->languageManager()->get(textPrefix + std::string(key), fallback), {0, -122});
}

Thing SlidingPanel::addButton(Clip* art, std::string_view id, Callback<Entity&> onClick, const ButtonSpec& spec) {
    return buttons_.emplace_back(createButton(*this, art, std::move(onClick), spec, id));
}

Thing SlidingPanel::addRoundButton(const RoundButton& spec, Callback<Entity&> onClick) {
    const Ref<Clip> face = groupContainer->add(art(spec.green ? greenFace : blueFace, Url::Absolute));
    face->setScale(spec.scale);
    face->setPosition({spec.x, shellApi->viewportHeight});
    // The icon and the label go on before `addButton`, which is asked to turn the face into a
    // bitmap.
    if (!spec.icon.empty()) face->add(art(spec.icon))->setScale(spec.iconScale);
    // The texts are gone if the player is already being sent to another island, which is no fault.
    addLabel(*face, shellApi->languageManager()->get(textPrefix + spec.id), {0, spec.labelY});

    const Thing button =
        addButton(face, spec.id, std::move(onClick), {.isStatic = false, .bitmap = true, .bitmapScale = 2});
    hover(button, spec.phase);
    return button;
}

// --- Motion

void SlidingPanel::hover(const Thing& piece, double phase) {
    bob(piece, {.property = "y", .magnitude = 10, .rate = 0.05, .radians = phase});
}

void SlidingPanel::slideIn(const Thing& piece, double y) {
    // The count is read before this piece is added, so the first starts at once and the third
    // after 0.1 seconds.
    const double delay = stagger * static_cast<double>(pieces_.size());
    // The current y is kept as the hidden position, so a piece must already be below the screen
    // when it is passed in.
    pieces_.push_back({piece, piece.y()});
    piece.move(slideInTime, {.y = y, .ease = springy(Ease::ElasticOut), .delay = delay});
}

void SlidingPanel::keepInPlace(const Entity& piece) {
    std::erase_if(pieces_, [&](const Piece& each) { return static_cast<Entity*>(each.thing) == &piece; });
}

Story SlidingPanel::close() {
    // The flag is set before anything else, so a second call ends here and `isClosing` is true
    // from the first one on.
    if (std::exchange(isClosing_, true)) co_return;
    lockButtons();
    // A panel without pieces still waits this long. Otherwise the last piece also ends last, since
    // they take equally long: four pieces at 0.7 seconds are done after 0.85.
    Done last = wait(slideOutTime);
    for (double delay = 0; const auto& [piece, hiddenY] : pieces_) {
        piece->get<Tween>()->killAll(); // It may still be on its way in.
        last = piece.move(slideOutTime, {.y = hiddenY, .ease = springy(Ease::ElasticIn), .delay = delay});
        delay += stagger;
    }
    await(last);
    remove();
}

// --- Input

void SlidingPanel::lockButtons(bool lock) {
    // A button may have been removed in the meantime, as the profile panel does with its warning
    // button, so each handle is tested first.
    for (const Thing& button : buttons_)
        if (button) button->get<Interaction>()->lock = lock;
}

bool SlidingPanel::acceptAnswer() {
    if (isClosing_) return false;
    playEffect(*this, CLICK_SOUND);
    // Not awaited: the caller goes on to dispatch its answer while the pieces are still sliding
    // out.
    close();
    return true;
}

} // namespace game::start

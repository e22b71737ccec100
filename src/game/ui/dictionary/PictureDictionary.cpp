/*
 * Shows an illustrated word list as a grid of pictures, or a single word with its picture and a
 * speaker button. build() arranges the art and starts loadEntries(), which reads the list, loads
 * its pictures and opens the topics. From then on byLetter_ and path_ say what is open: openItem()
 * extends the path, goBack() shortens it, and both redraw page and trail through showPath(). The
 * path points into topics_ and letters_, so these lists must stay unchanged once it is in use.
 * Scrolling goes by whole rows: arrows, knob, track and swipes all call moveContent(), which keeps
 * row_ in range.
 */
#include "game/ui/dictionary/PictureDictionary.h"

#include "engine/ShellApi.h"
#include "engine/components/Id.h"
#include "engine/components/Interaction.h"
#include "engine/components/Tween.h"
#include "engine/util/DisplayAlignment.h"
#include "game/components/motion/Draggable.h"
#include "game/components/ui/Button.h"
#include "game/creators/ui/SliderCreator.h"
#include "game/util/EntityUtils.h"
#include "game/util/ToolTipCreator.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"
#include "platform/display/Stage.h"
#include "platform/display/TextField.h"
#include "platform/files/Content.h"

namespace game {
namespace {

constexpr char DICTIONARY_LOCATION[] = "dictionary/";
constexpr int COLUMNS = 3;
// The captions lie in this gap, and it is part of every scroll step.
constexpr double ROW_SPACING = 80;
const TextFormat LIST_FORMAT{.font = "CreativeBlock BB", .size = 32, .color = 0x4B2E39},
    ITEM_FORMAT{.font = "CreativeBlock BB", .size = 20, .color = 0xFFFFFF},
    ALPHA_FORMAT{.font = "CreativeBlock BB", .size = 50, .color = 0xFFFFFF, .bold = true};

// Adds a text whose centre lies at the origin.
Ref<TextField> addCenteredText(Container* parent, std::string_view text, const TextFormat& format) {
    return ButtonCreator::addLabel(parent, text, format, ButtonCreator::ORIENT_CENTERED);
}

// Lets a whole rectangle take the pointer, also where nothing is drawn.
void addTouchArea(Container& display, const Rectangle& area) {
    display.drawing().beginFill(0, 0).rectangle(area.x, area.y, area.width, area.height).endFill();
}

} // namespace

void describe(ClassOf<PictureDictionary>& c) {
    c.named("game.ui.popups.pictureDictionary.PictureDictionary").kind(Kind::Popup);
}

PictureDictionary::PictureDictionary()
    : Popup({.art = "ui/popups/pictureDictionary", .darken = 0.75, .closeButton = true}) {
    files = {"audioButton", "letterTile"};
}

void PictureDictionary::destroy() {
    tappable_.clear();
    trail_ = nullptr;
    Popup::destroy();
}

// --- Set-up

void PictureDictionary::build() {
    layOut();
    setUpScrollBar();
    page_ = EntityUtils::createSpatialEntity(this, content);
    topicButton_ = button("topicBtn", &PictureDictionary::showTopics);
    azButton_ = button("azBtn", &PictureDictionary::showLetters);
    button("nav.btnUp", {this, [this] { moveContent(-1); }});
    button("nav.btnDown", {this, [this] { moveContent(1); }});
    screen->input(InputKind::Down).add(this, &PictureDictionary::swipe);
    // Comes last, because showPath() at its end needs the page, the knob, the trail and both
    // buttons.
    loadEntries();
}

void PictureDictionary::layOut() {
    const Point view = shellApi->viewport();
    const Ref<Clip> background = art("background"), title = art("titleTab"), topics = art("topicBtn"),
                    letters = art("azBtn"), nav = art("nav");
    // Background and title must fit together, so the smaller ratio wins. In a view of 960 x 640, a
    // background of 800 x 560 under a title 80 high gives min(1.2, 1.0) = 1.
    scale_ = std::min(view.x / background->width(), view.y / (background->height() + title->height()));
    for (const Ref<Clip>& part : {background, title, topics, letters, nav}) part->setScale(scale_);

    title->setPosition({view.x / 2, (view.y - background->height() - title->height()) / 2});
    background->setPosition({(view.x - background->width()) / 2, title->y() + title->height() - 4});
    topics->setPosition(background->position() + Point{10, 10});
    letters->setPosition({topics->x() + topics->width() + 10, topics->y()});
    nav->setPosition({background->x() + background->width() - nav->width() / 2, background->y()});
    nav->setVisible(false);
    trail_ = screen->add(make<Container>());
    trail_->setPosition({letters->x() + letters->width() + 50, letters->y() + 39 * scale_});

    const Point corner{topics->x(), topics->y() + topics->height() + 40};
    // The grid reaches from below the topic button to the left edge of the nav, whose origin is
    // taken to be its horizontal middle.
    area_ = {corner.x, corner.y, nav->x() - nav->width() / 2 - corner.x,
             background->y() + background->height() - corner.y};
    content->setPosition(corner);
    Container* window = screen->add(make<Container>());
    window->drawing().beginFill(0).rectangle(area_.x, area_.y, area_.width, area_.height - 30).endFill();
    // The window is a child of the screen and not of the content, so it stays in place while the
    // rows move behind it.
    content->setMask(window);
}

void PictureDictionary::setUpScrollBar() {
    constexpr double gap = 5;
    const Ref<Clip> up = art("nav.btnUp"), bar = art("nav.scrollBar"), knob = art("nav.scrollBar.slider"),
                    trackArt = art("nav.scrollBar.sliderBg");
    bar->setY(up->y() + up->height() + gap);
    trackArt->setHeight(art("nav.btnDown")->y() - bar->y() - gap);
    // The knob's travel is the track less its own height: a track of 300 and a knob of 40 leave
    // 260.
    knob_ = SliderCreator::create(knob, this, {0, 0, 0, trackArt->height() - knob->height()}, {.vertical = true});
    knob_->get<Draggable>()->dragging.add(this, &PictureDictionary::scrollBarDrag);
    // Rows change while the knob is dragged; letting go then snaps it to the place of the row that
    // was reached.
    knob_->get<Draggable>()->drop.add(this, &PictureDictionary::showRowOnKnob);
    const Thing track = EntityUtils::createSpatialEntity(this, trackArt);
    track.onClick(this, &PictureDictionary::scrollAreaClicked);
    ToolTipCreator::addUIRollover(track);
}

// A file that is missing counts as loaded, so the lock always ends.
Story PictureDictionary::loadEntries() {
    const ScopedLock lock = blockInput();
    const std::string name = data ? (*data)["xml"].text() : "";
    // Language "en" and the name "animals" give "dictionary/en/animals.xml".
    const std::vector<std::string> file{DICTIONARY_LOCATION + shellApi->preferredLanguage() + '/' + name + ".xml"};
    await(loadFiles(file, Url::Absolute));
    topics_ = readTopics(getData(file.front(), Url::Absolute));
    // The letters copy their words from the topics, so the topics have to be read first.
    letters_ = sortByLetter(topics_);
    if (topics_.empty()) warning("no topics in {}", file.front());

    std::vector<std::string> pictures;
    for (const DictionaryItem& topic : topics_) {
        pictures.push_back(picturePath(topic));
        for (const DictionaryItem& word : topic.subItems) pictures.push_back(picturePath(word));
    }
    // All pictures are loaded before the first page is shown, since pictureOf() takes them with
    // getAsset() and doesn't wait.
    await(loadFiles(pictures, Url::Absolute));
    showTopics();
}

std::string PictureDictionary::picturePath(const DictionaryItem& item) const {
    // The folder depends on the island and not on the language. The result is also the key by
    // which pictureOf() finds a loaded picture, so loading and showing must both get it here.
    return DICTIONARY_LOCATION + shellApi->island + '/' + item.picture;
}

// --- Browsing

void PictureDictionary::showTopics() {
    // goBack() redraws at once, so the mode has to be set before it.
    byLetter_ = false;
    goBack(0);
}

void PictureDictionary::showLetters() {
    byLetter_ = true;
    goBack(0);
}

const DictionaryItems& PictureDictionary::shownItems() const {
    // The last item on the path wins. The mode counts only while the path is empty.
    return !path_.empty() ? path_.back()->subItems : byLetter_ ? letters_ : topics_;
}

void PictureDictionary::openItem(Entity&, size_t index) {
    // The index refers to the list on screen. Opening the third topic and then its first word
    // makes the path {&topics_[2], &topics_[2].subItems[0]}.
    path_.push_back(&shownItems().at(index));
    showPath();
}

void PictureDictionary::goBack(size_t depth) {
    // The minimum keeps resize() from adding null pointers. With a topic and a word on the path,
    // depth 0 leads to the full list, 1 to the topic, and 2 only redraws the word.
    path_.resize(std::min(depth, path_.size()));
    showPath();
}

void PictureDictionary::showPath() {
    // The member is emptied first, so it never lists an entity that is being removed.
    for (const Thing& old : std::exchange(tappable_, {})) remove(old);
    content->removeAll();
    // A scroll still under way would pull the new page away from its top row.
    if (const Ref<Tween> move = page_->get<Tween>()) move->killAll();
    page_.put({area_.x, area_.y});
    row_ = rows_ = 0;
    knob_->get<Ratio>()->setDecimal(0);
    // showGrid() brings the bar back if there is enough to scroll. For a single word it stays
    // hidden, and with rows_ at 0 moveContent() and swipe() change nothing.
    art("nav")->setVisible(false);
    topicButton_->get<Button>()->setSelected(!byLetter_);
    azButton_->get<Button>()->setSelected(byLetter_);

    if (!path_.empty() && path_.back()->type == DictionaryItem::Word) showOneItem(*path_.back());
    else showGrid(shownItems());
    showTrail();
}

// The picture's origin is its top left corner. A missing one leaves a blank that can still be tapped.
Ref<Container> PictureDictionary::pictureOf(const DictionaryItem& item) const {
    const auto holder = make<Container>();
    const bool isLetter = item.type == DictionaryItem::Letter;
    const Ref<DisplayObject> picture = isLetter ? getAsset("letterTile") : getAsset(picturePath(item), Url::Absolute);
    const Rectangle box = picture ? picture->localBounds().box() : Rectangle{0, 0, 240, 240};
    addTouchArea(*holder, {0, 0, box.width, box.height});
    // Art may be drawn around its own origin. Bounds that begin at (-20, -10) put it at (20, 10),
    // so its corner meets the holder's.
    if (picture) holder->add(picture)->setPosition({-box.x, -box.y});
    if (!isLetter) return holder;

    const char letter = item.id.front();
    // Frames count from 1 and repeat when there are fewer than letters: with 5 frames, "g" has
    // index 6 and gets frame 6 % 5 + 1 = 2.
    if (auto* tile = dynamic_cast<Clip*>(picture.get())) tile->gotoAndStop((letter - 'a') % tile->totalFrames() + 1);
    const Ref<TextField> text = addCenteredText(holder, std::string{char(letter - 'a' + 'A'), letter}, ALPHA_FORMAT);
    DisplayAlignment::align(text, {0, 0, box.width, box.height});
    return holder;
}

void PictureDictionary::makeTappable(Container* display, const std::string& name, Callback<Entity&> onClick) {
    const Thing entry = EntityUtils::createSpatialEntity(this, display);
    entry->add<Id>(name);
    entry.onClick(std::move(onClick));
    ToolTipCreator::addUIRollover(entry);
    // Hands the entity to the next showPath() for removal.
    tappable_.push_back(entry);
}

void PictureDictionary::showGrid(const DictionaryItems& items) {
    if (items.empty()) return;
    const int count = static_cast<int>(items.size());
    DisplayAlignment::Displays pictures;
    for (const DictionaryItem& item : items) pictures.emplace_back(content->add(pictureOf(item)));
    const double room = area_.height - (count == 1 ? ROW_SPACING : 0); // A single picture leaves space for its word.
    // With fewer than three items there are only as many columns as items.
    DisplayAlignment::distributeVertically(pictures, {0, 0, area_.width, room},
                                           {.columns = std::min(count, COLUMNS), .gapX = 10, .gapY = ROW_SPACING});

    // Measured before the loop, whose touch areas for the captions make the pictures taller.
    // moveContent() relies on this height for its step, so it takes the rows to be equally high.
    rowHeight_ = pictures.back()->height();
    for (size_t index = 0; index < items.size(); ++index) {
        const DictionaryItem& item = items[index];
        auto* picture = static_cast<Container*>(pictures[index].get());
        makeTappable(picture, item.id, {this, &PictureDictionary::openItem, index});
        // A letter's tile already bears its text.
        if (item.type == DictionaryItem::Letter) continue;
        const Ref<TextField> caption = addCenteredText(content, item.id, LIST_FORMAT);
        // A caption may be half as wide again as its picture: 240 over a picture of 120 is scaled
        // by 180 / 240 = 0.75.
        caption->setScale(std::min(1.0, 1.5 * picture->width() / caption->width())); // Long words keep apart.
        caption->setPosition(picture->position() + Point{(picture->width() - caption->width()) / 2, picture->height()});
        caption->setFilters({{.kind = Filter::Glow, .color = 0xFFFFFFFF, .blurX = 6, .blurY = 6, .strength = 7}});
        // The caption is a child of the content, so the picture's touch area is extended over it.
        // This comes after the caption is placed, as it changes the picture's height.
        addTouchArea(*picture, caption->bounds(picture));
    }
    // Two rows are visible at a time, so the last row is never the top one. Ten items make 4 rows
    // and 3 positions; six make 2 rows and 1 position, which needs no bar.
    rows_ = (count + COLUMNS - 1) / COLUMNS - 1;
    art("nav")->setVisible(rows_ > 1);
}

void PictureDictionary::showOneItem(const DictionaryItem& word) {
    const Ref<Clip> loaded = getAsset("audioButton");
    const Ref<Clip> speaker = loaded ? loaded : make<Clip>();
    // The word is written on the button's plate, as large as it fits.
    if (const Ref<Clip> plate = speaker->child<Clip>("plate"))
        DisplayAlignment::alignFit(addCenteredText(speaker, word.id, ITEM_FORMAT), plate->bounds(speaker));
    addTouchArea(*speaker, speaker->localBounds().box());
    speaker->setScale(scale_);
    content->add(speaker);
    const Ref<Container> picture = content->add(pictureOf(word));
    // A tall picture is limited by the area: at scale 1, a height of 600 in an area of 390 gives
    // min(1.3, 0.65) = 0.65.
    picture->setScale(std::min(1.3 * scale_, area_.height / picture->height()));

    // The picture gets what the speaker leaves: with a speaker 160 wide in an area of 700, it is
    // centred between 200 and 700.
    const double height = area_.height - 60, split = speaker->width() + 40;
    DisplayAlignment::align(speaker, {40, 0, speaker->width(), height});
    DisplayAlignment::align(picture, {split, 0, area_.width - split, height});
    makeTappable(speaker, "audioButton", {this, &PictureDictionary::sayWord});
}

void PictureDictionary::sayWord() {
    // Taps are ignored while the word is being spoken. The path ends in a word here, because the
    // speaker button exists only on a word's page.
    if (speaking_.isOver()) speaking_ = speak(DICTIONARY_LOCATION + path_.back()->audioFile);
}

void PictureDictionary::showTrail() {
    constexpr double gap = 20, height = 44;
    trail_->removeAll();
    double x = 0;
    const auto addCrumb = [&](std::string_view text) {
        Container* crumb = trail_->add(make<Container>());
        const Ref<TextField> label = addCenteredText(crumb, text, ITEM_FORMAT);
        const Rectangle box{0, -height / 2, label->width(), height};
        DisplayAlignment::align(label, box);
        // Each name can also be tapped in the gaps beside it. The strokes between names take no
        // pointer, so they don't get in the way.
        addTouchArea(*crumb, {-gap, box.y, box.width + 2 * gap, height});
        crumb->setX(x);
        x += box.width + gap;
        return crumb;
    };
    // There is one crumb more than the path has items, for the list itself. "topic / animals /
    // cat" has depths 0, 1 and 2, and a click on "animals" calls goBack(1).
    for (size_t depth = 0; depth <= path_.size(); ++depth) {
        if (depth > 0) addCrumb("/")->setPointerEnabled(false);
        const std::string name = depth > 0 ? path_[depth - 1]->id : byLetter_ ? "A-Z" : "topic";
        makeTappable(addCrumb(name), name + "Crumb", {this, &PictureDictionary::crumbClicked, depth});
    }
    const double room = art("background")->x() + art("background")->width() - trail_->x();
    trail_->setScale(std::min(1.3 * scale_, room / x)); // A long trail stays on its band.
}

// --- Scrolling

void PictureDictionary::moveContent(int step) {
    // Steps that arrive during a move are dropped and not queued.
    if (!moving_.isOver()) return;
    if (row_ + step >= 0 && row_ + step < rows_) {
        row_ += step;
        // With the area at y = 150 and rows of 120, row 2 puts the page at 150 - 2 * 200 = -250.
        moving_ = page_.move(0.2, {.y = area_.y - row_ * (rowHeight_ + ROW_SPACING)});
    }
    // Also runs when there was no row to go to, which returns a dragged knob to its row.
    showRowOnKnob();
}

// A sweep over the pictures moves them on by a row. They take no clicks until the finger lifts, so none opens then.
Story PictureDictionary::swipe() {
    constexpr double shortest = 40;
    const Ref<Stage> stage = screen->stage();
    const Point from = screen->pointer();
    if (rows_ < 2 || !area_.contains(from)) co_return;
    while (stage->pressed()) {
        await(Done::nextFrame());
        const double way = from.y - screen->pointer().y;
        // Disabled children also mark that this swipe has made its step. The loop then only waits
        // for the release, so a long sweep still moves one row.
        if (!screen->pointerChildren() || std::abs(way) < shortest) continue;
        screen->setPointerChildren(false);
        moveContent(way > 0 ? 1 : -1);
    }
    screen->setPointerChildren(true);
}

void PictureDictionary::showRowOnKnob() {
    // Three positions lie at 0, 0.5 and 1. The check prevents a division by zero when there is
    // only one.
    if (rows_ > 1) knob_->get<Ratio>()->setDecimal(row_ / (rows_ - 1.0));
}

void PictureDictionary::scrollBarDrag() {
    // With 4 positions and row 1 on top, the page moves down from ratio 0.5 and up at 0. On the
    // last row, ratio 1 asks for row 4, which moveContent() refuses.
    const double row = knob_->get<Ratio>()->decimal() * rows_;
    if (row >= row_ + 1) moveContent(1);
    else if (row <= row_ - 1) moveContent(-1);
}

void PictureDictionary::scrollAreaClicked(Entity& track) {
    const Point clicked = track.get<Interaction>()->event(InputKind::Click).position;
    // The click is converted to the bar's coordinates, in which the knob's y is given. It moves
    // one row, however far from the knob it was.
    moveContent(art("nav.scrollBar")->fromStage(clicked).y > knob_.y() ? 1 : -1);
}

} // namespace game

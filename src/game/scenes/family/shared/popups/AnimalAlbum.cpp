/*
 * Reads the album's pages from XML and shows one at a time in four fixed slots, hiding the cards
 * not yet gained. build must have the pages, buttons and slots ready before it calls showPage,
 * through which every page change goes. page_ tells sayName which page a tapped slot belongs to.
 */
#include "game/scenes/family/shared/popups/AnimalAlbum.h"

#include "game/util/ToolTipCreator.h"

namespace game::family {

AnimalAlbum::AnimalAlbum(std::string newCard)
    : Popup({.art = "scenes/family/shared/popups/animal_album", .darken = 0.75, .layout = FIT, .closeButton = true}),
      newCard_(std::move(newCard)) {
    files = {"animal_album.xml"};
}

void AnimalAlbum::build() {
    readPages();
    back_ = button("btnL", &AnimalAlbum::turnPage, -1);
    forward_ = button("btnR", &AnimalAlbum::turnPage, +1);
    slots_ = clips("card", 1, CARDS_PER_PAGE);
    for (int slot = 0; slot < CARDS_PER_PAGE; ++slot) {
        if (!slots_[slot]) continue;
        slots_[slot].onClick(this, &AnimalAlbum::cardTapped, slot);
        ToolTipCreator::addUIRollover(slots_[slot]);
    }
    showPage(0);

    // A card named in the popup's data takes precedence over the one given to the constructor.
    if (data && data->has("currentCard")) newCard_ = (*data)["currentCard"].text();
    for (int page = 0; page < std::ssize(pages_); ++page)
        for (int slot = 0; slot < CARDS_PER_PAGE; ++slot)
            if (!newCard_.empty() && pages_[page][slot].itemId == newCard_) {
                showNewCard(page, slot);
                return;
            }
}

void AnimalAlbum::readPages() {
    for (const Xml& page : getData("animal_album.xml").children()) {
        std::vector<AlbumCard>& cards = pages_.emplace_back();
        for (const Xml& card : page.children())
            cards.push_back({card.attribute("img"), card.attribute("item"), card.attribute("audio")});
        // showPage reads all four slots, so a page with three cards gets an empty fourth, which
        // stays hidden.
        cards.resize(CARDS_PER_PAGE);
    }
    // One blank page keeps showPage(0) in range and gives turnPage a last page of 0 rather than
    // -1.
    if (pages_.empty()) pages_.emplace_back(CARDS_PER_PAGE);
}

void AnimalAlbum::showPage(int page) {
    page_ = page;
    for (int slot = 0; slot < CARDS_PER_PAGE; ++slot) {
        const AlbumCard& card = pages_[page][slot];
        const bool gained = !card.itemId.empty() && stored(card.itemId);
        if (gained) slots_[slot].stop(card.imageId);
        slots_[slot].show(gained);
    }
    clip("pageNumber").stop(page);
    back_.show(page > 0);
    forward_.show(page + 1 < std::ssize(pages_));
}

void AnimalAlbum::turnPage(int step) { showPage(std::clamp<int>(page_ + step, 0, std::ssize(pages_) - 1)); }

Done AnimalAlbum::sayName(int slot) { return speak(pages_[page_][slot].audioURL + ".mp3"); }

void AnimalAlbum::cardTapped(int slot) {
    // Taps are ignored while a name is being spoken. speaking_ starts out finished, so the first
    // tap gets through.
    if (speaking_.isOver()) speaking_ = sayName(slot);
}

Story AnimalAlbum::showNewCard(int page, int slot) {
    const auto locked = blockInput();
    // The slot is shown only if the card's event is already stored, so that must happen before the
    // album opens for it.
    showPage(page);
    slots_[slot].setAlpha(0);
    // The fade is not awaited and runs while the name is spoken.
    slots_[slot].move(3, {.alpha = 1});
    await(sayName(slot));
    await(wait(2));
    close();
}

} // namespace game::family

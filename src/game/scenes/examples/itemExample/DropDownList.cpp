/*
 * Draws a drop-down list as a column of text fields and turns clicks into a choice. A click is
 * handled in one place: clicked computes the row from its height and changes the state, and redraw
 * then rebuilds the rows from that state. The chosen signal carries the index in the whole list,
 * not the row on the page.
 */
#include "game/scenes/examples/itemExample/DropDownList.h"

#include "engine/components/Interaction.h"
#include "game/util/EntityUtils.h"
#include "game/util/InteractionCreator.h"
#include "platform/display/TextField.h"

namespace game::examples {

namespace {

constexpr Color headColor = 0xBFE6EE, entryColor = 0xFFFFFF;

Ref<TextField> listText(std::string_view text, double width, double height) {
    const auto field = make<TextField>();
    field->setFormat({.size = 14, .color = 0x4B2E39});
    field->setSelectable(false);
    field->setWidth(width);
    field->setHeight(height);
    field->setText(text);
    return field;
}

} // namespace

DropDownList::DropDownList(Container& parent, Point position, const std::string& caption,
                           std::vector<std::string> entries)
    : entries_(std::move(entries)) {
    parent.add(listText(caption, width, 22))->setPosition({position.x, position.y - 18});
    parent.add(rows_)->setPosition(position);
    rows_->setName(caption);
    // The text fields do not take the pointer, so a click reaches rows_, whose entity has the
    // handler.
    rows_->setPointerChildren(false);
    redraw();
}

void DropDownList::added() {
    InteractionCreator::addToEntity(EntityUtils::createDisplayEntity(this, rows_))
        ->click.add(this, &DropDownList::clicked);
}

// The last page may be short. The subtraction cannot wrap, since clicked moves firstShown_ only to
// values below the number of entries.
size_t DropDownList::shownEntries() const { return std::min(visibleRows, entries_.size() - firstShown_); }

// The first row is the head. The entries of one page follow, and then the row that turns the page.
void DropDownList::clicked(Entity& entity) {
    const Point point = rows_->fromStage(entity.get<Interaction>()->event(InputKind::Click).position);
    // A negative height would not fit the unsigned type, so a point above the list counts as the
    // head.
    const auto row = static_cast<size_t>(std::max(0., point.y / rowHeight));
    if (row == 0) {
        isOpen_ = !isOpen_;
        // Adding the rows to their parent again moves them in front of its other children, which
        // could cover the open list.
        rows_->parent()->add(rows_);
    } else if (row > shownEntries()) {
        // After the last page comes the first. With 12 entries and pages of 5, firstShown_ would
        // go 0, 5, 10 and back to 0, as 15 is not below 12.
        firstShown_ = firstShown_ + visibleRows < entries_.size() ? firstShown_ + visibleRows : 0;
    } else {
        isOpen_ = false;
        // Row 1 is the first entry of the page: if firstShown_ is 5, row 3 selects entry 7.
        selected_ = firstShown_ + row - 1;
        chosen.dispatch(selected_);
    }
    redraw();
}

void DropDownList::redraw() {
    rows_->removeAll();
    // An empty list has no entry to index, so its head stays blank.
    addRow(entries_.empty() ? "" : entries_[selected_], headColor);
    if (!isOpen_) return;
    for (size_t i = 0; i < shownEntries(); ++i) addRow(entries_[firstShown_ + i], entryColor);
    if (entries_.size() > visibleRows) addRow("more...", headColor);
}

void DropDownList::addRow(std::string_view text, Color background) {
    const Ref<TextField> row = listText(text, width, rowHeight);
    row->setBackground(true, background);
    row->setBorder(true, 0x4B2E39);
    // The place follows from the rows already present, so it is set before the new row is added
    // and counted.
    row->setY(rows_->numChildren() * rowHeight);
    rows_->add(row);
}

} // namespace game::examples

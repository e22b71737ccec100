/*
 * Runs a typewriter frame by frame: update() handles the caret, a pending clear, the deletions and
 * then the queue. Characters move from `queue` into `lines_`, from which showLines() rebuilds the
 * field and places the caret. Line breaks are found by trial: if the field wraps a character, it
 * is taken back and tried on a new line.
 */
#include "game/components/ui/TextDisplay.h"

#include "engine/util/StringUtil.h"

#include <fmt/ranges.h>

namespace game {

namespace {

// Counts UTF-8 characters by skipping continuation bytes, which have the form 10xxxxxx. A two-byte
// letter counts once.
int countCharacters(std::string_view utf8) {
    return static_cast<int>(std::ranges::count_if(utf8, [](char byte) { return (byte & 0xC0) != 0x80; }));
}

} // namespace

void TextDisplay::update(Container* art) {
    if (hasCaret) updateCaret(art);
    if (std::exchange(clear_, false)) {
        lines_ = {""};
        // Text queued between clear() and this update is dropped too.
        queue.clear();
        deletes_ = 0;
        isFull_ = false;
        showLines();
    }
    for (; deletes_ > 0; --deletes_) deleteCharacter();

    // With a delay of 3 the counter runs 2, 1, 0, so every third frame writes a character. It
    // stands still while the queue is empty.
    if (delay <= 0) {
        while (!queue.empty()) writeStep();
    } else if (!queue.empty() && --duration_ <= 0) {
        writeStep();
        duration_ = delay;
    }
}

// --- Editing

void TextDisplay::deleteCharacter() {
    // Unwritten characters are deleted first, from the end of the queue; only then does the
    // visible text shrink.
    if (!queue.empty()) {
        queue = StringUtil::removeLast(queue);
        return;
    }
    lines_.back() = StringUtil::removeLast(lines_.back());
    if (lines_.back().empty() && lines_.size() > 1) lines_.pop_back();
    isFull_ = false;
    showLines();
}

void TextDisplay::writeStep() {
    std::string rest = StringUtil::removeFirst(queue);
    const std::string character = queue.substr(0, queue.size() - rest.size());
    queue = std::move(rest);
    if (character == "\n") {
        // A line break that finds no room discards everything still queued.
        if (!addLine()) queue.clear();
        return;
    }
    const int room = lineCharMax + (lines_.size() == 1 ? 2 : 0);
    if (lineCharMax > 0 && countCharacters(lines_.back()) >= room) isFull_ = !addLine();
    while (!isFull_ && !tryAppend(character)) isFull_ = !addLine();
    if (caret_ && !isFull_) caret_->setVisible(true);
}

// Fails if the field wraps the character. An empty line takes it anyway, or a narrow field would get lines for ever.
bool TextDisplay::tryAppend(const std::string& character) {
    std::string& line = lines_.back();
    const size_t length = line.size();
    line += character;
    showLines();
    // More lines in the field than in `lines_` means that the field has wrapped the character.
    if (length == 0 || tf->numLines() <= std::ssize(lines_)) return true;
    line.resize(length);
    showLines();
    return false;
}

bool TextDisplay::addLine() {
    if (lineMax > 0 && std::ssize(lines_) >= lineMax) {
        if (!lineScroll) return false;
        lines_.erase(lines_.begin());
    }
    // With a lineMax of 1 the erase leaves `lines_` empty, so this must precede showLines(), whose
    // moveCaret() reads the last line.
    lines_.emplace_back();
    showLines();
    return true;
}

void TextDisplay::showLines() {
    tf->setText(fmt::to_string(fmt::join(lines_, "\n")));
    tf->setCaret(tf->length());
    moveCaret();
}

// --- The caret

void TextDisplay::updateCaret(Container* art) {
    if (!caret_) {
        const std::string text = tf->text();
        // The bar gives boxOf() a character to measure even when the field is empty.
        tf->appendText("|");
        const Rectangle first = tf->boxOf(0);
        tf->setText(text);
        caret_ = make<Container>();
        caret_->drawing().beginFill(tf->format().color).rectangle(0, 0, first.width / 2, first.height).endFill();
        if (art) art->add(caret_);
        moveCaret();
    }
    if (!isCaretBlink || --caretCounter_ >= 0) return;
    caret_->setVisible(!caret_->visible());
    caretCounter_ = caretDelay;
}

// On an empty line the caret stands where the next character will be.
void TextDisplay::moveCaret() {
    if (!caret_) return;
    const bool emptyLine = lines_.back().empty();
    const std::string text = tf->text();
    if (emptyLine) tf->appendText("|");
    const Rectangle last = tf->boxOf(tf->length() - 1);
    if (emptyLine) tf->setText(text);
    caret_->setPosition(
        {std::ceil(tf->x() + (emptyLine ? last.left() : last.right())), std::ceil(tf->y() + last.top())});
}

} // namespace game

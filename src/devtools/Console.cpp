/*
 * Shows a line for input, a field for output and one for errors, and runs what is typed.
 * processCommands() empties the input field, processCommand() decodes and splits the line, and the
 * command table does the work; known commands then go into the history and out through
 * triggerCommand. The fields exist only between show() and hide(), so write(), log() and
 * fitOutput() do nothing while the console is hidden, whereas logError() opens it. The history and
 * the lock are kept by the long-term memory manager and outlive the fields.
 */
#include "devtools/Console.h"

#include "app/AppConfig.h"
#include "engine/ShellApi.h"
#include "engine/util/PerformanceUtils.h"
#include "engine/util/PlatformUtils.h"
#include "engine/util/StringUtil.h"
#include "game/managers/LongTermMemoryManager.h"
#include "platform/data/classes.h"
#include "platform/data/form.h"

#include <fmt/core.h>

namespace devtools {

namespace {
// MIN_HEIGHT is also the distance between the fields: on the desktop they begin at 1, 26 and 51.
constexpr double MIN_HEIGHT = 25, TEXT_PADDING = 10, highestErrors = 200;
constexpr Color green = 0x00FF00;

std::string signedBy(const Object* source, const std::string& text) {
    return source ? shortName(source->exactClass()) + " :: " + text : text;
}

// The first line gets no break before it, or the field would begin with an empty line.
void append(TextField& field, const std::string& line) { field.appendText(field.text().empty() ? line : '\n' + line); }

// At single blanks: two in a row have an empty word between them.
CommandTable::Words wordsOf(const std::string& line) {
    CommandTable::Words words;
    for (const std::string_view word : StringUtil::split(line, ' '))
        words.push_back(StringUtil::removeWhiteSpace(word));
    return words;
}
} // namespace

Console::Console(Container* container, ShellApi* shellApi)
    : container_(container), shellApi_(shellApi), commands_(make<CommandTable>(shellApi)) {
    container->setPointerEnabled(false);
}

Ref<LongTermMemoryManager> Console::memory() const { return shellApi_->longTermMemoryManager(); }

// --- its fields

void Console::show() {
    if (active()) return;
    const bool desktop = PlatformUtils::isDesktop();
    const double top = desktop ? 1 : 50;
    if (!desktop) addHistoryButtons(shellApi_->viewportHeight * 0.075);

    input_ = addField({.size = 16, .color = green}, 0x000000, 0.75, top);
    input_->setBorder(true);
    input_->setEditable(true);
    output_ = addField({.size = 12, .color = 0xFFFFFF}, 0x000050, 0.6, top + MIN_HEIGHT);
    output_->setPointerEnabled(false);
    errors_ = addField({.size = 12, .color = 0xFF0000}, 0x000000, 0.75, top + 2 * MIN_HEIGHT);
    errors_->setAutoSize(AutoSize::Left);
    errors_->setVisible(false);

    // Indexed by the number of the stage's quality, so the order must match that enumeration.
    constexpr std::string_view qualities[] = {"low", "medium", "high", "best"};
    log(versionString);
    log(fmt::format("Platform : {}  Quality Level : {} Stage Quality : {} Language: {}", AppConfig::platformType(),
                    PerformanceUtils::qualityLevel, qualities[size_t(container_->stage()->quality)],
                    shellApi_->preferredLanguage()),
        nullptr, false);
    container_->stage()->setFocus(input_);
}

TextField* Console::addField(const TextFormat& format, Color background, double alpha, double y) {
    TextField* field = container_->add(make<TextField>());
    field->setFormat(format);
    field->setBackground(true, background, alpha);
    field->setPosition({1, y});
    field->setWidth(shellApi_->viewportWidth / 2);
    field->setHeight(MIN_HEIGHT);
    return field;
}

// For devices without arrow keys.
void Console::addHistoryButtons(double size) {
    const auto add = [&](const char* label, double x, int step) {
        Container* button = historyButtons_.emplace_back(container_->add(make<Container>()));
        button->setPosition({x, 1});
        button->setAlpha(0.6);
        button->drawing().beginFill(0x525252).rectangle(0, 0, size, size - 2).endFill();
        TextField* text = button->add(make<TextField>());
        text->setFormat({.size = 40, .color = green});
        text->setAutoSize(AutoSize::Left);
        text->setText(label);
        text->setX(shellApi_->viewportWidth * 0.0125);
        text->setPointerEnabled(false);
        // The step is bound to the listener, which lets both buttons share one method.
        button->input(InputKind::Down).add(this, &Console::shiftCommandHistoryIndex, step);
    };
    add("<", 1, 1);
    add(">", size + 40, -1);
}

void Console::hide() {
    if (!active()) return;
    // The exchange empties the member first, and the loop runs over the old list.
    for (const Ref<Container>& button : std::exchange(historyButtons_, {})) button->removeFromParent();
    for (Ref<TextField>* field : {&input_, &output_, &errors_}) std::exchange(*field, nullptr)->removeFromParent();
}

void Console::toggle() {
    if (active()) hide();
    else show();
}

// --- its texts

void Console::write(const std::string& text) {
    if (active()) output_->setText(text);
}

void Console::log(const std::string& text, const Object* source, bool replace) {
    if (!active()) return;
    if (replace) write("");
    append(*output_, signedBy(source, text));
    fitOutput();
}

void Console::fitOutput() {
    if (!active()) return;
    const double widest = shellApi_->viewportWidth - TEXT_PADDING, highest = shellApi_->viewportHeight - TEXT_PADDING;
    output_->setWidth(widest); // a field that wraps shows how wide its text may get
    const double width = output_->textWidth() + TEXT_PADDING;
    if (width > widest) output_->setWordWrap(true);
    // In a view 800 wide the limits are 400 and 790: a text 300 wide needs 310 and gets 400, one
    // 900 wide wraps and gets 790. std::clamp needs its limits in order, so the view must be at
    // least 20 wide and 35 high.
    output_->setWidth(std::clamp(width, shellApi_->viewportWidth / 2, widest));
    output_->setHeight(std::clamp(output_->textHeight() + TEXT_PADDING, MIN_HEIGHT, highest));
}

void Console::logError(const std::string& text, const Object* source) {
    const std::string mark = "ERROR :: ";
    // Creates the fields if need be; the lines below rely on them.
    show();
    if (errors_->textHeight() > highestErrors) {
        const std::string& shown = errors_->text();
        // Drops the oldest entry. The search begins at 1 to pass over the mark at the very start,
        // so it finds the second entry. If there is none, the minimum turns "not found" into the
        // text's length and the field is emptied; substr() would throw otherwise.
        errors_->setText(shown.substr(std::min(shown.find(mark, 1), shown.size())));
    }
    append(*errors_, mark + signedBy(source, text));
    errors_->setVisible(true);
}

// --- commands

void Console::processCommands() {
    const std::string line = input_->text();
    // Emptied before the command runs, since that may hide the console and take the field away.
    input_->setText("");
    processCommand(line);
}

Answer Console::processCommand(const std::string& line) {
    if (StringUtil::removeWhiteSpace(line).empty()) return {.known = false};
    // Minus one means that no entry is chosen, so the next step of 1 shows entry 0.
    historyIndex_ = -1;
    // Decoded before it is split, so "%20" separates words just as a blank does.
    const std::optional<std::string> command = percentDecoded(line);
    if (!command) return {.known = false};

    const CommandTable::Words words = wordsOf(*command);
    // The check for an empty word keeps an empty unlock word from matching a line that begins with
    // a blank.
    const bool unlocks = !words[0].empty() && words[0] == AppConfig::unlockWord;
    if (unlocks) unlockConsole();
    // The unlocking line ends here too: it is neither run nor stored in the history.
    if (unlocks || !unlocked()) {
        const Answer answer{unlocks ? "Dev console unlocked!" : "Dev console locked.", true, !unlocks};
        write(answer.text);
        return answer;
    }

    const Answer answer = commands_->run(words);
    if (!answer.text.empty()) write(answer.text);
    fitOutput();
    if (answer.known) {
        memory()->addDevCommand(*command);
        triggerCommand.dispatch(words);
    }
    return answer;
}

void Console::unlockConsole() { memory()->setDevConsoleUnlocked(true); }
bool Console::unlocked() const { return memory()->devConsoleUnlocked(); }

void Console::shiftCommandHistoryIndex(int step) {
    const Value::List& history = memory()->devCommandHistory();
    if (!active() || history.empty()) return;
    // With three entries, steps of 1 lead from -1 to 0, 1 and 2 and then stay at 2; steps of -1
    // stop at 0.
    historyIndex_ = std::clamp(historyIndex_ + step, 0, static_cast<int>(history.size()) - 1);
    input_->setText(history[static_cast<size_t>(historyIndex_)].text());
    input_->setCaret(input_->length());
    container_->stage()->setFocus(input_); // a press on the buttons has taken it
}

} // namespace devtools

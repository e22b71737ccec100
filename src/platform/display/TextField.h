#pragma once
#include "platform/clip/ClipDefinition.h"
#include "platform/display/DisplayObject.h"
#include "platform/paint/Art.h"
#include "platform/text/TextLayout.h"

namespace platform {

// How a field shrinks or grows to fit its text: the named edge, or the centre, stays fixed.
enum class AutoSize : uint8_t { None, Left, Center, Right };

// Hints for an on-screen keyboard.
struct KeyboardHints {
    enum Return : uint8_t { Plain, Next, Done };
    Return returnKey = Plain;
    bool corrects = true, capitalizes = true;
};

// A box of styled, optionally editable text. Its metrics are up to date as soon as a setter returns.
class TextField : public DisplayObject {
public:
    TextField();
    explicit TextField(const TextDefinition&);

    const std::string& text() const { return text_; } // Returns the text without markup.
    void setText(std::string_view);
    void setHtmlText(std::string_view); // Accepts the markup of `readMarkup`.
    void appendText(std::string_view);
    void replaceText(int from, int to, std::string_view);
    int length() const { return styled_.length(); }

    const TextFormat& format() const { return format_; } // The default format for new text.
    TextFormat formatAt(int letter) const;
    void setFormat(const TextFormat&); // Sets the format of all text and the default format.
    void setFormat(const TextFormat&, int from, int to);
    // Edits the format of every run and the default format, leaving other properties as they are:
    //     field->changeFormat([&](TextFormat& f) { f.color = 0xFFCC00; });
    template <class F> void changeFormat(F&& change) {
        change(format_);
        styled_.changeFormats(change);
        invalidateLayout();
    }

    double textWidth() const { return layout().width(); }
    double textHeight() const { return layout().height(); }
    int numLines() const { return static_cast<int>(layout().lines().size()); }
    int lineOf(int letter) const { return layout().lineOf(letter); }
    Rectangle boxOf(int letter) const; // Returns a character's box in local space.
    int letterAt(Point local) const;   // Returns the caret index that is nearest to the point.

    void setWidth(double) override; // Resizes the box instead of scaling.
    void setHeight(double) override;

    bool multiline() const { return multiline_; } // Affects typing only; line breaks always count.
    void setMultiline(bool on) { multiline_ = on; }
    bool wordWrap() const { return wordWrap_; }
    void setWordWrap(bool);
    AutoSize autoSize() const { return autoSize_; }
    void setAutoSize(AutoSize);
    bool border() const { return border_; }
    void setBorder(bool, Color = 0);
    void setBackground(bool, Color = 0xFFFFFF, double alpha = 1);
    bool selectable() const { return selectable_; }
    void setSelectable(bool on) { selectable_ = on; }

    // --- Single-line editing
    bool editable() const { return editable_; }
    void setEditable(bool);
    void setPassword(bool); // Displays a dot for each character.
    void setMaxLength(int); // Limits typed text; 0 means no limit.
    const KeyboardHints& keyboard() const { return keyboard_; }
    void setKeyboard(KeyboardHints hints) { keyboard_ = hints; }

    int caret() const { return caret_; }
    void setCaret(int letter, bool selects = false); // With `selects`, extends the selection.
    std::string selection() const;
    // Inserts typed text, replacing the selection.
    void typed(std::string_view);
    // Handles an editing key and returns whether it was one.
    bool editKey(uint32_t key, bool shift = false, bool control = false);
    // The stage calls this to show or hide the caret.
    void setFocused(bool);

    void draw(DrawList&, const Matrix&, const ColorTransform&) const override;

protected:
    Bounds measure(bool strokes) const override;
    bool containsLocal(Point) const override;

private:
    void setStyledText(StyledText);
    void invalidateLayout(); // Call after a change of text, format or box.
    void redraw();           // Call after a change that does not affect layout.
    void fit();
    void scrollToCaret();
    const TextLayout& layout() const;
    SharedArt art() const;
    Point textOrigin() const;
    void onPointerDown(const InputEvent&);
    void blink();

    std::string text_;
    StyledText styled_;
    TextFormat format_;
    double boxWidth_ = 100, boxHeight_ = 100;
    mutable TextLayout layout_;
    mutable SharedArt art_;
    mutable bool laidOut_ = false;

    AutoSize autoSize_ = AutoSize::None;
    bool multiline_ = false, wordWrap_ = false, selectable_ = true, border_ = false;
    Color borderColor_ = 0, background_ = 0; // A background with alpha 0 is not drawn.

    bool editable_ = false, password_ = false, focused_ = false, caretVisible_ = false;
    KeyboardHints keyboard_;
    int maxLength_ = 0, caret_ = 0, anchor_ = 0; // The selection spans caret and anchor.
    double scroll_ = 0;
    Ref<class Timer> blinking_;
};

} // namespace platform

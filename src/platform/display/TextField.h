#pragma once
#include "platform/clip/ClipDefinition.h"
#include "platform/display/DisplayObject.h"
#include "platform/paint/Art.h"
#include "platform/text/TextLayout.h"

namespace platform {

enum class AutoSize : uint8_t { None, Left, Center, Right }; // the named edge, or the middle, stays put

// What a touch keyboard is told.
struct KeyboardHints {
    enum Return : uint8_t { Plain, Next, Done };
    Return returnKey = Plain;
    bool corrects = true, capitalizes = true;
};

// A box with text. All sizes are right in the same call that changes text, format or box.
class TextField : public DisplayObject {
public:
    TextField();
    explicit TextField(const TextDefinition&);

    const std::string& text() const { return text_; } // without markup
    void setText(std::string_view);
    void setHtmlText(std::string_view); // see markup.h
    void appendText(std::string_view);
    void replaceText(int from, int to, std::string_view);
    int length() const { return styled_.length(); }

    const TextFormat& format() const { return format_; } // of text set later
    TextFormat formatAt(int letter) const;
    void setFormat(const TextFormat&); // of the whole text and what is set later
    void setFormat(const TextFormat&, int from, int to);
    // Changes some settings of each part of the text, and of what is set later; the others stay as they are:
    //     field->changeFormat([&](TextFormat& f) { f.color = 0xFFCC00; });
    template <class F> void changeFormat(F&& change) {
        change(format_);
        styled_.changeFormats(change);
        renew();
    }

    double textWidth() const { return layout().width(); }
    double textHeight() const { return layout().height(); }
    int numLines() const { return static_cast<int>(layout().lines().size()); }
    int lineOf(int letter) const { return layout().lineOf(letter); }
    Rectangle boxOf(int letter) const; // in its own space
    int letterAt(Point own) const;     // before which the point would put the caret

    void setWidth(double) override; // of the box
    void setHeight(double) override;

    bool multiline() const { return multiline_; } // breaks always count; this is for what is typed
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

    // --- typing, in one line
    bool editable() const { return editable_; }
    void setEditable(bool);
    void setPassword(bool); // shows dots
    void setMaxLength(int); // of what is typed; 0: any
    const KeyboardHints& keyboard() const { return keyboard_; }
    void setKeyboard(KeyboardHints hints) { keyboard_ = hints; }

    int caret() const { return caret_; }
    void setCaret(int letter, bool selects = false); // selects from where the selection began
    std::string selection() const;
    void typed(std::string_view);                                         // takes the place of the selection
    bool editKey(uint32_t key, bool shift = false, bool control = false); // whether it was one of the editing keys
    void setFocused(bool);                                                // the stage tells it: shows the caret

    void draw(DrawList&, const Matrix&, const ColorTransform&) const override;

protected:
    Bounds measure(bool lines) const override;
    bool containsOwn(Point) const override;

private:
    void become(StyledText);
    void renew();  // after any change of text, format or box
    void redraw(); // after a change of look alone
    void fit();
    void follow(); // the caret, with the visible part of the line
    const TextLayout& layout() const;
    SharedArt art() const;
    Point corner() const; // of the text
    void pressed(const InputEvent&);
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
    Color borderColor_ = 0, background_ = 0; // the background with alpha: none at 0

    bool editable_ = false, password_ = false, focused_ = false, caretLit_ = false;
    KeyboardHints keyboard_;
    int maxLength_ = 0, caret_ = 0, anchor_ = 0; // the selection lies between the last two
    double scroll_ = 0;
    Ref<class Timer> blinking_;
};

} // namespace platform

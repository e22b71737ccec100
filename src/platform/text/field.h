#pragma once
#include "platform/clip/definition.h"
#include "platform/display/object.h"
#include "platform/paint/art.h"
#include "platform/text/format.h"

namespace platform {

enum class AutoSize : uint8_t { None, Left, Center, Right }; // the named edge, or the middle, stays put

// A box with text. Widths and heights are right in the same call that changes text, format or style.
class TextField : public DisplayObject {
public:
    TextField();
    explicit TextField(const TextDefinition&);

    const std::string& text() const; // without markup
    void setText(std::string_view);
    void setHtmlText(std::string_view); // b i u br, p align, font face size color, character entities
    void appendText(std::string_view);
    void replaceText(int from, int to, std::string_view);

    const TextFormat& format() const; // for text set later, and of what a change of format has not touched
    void setFormat(const TextFormat&);         // for the whole text and what is set later
    void setFormat(const TextFormat&, int from, int to);
    TextFormat formatAt(int character) const;

    double textWidth() const;
    double textHeight() const;
    int numLines() const;
    int lineOf(int character) const;
    Rectangle boxOf(int character) const;

    double width() const override; // of the box
    double height() const override;
    void setWidth(double) override;
    void setHeight(double) override;

    bool multiline() const;
    void setMultiline(bool);
    bool wordWrap() const;
    void setWordWrap(bool);
    AutoSize autoSize() const;
    void setAutoSize(AutoSize);
    void setBorder(bool, Color = 0);
    void setBackground(bool, Color = 0xFFFFFF);
    bool selectable() const;
    void setSelectable(bool);

    // Typing, one line.
    bool editable() const;
    void setEditable(bool);
    void setPassword(bool);
    void setMaxLength(int);
    int caret() const;
    void setCaret(int);
    void typed(std::string_view text); // at the caret
    bool editKey(uint32_t key);        // whether it was one of the editing keys

    void draw(DrawList&, const Matrix&, const ColorTransform&) const override;

protected:
    Bounds measure(bool lines) const override;
    bool containsOwn(Point) const override;

private:
    struct Layout;
    std::unique_ptr<Layout> layout_;
};

} // namespace platform

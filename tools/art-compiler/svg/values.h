#pragma once
#include "art-compiler/names.h"
#include "platform/base/geometry.h"
#include "platform/data/ascii.h"
#include "platform/paint/color.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace art {

// A tokeniser for attribute values. White space and commas are separators.
class Scanner {
public:
    explicit Scanner(std::string_view text) : rest_(text) {}

    bool done() { return skip(), rest_.empty(); }
    bool atNumber();
    double number();         // Accepts the units px, pt, mm, cm and in.
    bool flag();             // Reads a single 0 or 1, as in arc commands.
    std::string_view word(); // Reads letters, digits and "-". The result may be empty.
    bool take(char);         // Consumes the character if it comes next.
    void expect(char);
    std::string_view upTo(char end); // Returns the text before `end` and consumes both.
    char letter();                   // Consumes one character.
    std::string_view rest() { return skip(), rest_; }

private:
    void skip();
    std::string_view rest_;
};

// Splits a text into trimmed, non-empty parts.
std::vector<std::string_view> parts(std::string_view text, char separator);

double readNumber(std::string_view);
double readFraction(std::string_view);            // Parses "0.5" or "50%".
std::optional<Color> readColor(std::string_view); // Parses a colour with alpha; empty for "none".
Matrix readTransform(std::string_view);
Rectangle readBox(std::string_view);
// Returns the transform that centres and fits `box` in `into`, or stretches it if `preserved` is "none".
Matrix fitted(const Rectangle& box, const Rectangle& into, std::string_view preserved);
std::string_view linkIn(std::string_view url); // Extracts the link from "url(…)".

} // namespace art

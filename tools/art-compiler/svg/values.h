#pragma once
#include "platform/base/geometry.h"
#include "platform/data/ascii.h"
#include "platform/paint/color.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace platform::svg {

// Takes a text apart into words and numbers; blanks and commas only part them.
class Scanner {
public:
    explicit Scanner(std::string_view text) : rest_(text) {}

    bool done() { return skip(), rest_.empty(); }
    bool atNumber();
    double number();         // with a unit: px, pt, mm, cm, in
    bool flag();             // a single 0 or 1, as in arcs
    std::string_view word(); // letters, digits and "-"; may be empty
    bool take(char);         // whether it came next
    void expect(char);
    std::string_view upTo(char end); // and past it
    char letter();                   // the next character
    std::string_view rest() { return skip(), rest_; }

private:
    void skip();
    std::string_view rest_;
};

std::vector<std::string_view> parts(std::string_view text, char separator); // trimmed, empty ones left out

double readNumber(std::string_view);
double readShare(std::string_view);               // "0.5" or "50%"
std::optional<Color> readColor(std::string_view); // with alpha; none for "none"
Matrix readTransform(std::string_view);
Rectangle readBox(std::string_view);
// What brings a box into another one: as large as fits, in the middle, or stretched when `preserved` is "none".
Matrix fitted(const Rectangle& box, const Rectangle& into, std::string_view preserved);
std::string_view linkIn(std::string_view url); // what stands in "url(…)"

} // namespace platform::svg

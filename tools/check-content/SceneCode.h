#pragma once
#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace check {

// A call in a scene's code whose first argument is a written name: `rita.say("thanks")`.
struct NamedCall {
    std::string word;    // "say"
    std::string name;    // "thanks"; the value, where the code gives a constant
    std::string second;  // The second argument, if it is a written name too.
    bool member = false; // The call is made on an object, as with the dot above.
    std::string speaker; // "rita", if that is a character whom the same file has looked up by this id.
    int line = 0;
};

// The constants of an island and of one file: constexpr char FOUND_ZAK[] = "found_zak";
using Constants = std::map<std::string, std::string>;
void readConstants(const std::string& code, Constants& constants);

// Reads all calls from the code but those through pointers, which are none of the scenes' words. Arguments that are put
// together, such as "kid" + number, don't count.
std::vector<NamedCall> namedCalls(const std::string& code, const Constants& constants);

// Returns what the code gives as an option, with the lines: {.item = "pipe", .stores = "returned_pipe"}
std::vector<std::pair<std::string, int>> optionValues(const std::string& code, const std::string& option,
                                                      const Constants& constants);

} // namespace check

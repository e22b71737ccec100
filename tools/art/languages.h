#pragma once
// The game reads one language.xml per folder of data/languages. Its sources are any number of XML files in that folder,
// typically one per scene or screen. Every language starts as a copy of "en" and lists only what differs.

#include <filesystem>
#include <map>
#include <string>
#include <vector>

// Returns whether a path, relative to the content folder, is merged instead of copied.
bool isTextSource(const std::filesystem::path& source);

// Returns the contents of the language files by their relative paths, and appends "file:line: reason" to `faults`.
std::map<std::filesystem::path, std::string> mergeLanguages(const std::filesystem::path& sources,
                                                            std::vector<std::string>& faults);

#pragma once
#include <filesystem>
#include <vector>

// Builds a content folder incrementally. Errors are printed, and the other files are still built.
bool makeContent(const std::filesystem::path& from, const std::filesystem::path& to);

// Compiles one clip and returns the files that it depends on. Throws an error that names file and line.
std::vector<std::filesystem::path> makeClip(const std::filesystem::path& source, const std::filesystem::path& clip);

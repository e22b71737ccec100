#pragma once
#include <filesystem>
#include <vector>

// All files of a folder, its sub-folders kept. Faults are printed; what has none is made all the same.
bool makeContent(const std::filesystem::path& from, const std::filesystem::path& to);

// Gives the other files that the clip is made of. Raises an error that names file and line.
std::vector<std::filesystem::path> makeClip(const std::filesystem::path& source, const std::filesystem::path& clip);

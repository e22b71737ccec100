/*
 * Reads the built content into memory and gathers the faults found in it. The constructor lists
 * the files first, since the reading of data and clips walks that list and a fault looks up its
 * path in it. XML files and clips that cannot be read become faults at once and are answered with
 * null from then on, so callers must test for it. Faults lie in one ordered set until they are
 * printed.
 */
#include "contentFiles.h"

#include "platform/base/workers.h"
#include "platform/clip/reader.h"

#include <algorithm>
#include <fmt/core.h>
#include <fstream>
#include <iterator>
#include <vector>

namespace check {

namespace fs = std::filesystem;
using namespace platform;

namespace {
std::string readFile(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    return std::string(std::istreambuf_iterator<char>(file), {});
}

int lineAt(const std::string& text, ptrdiff_t offset) {
    return 1 + static_cast<int>(std::count(text.begin(), text.begin() + offset, '\n'));
}
} // namespace

int DataFile::lineOf(pugi::xml_node node) const { return lineAt(text, std::max<ptrdiff_t>(node.offset_debug(), 0)); }

std::string DataFile::folder() const {
    const size_t begin = path.find('/') + 1;
    return path.substr(begin, path.rfind('/') + 1 - begin);
}

std::string DataFile::island() const {
    // Takes the third part of the path: "data/scenes/family/island.xml" gives "family".
    const size_t begin = path.find('/', path.find('/') + 1) + 1;
    return path.substr(begin, path.find('/', begin) - begin);
}

Content::Content(fs::path folder, fs::path sources) : folder_(std::move(folder)), sources_(std::move(sources)) {
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder_))
        if (entry.is_regular_file()) files_.insert(entry.path().lexically_relative(folder_));
    readData();
    readClips();
}

void Content::readData() {
    for (const std::string& path : files_) {
        if (!path.ends_with(".xml")) continue;
        DataFile& file = data_[path];
        file.path = path;
        file.text = readFile(folder_ / path);
        const pugi::xml_parse_result result = file.document.load_string(file.text.c_str());
        if (result) continue;
        fault(path, lineAt(file.text, result.offset), result.description());
        // After an error pugixml keeps what it had parsed. Once emptied, the document has no root
        // and data() returns null.
        file.document.reset();
    }
}

void Content::readClips() {
    std::vector<std::string> paths;
    std::ranges::copy_if(files_, std::back_inserter(paths), [](auto& path) { return path.ends_with(".swf"); });
    std::vector<SharedClip> read(paths.size());
    std::vector<std::string> errors(paths.size());
    // Each job writes only its own slot of the two vectors, so no lock is needed; clips_ and
    // faults_ change only after the parallel part.
    inParallel(static_cast<int>(paths.size()), [&](int i) {
        const std::string file = readFile(folder_ / paths[i]);
        read[i] = readClip({reinterpret_cast<const uint8_t*>(file.data()), file.size()}, errors[i]);
    });
    for (size_t i = 0; i < paths.size(); ++i)
        if (read[i]) clips_[paths[i]] = read[i];
        else fault(paths[i], 0, errors[i]);
}

const DataFile* Content::data(const std::string& path) const {
    const auto found = data_.find(path);
    return found != data_.end() && found->second.root() ? &found->second : nullptr;
}

const TimelineDefinition* Content::clip(const std::string& path) const {
    const auto found = clips_.find(path);
    return found == clips_.end() ? nullptr : &std::get<TimelineDefinition>(found->second->root->content);
}

// Only English is asked. "menu.start" stands for the element start within menu, below the root.
bool Content::hasText(const std::string& key, const std::string& island) const {
    const auto defines = [&](const std::string& folder) {
        const DataFile* file = data("data/languages/en/" + folder + "/language.xml");
        return file && file->root().first_element_by_path(key.c_str(), '.');
    };
    return defines("shared") || defines("islands/" + island);
}

// Names the source of a built file, so "a.swf" becomes "a.svg". If there is no such source but the
// content has the file, the built file is named instead. The set drops a fault that is reported
// twice.
void Content::fault(const std::string& path, int line, const std::string& what) {
    fs::path source = (sources_ / path).lexically_normal();
    if (path.ends_with(".swf")) source.replace_extension(".svg");
    const bool made = !fs::exists(source) && has(path); // by the build
    faults_.emplace(made ? folder_ / path : source, line, what);
}

bool Content::report() const {
    for (const auto& [path, line, what] : faults_)
        if (line) fmt::print(stderr, "{}:{}: {}\n", path, line, what);
        else fmt::print(stderr, "{}: {}\n", path, what);

    return faults_.empty();
}

} // namespace check

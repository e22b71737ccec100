/*
 * Turns a source folder into the game's content and redoes only what changed. makeContent loads
 * the manifest of the previous run, lists the expected outputs, and then makes or skips each one
 * in parallel, either compiling an SVG into a clip or copying the file. Language texts are merged
 * after that, outputs that are no longer produced are deleted, and the new manifest is written
 * last. Each worker writes only to its own product and fault slot, so the one variable they share
 * for writing is an atomic counter.
 */
#include "contentBuild.h"

#include "languages.h"

#include "art-compiler/svg/svg.h"
#include "art-compiler/writer/writer.h"
#include "platform/base/workers.h"
#include "platform/text/fonts.h"

#include <algorithm>
#include <atomic>
#include <fmt/core.h>
#include <fstream>
#include <iterator>
#include <map>
#include <set>
#include <sstream>

namespace fs = std::filesystem;

namespace {

std::string readFile(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error(fmt::format("{}: can't be read", path.string()));
    return std::string(std::istreambuf_iterator<char>(file), {});
}

// An unchanged file keeps its timestamp, so that later build steps are not rerun.
void writeFile(const fs::path& path, const std::string& content) {
    // For a missing file, file_size reports an error and returns a value that no content size
    // equals, so the file is not read. The cheap size check also spares reading files that must
    // differ.
    if (std::error_code none; fs::file_size(path, none) == content.size() && readFile(path) == content) return;
    if (path.has_parent_path()) fs::create_directories(path.parent_path());
    std::ofstream file(path, std::ios::binary);
    // The flush brings write errors to light here, because the stream's destructor would swallow
    // them.
    if (!file.write(content.data(), static_cast<std::streamsize>(content.size())).flush())
        throw std::runtime_error(fmt::format("{}: can't be written", path.string()));
}

// Returns a fingerprint of a file's size and modification time.
std::string stateOf(const fs::path& path) {
    // "missing" is a fingerprint too: an input that was absent counts as unchanged until it
    // appears.
    std::error_code error;
    const auto size = fs::file_size(path, error);
    const auto time = fs::last_write_time(path, error);
    return error ? "missing" : fmt::format("{}-{}", size, time.time_since_epoch().count());
}

// Keeps hidden files, notes and build inputs out of the result. Only the file's own name is
// tested, not the folders above it.
bool belongsToGame(const fs::path& file) {
    const std::string name = file.filename(), kind = file.extension();
    return name[0] != '.' && kind != ".md" && kind != ".css" && kind != ".lookups" && name != "CMakeLists.txt";
}

// One output. Its state stays empty if making it failed and for merged language files, and an
// empty state is never up to date.
struct Product {
    fs::path source, target; // Both are relative to their folders.
    std::string state;       // The fingerprints of its inputs when it was built.
};

// The manifest of the previous build: one line per output, "target<tab>fingerprints of its inputs".
class Manifest {
public:
    // A manifest that doesn't exist yet yields no states, so everything is made.
    explicit Manifest(fs::path file) : file_(std::move(file)) {
        std::ifstream stream(file_);
        for (std::string line; std::getline(stream, line);)
            if (const size_t tab = line.find('\t'); tab != line.npos)
                states_[line.substr(0, tab)] = line.substr(tab + 1);
    }
    const std::map<std::string, std::string>& states() const { return states_; }

    // Returns whether an output's inputs are unchanged. Its state holds "path=fingerprint" for each.
    bool isUpToDate(const fs::path& target) const {
        // A state such as "in/a.svg=120-99|/bin/art=5000-77" is split at each "|", and both
        // fingerprints must still match. Searching for the last "=" allows paths that contain one.
        const auto known = states_.find(target);
        if (known == states_.end() || known->second.empty()) return false;
        std::istringstream sources(known->second);
        for (std::string source; std::getline(sources, source, '|');) {
            const size_t mark = source.rfind('=');
            if (mark == source.npos || stateOf(source.substr(0, mark)) != source.substr(mark + 1)) return false;
        }
        return true;
    }
    // Failed products are listed as well, with nothing after the tab. They are retried next time,
    // and their old outputs can still be removed once the source is gone.
    void write(const std::vector<Product>& products) const {
        std::ofstream stream(file_);
        for (const Product& product : products) stream << product.target.string() << '\t' << product.state << '\n';
    }

private:
    fs::path file_;
    std::map<std::string, std::string> states_;
};

std::vector<Product> productsOf(const fs::path& folder) {
    std::vector<Product> products;
    // If the font folder is absolute, joining it to the source folder later yields the font's path
    // unchanged.
    for (const std::string& font : platform::fontFiles())
        products.push_back({platform::systemFontFolder / fs::path(font), "fonts" / fs::path(font)});
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file() || !belongsToGame(entry)) continue;
        Product product{entry.path().lexically_relative(folder)};
        // These files have no output of their own; mergeLanguages combines them.
        if (isTextSource(product.source)) continue;
        product.target = product.source;
        if (product.source.extension() == ".svg") product.target.replace_extension(".swf");
        products.push_back(std::move(product));
    }
    // Directory iteration has no defined order. Sorting keeps the manifest and the order of the
    // printed faults stable.
    std::sort(products.begin(), products.end(), [](const Product& a, const Product& b) { return a.source < b.source; });
    return products;
}

} // namespace

std::vector<fs::path> makeClip(const fs::path& source, const fs::path& clip) {
    std::vector<fs::path> linked;
    // readSvg fills `linked` with the other files that the clip needs, which makeContent records
    // as inputs.
    writeFile(clip, art::writeClip(*art::readSvg(readFile(source), source, &linked)));
    return linked;
}

bool makeContent(const fs::path& from, const fs::path& to) {
    fs::create_directories(to);
    const Manifest before(to / ".made");
    std::vector<Product> products = productsOf(from);
    // The running program itself is an input of each clip, so a rebuilt compiler recompiles them
    // all. Plain copies don't depend on it.
    const fs::path tool = fs::read_symlink("/proc/self/exe");
    std::vector<std::string> faults(products.size());
    std::atomic<int> made = 0;

    platform::inParallel(static_cast<int>(products.size()), [&](int i) {
        Product& product = products[i];
        // The second test restores outputs that were deleted by hand although their inputs are
        // unchanged.
        if (before.isUpToDate(product.target) && fs::exists(to / product.target)) {
            product.state = before.states().at(product.target);
            return;
        }
        try {
            const fs::path source = from / product.source;
            // The fingerprint is taken before the source is read. If the file is edited in
            // between, the recorded state is outdated and the next run makes the output again.
            std::string state = fmt::format("{}={}", source.string(), stateOf(source));
            if (source.extension() == ".svg") {
                std::vector<fs::path> others = makeClip(source, to / product.target);
                others.push_back(tool);
                for (const fs::path& other : others) state += fmt::format("|{}={}", other.string(), stateOf(other));
            } else writeFile(to / product.target, readFile(source));
            product.state = std::move(state);
            // Reached only on success. An exception stays within its own product, so the others
            // are still built.
            ++made;
        } catch (const std::exception& error) { faults[i] = error.what(); }
    });

    // Runs after the parallel part because it appends to `faults`, which the workers index. Texts
    // are merged on every run, but writeFile leaves unchanged results alone.
    for (const auto& [target, text] : mergeLanguages(from, faults)) {
        writeFile(to / target, text);
        products.push_back({.target = target});
    }

    std::set<std::string> targets;
    for (const Product& product : products) targets.insert(product.target);
    // If a.svg was deleted, a.swf is in the old manifest but not in `targets`, and is removed.
    // Failed products are in `targets`, so their previous output survives. The manifest is
    // replaced only afterwards, so an interrupted cleanup is repeated.
    for (const auto& [target, state] : before.states())
        if (!targets.contains(target)) fs::remove(to / target);
    before.write(products);
    bool good = true;
    for (const std::string& fault : faults) {
        if (fault.empty()) continue;
        fmt::print(stderr, "{}\n", fault);
        good = false;
    }
    if (made) fmt::print("content: {} of {} files made\n", made.load(), products.size());
    return good;
}

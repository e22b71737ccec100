#pragma once
// Where files may lie. Data, packages and callers name a place by text; it is at once the address and the key of what
// is loaded from there:
//
//     "app:/data/scene.xml"          the content folder, which is only read
//     "app-storage:/data/scene.xml"  the storage folder in the user's data

#include <string>
#include <string_view>

namespace platform {

// Chosen once, before the first file is touched.
void setContentFolder(std::string native);
void setUserFolder(std::string native); // holds the storage folder and, beside it, the local stores
std::string contentFolder();
std::string userFolder();

// The file that a place stands for, as the system names it. Empty for every text that is none or leads out of its
// folder: such a file counts as missing.
std::string nativePath(std::string_view place);
std::string writablePath(std::string_view place); // empty for content too

bool isWebAddress(std::string_view);

// Data may name art without its ending: "scenes/map/boat" is "scenes/map/boat.swf". To be asked before the name becomes
// a place.
std::string artFile(std::string_view path);

} // namespace platform

#pragma once
// Maps locations to native paths. A location is a URL-like string that both addresses a file and is its cache key:
//
//     "app:/data/scene.xml"          the content folder, which is only read
//     "app-storage:/data/scene.xml"  the storage folder in the user's data

#include <string>
#include <string_view>

namespace platform {

// Set the folders once, before the first file access.
void setContentFolder(std::string native);
void setUserFolder(std::string native); // The user folder contains the storage folder and the local stores.
std::string contentFolder();
std::string userFolder();

// Takes an exclusive lock on the user folder that lasts until the process ends, so that two copies of the game cannot
// overwrite each other's saves. Returns false if another process holds the lock.
[[nodiscard]] bool lockUserFolder();

// Returns false if something else lies where the locked folder was, such as a card or a network folder that was mounted
// late: its saves have never been read, so they must not be overwritten. A deleted folder is made and locked again.
[[nodiscard]] bool holdsUserFolder();

// Resolves a location to a native path. Returns an empty string if the location is malformed or escapes its folder
// (path traversal, symbolic links); callers treat that as a missing file.
std::string nativePath(std::string_view location);
std::string writablePath(std::string_view location); // Like nativePath, but also empty for "app:/".

bool isWebAddress(std::string_view);

// Returns the island that a content file belongs to and is delivered with, or "" if all islands share the file.
std::string islandOf(const std::string& path);

// Appends ".swf" to a path without an extension: data files may write "scenes/map/boat" for "scenes/map/boat.swf".
std::string artFile(std::string_view path);

} // namespace platform

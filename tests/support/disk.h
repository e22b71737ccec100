/*
 * Gives a test its own folders and points the platform at them. The root's name holds the process
 * id, so tests in separate processes keep apart, but a second Disk in the same process would empty
 * the first one's folders.
 */
#pragma once
#include "platform/files/places.h"

#include <filesystem>
#include <fstream>
#include <sstream>
#include <unistd.h>

// Empty content and user folders for one test.
struct Disk {
    std::filesystem::path root = std::filesystem::temp_directory_path() / ("islands-test-" + std::to_string(getpid()));
    std::filesystem::path content = root / "content", user = root / "user", storage = user / "storage";

    Disk() {
        std::filesystem::remove_all(root);
        std::filesystem::create_directories(content);
        std::filesystem::create_directories(storage);
        platform::setContentFolder(content);
        platform::setUserFolder(user);
    }
    ~Disk() { std::filesystem::remove_all(root); }

    static void put(const std::filesystem::path& path, std::string_view text) {
        std::filesystem::create_directories(path.parent_path());
        std::ofstream(path, std::ios::binary) << text;
    }
    // Returns an empty text if the file is missing.
    static std::string get(const std::filesystem::path& path) {
        std::ostringstream text;
        text << std::ifstream(path, std::ios::binary).rdbuf();
        return text.str();
    }
};

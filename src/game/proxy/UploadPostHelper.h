#pragma once
#include "game/gameNamespace.h"
#include "platform/data/Value.h"

// Builds the body of a file upload, as a multipart form.
namespace game::UploadPostHelper {

const std::string& getBoundary(); // The same for the whole run.
std::string getPostData(const std::string& fileName, std::string_view bytes, ValueMap fields = {});

} // namespace game::UploadPostHelper

/*
 * Loads the XML files of a character variant into one shared object and hands it out once they are
 * in. The empty object enters the map as soon as loading is requested, which keeps a second
 * request from loading again, and xmlLoaded hides it until it is filled.
 */
#include "game/managers/VariantLibrary.h"

#include "engine/ShellApi.h"
#include "game/data/character/CharacterData.h"

#include <array>

namespace game {

void VariantLibrary::add(const std::string& variant) {
    if (variants_.has(variant)) return;
    const std::string folder = shellApi->dataPrefix() + "entity/character/variants/" + variant + "/";
    // The order must match the fields in filesLoaded(), which pairs them by position. The limb
    // file comes last, so that without it the other four still reach their own fields and limbXml
    // stays empty.
    ShellApi::Paths paths = {folder + "skinDefault.xml", folder + "rigDefault.xml", folder + "sizeDefault.xml",
                             folder + "springConfig.xml"};
    if (variant != CharacterVariant::HEAD && variant != CharacterVariant::MANNEQUIN)
        paths.push_back(folder + "drawLimbConfig.xml");
    shellApi->loadFilesReturn(paths, {this, &VariantLibrary::filesLoaded, variants_[variant] = make<VariantData>()});
}

void VariantLibrary::filesLoaded(const std::vector<Content>& files, const Ref<VariantData>& data) {
    const std::array fields = {&data->skinXml, &data->rigXml, &data->sizeXml, &data->springXml, &data->limbXml};
    for (size_t i = 0; i < files.size(); ++i) *fields[i] = files[i].xml();
    data->xmlLoaded = true;
}

Ref<VariantData> VariantLibrary::getVariantData(std::string_view variant) const {
    const Ref<VariantData>& data = variants_[variant];
    return data && data->xmlLoaded ? data : nullptr;
}

} // namespace game

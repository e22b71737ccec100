#pragma once
#include "engine/Manager.h"
#include "game/gameNamespace.h"
#include "platform/data/Map.h"
#include "platform/data/Xml.h"
#include "platform/files/Content.h"

namespace game {

// The files of one character variant. A file that is missing is an empty element.
class VariantData : public Object {
public:
    Xml skinXml, rigXml, sizeXml;
    Xml springXml, limbXml; // These two are optional.
    bool xmlLoaded = false;

    bool isComplete() const { return skinXml && rigXml && sizeXml; }
};

// Loads the files of each character variant once, and keeps them while the program runs.
class VariantLibrary : public Manager {
public:
    // Starts loading the variant, unless that has been done.
    void add(const std::string& variant);
    // Returns null until the variant has loaded.
    [[nodiscard]] Ref<VariantData> getVariantData(std::string_view variant) const;

private:
    void filesLoaded(const std::vector<Content>& files, const Ref<VariantData>& data);

    Map<Ref<VariantData>> variants_;
};

} // namespace game

#pragma once
#include "org/fetchwell/LoaderFactory.h"

namespace fetchwell {

// Fills a group from an XML list of files. Element names are ignored, and attributes are inherited by nested elements.
//
//     <files base="assets/" preventCache="yes">
//         <file id="boat" src="scenes/map/boat.swf"/>
//         <group id="islands" connections="2"> … </group>
//     </files>
class XmlConfigParser {
public:
    explicit XmlConfigParser(Ref<engine::IPlatform> platform) : factory_(std::move(platform)) {}

    static bool isValid(std::string_view text) { return bool(Xml::read(text)); }
    void parse(Fetchwell&, std::string_view text) const;

private:
    struct Settings;
    void walk(Fetchwell&, const Xml&, const Settings& enclosing) const;
    void addGroup(Fetchwell&, const Xml&, const Settings&) const;
    LoaderFactory factory_;
};

} // namespace fetchwell

/*
 * Turns an XML list into loaders by walking the tree with a set of inherited attributes. For each
 * child, Settings::with lays the child's attributes over those of its surroundings. The child's id
 * and src then decide what it becomes: a file added to the group, a nested group, or a mere
 * container whose children are walked in turn. A nested group isn't walked here but receives its
 * content as a config of its own.
 */
#include "org/fetchwell/XmlConfigParser.h"

#include "engine/util/StringUtil.h"
#include "org/fetchwell/Fetchwell.h"
#include "platform/base/Error.h"
#include "platform/data/numbers.h"

#include <algorithm>

namespace fetchwell {

using namespace engine::StringUtil;

namespace {
// Converts a size with an optional unit to bytes. "2 MB" becomes "2mb", loses its unit and gives 2
// * 1048576 = 2097152. Without a unit the number counts as bytes.
double bytes(std::string size) { // "2 MB", "512kb", "100"
    size = lowerCase(size);
    std::erase(size, ' ');
    double unit = 1;
    for (const auto& [name, factor] : {std::pair{"mb", 1024.0 * 1024}, {"kb", 1024.0}})
        if (const size_t at = size.find(name); at != size.npos) {
            size.erase(at, 2);
            unit = factor;
            break;
        }
    return toUint(toNumber(size) * unit);
}
} // namespace

// The attributes in force at one element. The initial values apply where neither the element nor
// those around it give one.
struct XmlConfigParser::Settings {
    std::string base, type = std::string(AssetType::AUTO), blendMode, pixelSnapping = "auto";
    double connections = 3, retries = 3, fillColor = 0xFFFFFFFF;
    bool onDemand = false, preventCache = false, transparent = true, smoothing = false;
    // Not inherited:
    std::string id, src;
    double weight = 0, priority = 0;

    // An element's attributes override the inherited ones.
    Settings with(const Xml& element) const {
        Settings own = *this;
        // These four are assigned even if the attribute is missing, which is what keeps them from
        // being inherited.
        own.id = element.attribute("id");
        own.src = element.attribute("src");
        own.weight = bytes(element.attribute("weight"));
        own.priority = toInt(toNumber(element.attribute("priority")));
        // An attribute that is present but empty still overrides: base="" clears an inherited
        // base, and params() then leaves it out.
        const auto text = [&](const char* name, std::string& value) { value = element.find(name).value_or(value); };
        const auto number = [&](const char* name, double& value) {
            if (const auto given = element.find(name)) value = toNumber(*given);
        };
        // Any other word, like a missing attribute, keeps the inherited value.
        const auto flag = [&](const char* name, bool& value) {
            const std::string given = lowerCase(element.attribute(name));
            if (given == "1" || given == "yes" || given == "true") value = true;
            if (given == "0" || given == "no" || given == "false") value = false;
        };
        text("base", own.base), text("type", own.type), text("blendMode", own.blendMode);
        text("pixelSnapping", own.pixelSnapping);
        number("connections", own.connections), number("retries", own.retries), number("fillColor", own.fillColor);
        flag("onDemand", own.onDemand), flag("preventCache", own.preventCache);
        flag("transparent", own.transparent), flag("smoothing", own.smoothing);
        own.type = upperCase(own.type);
        return own;
    }

    // The connections are left out because they belong to a group, and addGroup sets them there.
    Params params() const {
        Params given = {{Param::PRIORITY, priority},
                        {Param::WEIGHT, weight},
                        {Param::RETRIES, retries},
                        {Param::ON_DEMAND, onDemand},
                        {Param::PREVENT_CACHE, preventCache},
                        {Param::TRANSPARENT, transparent},
                        {Param::SMOOTHING, smoothing},
                        {Param::FILL_COLOR, fillColor},
                        {Param::BLEND_MODE, blendMode},
                        {Param::PIXEL_SNAPPING, pixelSnapping}};
        if (!base.empty()) given.push_back({Param::BASE, base}); // Otherwise the group's holds.
        return given;
    }
};

void XmlConfigParser::parse(Fetchwell& group, std::string_view text) const {
    std::string error;
    const Xml top = Xml::read(text, &error);
    if (!top) throw Error(error);
    walk(group, top, {});
}

void XmlConfigParser::walk(Fetchwell& group, const Xml& element, const Settings& enclosing) const {
    // The top element only supplies attributes. Its own id and src have no effect, since the
    // decision below is made for children alone.
    const Settings around = enclosing.with(element);
    for (const Xml& child : element.children()) {
        const Settings own = around.with(child);
        // Passes `around` rather than `own`, because walk applies the child's attributes itself. A
        // child without an id loads nothing, even if it has a src.
        if (own.id.empty()) walk(group, child, around);
        else if (own.src.empty()) addGroup(group, child, own);
        else group.add(own.id, own.src, own.type, own.params());
    }
}

void XmlConfigParser::addGroup(Fetchwell& group, const Xml& element, const Settings& own) const {
    const Ref<ILoader> loader = factory_.produce(own.id, AssetType::GROUP, {}, own.params());
    // The cast relies on the factory producing a Fetchwell for AssetType::GROUP.
    auto& nested = static_cast<Fetchwell&>(*loader);
    nested.numConnections = toInt(own.connections);
    group.addLoader(loader);
    // With child elements the markup is passed on as a config. Without them the text is, and an
    // empty group gets no config at all.
    const std::string content = element.children().empty() ? element.text() : element.markup();
    if (!content.empty()) nested.addConfig(content); // Inline files, or the address of a config.
}

} // namespace fetchwell

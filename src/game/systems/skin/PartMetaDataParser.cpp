/*
 * Turns the XML of one part into its metadata: first the plain fields, then the hidden parts and
 * colours, then the state links, and last the components built from the same element. Lists that
 * occur several times are merged, while a second state element or an incomplete colorable throws,
 * so that the caller gets no metadata at all.
 */
#include "game/systems/skin/PartMetaDataParser.h"

#include "engine/util/DataUtils.h"
#include "game/components/skin/partBehaviours.h"
#include "game/util/EntityCreator.h"
#include "platform/base/Error.h"
#include "platform/base/trace.h"

namespace game::PartMetaDataParser {

namespace {

using DataUtils::getString;

// Returns the children of all lists with this name.
std::vector<Xml> listEntries(const Xml& part, std::string_view listName) {
    std::vector<Xml> entries;
    for (const Xml& list : part.children(listName))
        for (const Xml& entry : list.children()) entries.push_back(entry);
    return entries;
}

// Returns an empty element if there is none. The exchange yields the previous find, which is empty
// for the first child and set for a second one, and that throws.
Xml onlyChild(const Xml& part, std::string_view name) {
    Xml found;
    for (const Xml& child : part.children(name))
        if (std::exchange(found, child)) throw Error("A part has more than one <" + std::string(name) + ">");
    return found;
}

std::string idOf(const Xml& element) { return getString(element.find("id")); }

void parseColors(const Xml& part, PartMetaData& data) {
    for (const Xml& color : listEntries(part, "colors"))
        data.colorAspects.push_back({idOf(color), DataUtils::getNumber(color)});
    for (const Xml& source : listEntries(part, "retrieveColors"))
        data.retrieveColors.push_back({idOf(source), getString(source.find("partColor")), getString(source)});
    // These entries nest two deep: the outer element is the source colour and its children are the
    // targets, so one source with three targets adds three records.
    for (const Xml& color : listEntries(part, "applyColors"))
        for (const Xml& target : color.children())
            data.applyColors.push_back({idOf(target), DataUtils::useString(target, idOf(color)), idOf(color)});
    for (const Xml& entry : listEntries(part, "colorables")) {
        ColorableData colorable{idOf(entry), DataUtils::getNumber(entry.find("darken"))};
        for (const Xml& clip : entry.children()) {
            const auto name = clip.find("instanceName");
            if (!name) throw Error("A colorable clip has no instanceName");
            colorable.instances.push_back(make<InstanceData>(*name));
        }
        data.colorables.push_back(std::move(colorable));
    }
}

} // namespace

Ref<PartMetaData> parse(const Xml& part, const std::string& id) {
    using namespace DataUtils;
    // A missing id is only traced. Parsing goes on, and the same id may then also end up as the
    // part id and the asset.
    if (!validString(id)) trace("Error :: PartMetaDataParser :: parseMetaData :: id was not specified.");
    // The id stands in only for an element that is absent.
    const auto textOrId = [&](std::string_view name) { return part.child(name) ? getString(part.child(name)) : id; };

    auto data = make<PartMetaData>();
    data->id = id;
    data->partId = textOrId("type");
    data->asset = textOrId("asset");
    data->gender = getString(part.child("gender"));
    data->island = getString(part.child("island"));
    // Parts can be customized unless the element is present and says otherwise.
    data->costumizable = !part.child("costumizable") || getBoolean(part.child("costumizable"));
    data->notPrintable = getBoolean(part.child("notPrintable"));
    data->sponsor = getBoolean(part.child("sponsor"));
    data->campaignID = getNumber(part.child("campaignID"));
    data->ignoreTimelines = getBoolean(part.find("ignoreTimelines"));
    data->convertAllTimelines = getBoolean(part.find("convertAllTimelines"));
    data->ignoreBitmap = getBoolean(part.find("ignoreBitmap"));

    for (const Xml& hidden : listEntries(part, "hide")) data->hiddenParts.push_back(getString(hidden));
    parseColors(part, *data);
    data->stateId = idOf(onlyChild(part, "state"));
    const Xml applyState = onlyChild(part, "applyState");
    for (const Xml& target : applyState.children())
        data->applyStates.push_back({idOf(target), useString(target, idOf(applyState))});
    // The part components have to be registered before createComponents reads the element.
    registerPartComponents();
    data->components = EntityCreator::createComponents(part);
    data->special = part.child("specialAbility");
    return data;
}

} // namespace game::PartMetaDataParser

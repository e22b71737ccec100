/*
 * Converts ability records from and to their XML form and keeps the wishes about their state.
 * parse() fills the fields from the elements it finds, and convertToXML() builds a new element
 * that parse() can read. setActivate() and remove() merely set flags, which the
 * SpecialAbilityControlSystem acts on at its next update.
 */
#include "game/abilities/SpecialAbilityData.h"

#include <fmt/format.h>

#include "engine/util/DataUtils.h"
#include "game/abilities/SpecialAbility.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"

#include <fmt/format.h>

namespace game {

namespace {

// The type of a record made without a class or a type. parse() compares with it to see whether the
// class name may become the type.
constexpr std::string_view noType = "null";

// Turns the separator before the class name into a dot, so "game.data::AddBalloon" becomes
// "game.data.AddBalloon", the form used in className elements.
std::string dottedName(const Class& ability) {
    std::string name = qualifiedName(ability);
    if (const size_t at = name.find("::"); at != name.npos) name.replace(at, 2, ".");
    return name;
}

// The short form is "campaign,choice,subChoice".
TrackingData readTrackingParameter(const std::string& text) {
    std::vector<std::string_view> pieces = StringUtil::split(text, ',');
    // Pads a short text with empty pieces and drops surplus ones: "spring,ride" gives a campaign,
    // a choice and an empty subChoice.
    pieces.resize(3);
    TrackingData tracking;
    tracking.campaign = pieces[0];
    tracking.choice = pieces[1];
    tracking.subChoice = pieces[2];
    return tracking;
}

} // namespace

SpecialAbilityData::SpecialAbilityData(Class* specialClass, std::string_view type) : specialClass(specialClass) {
    // The classes must be registered before parse() looks one up by name; the XML constructor gets
    // this by delegating to this one.
    registerSpecialAbilities();
    if (DataUtils::validString(type)) this->type = type;
    else this->type = specialClass ? "[class " + shortName(*specialClass) + "]" : noType;
}

SpecialAbilityData::SpecialAbilityData(const Xml& element) : SpecialAbilityData() { parse(element); }

// Defined here, where SpecialAbility is a complete type, because the header just declares it and
// the record holds a reference to an instance.
SpecialAbilityData::~SpecialAbilityData() = default;

// The type is read before the class, since the class name stands in for it only while it is still
// noType. The example in the header has no type element, so its type becomes the full text of its
// className. A class that is not found is traced and leaves the class and the type as they were.
void SpecialAbilityData::parse(const Xml& element) {
    xmlData = element;
    id = DataUtils::getString(element.find("id"));
    if (const Xml given = element.child("type")) type = given.text();
    if (const Xml className = element.child("className")) {
        if (Class* found = classNamed(className.text(), Kind::SpecialAbility)) {
            specialClass = found;
            if (type == noType) type = className.text();
        } else trace("Error :: SpecialAbilityData : parse : unable to find class: {}", className.text());
    }
    // A parameter with the id "tracking" fills the tracking data and does not appear among the
    // params.
    for (const Xml& parameter : element.child("parameters").children("param")) {
        if (parameter.attribute("id") == "tracking") trackData = readTrackingParameter(parameter.text());
        else params.addParam(parameter.attribute("id"), parameter.text());
    }
    // Read after the parameters, so a tracking element replaces the short form.
    if (const Xml tracking = element.child("tracking")) trackData.emplace(tracking);

    // An absent element keeps the default, which is true for triggerable. A present one sets the
    // flag only by the exact text "true".
    for (const auto& [name, flag] :
         {std::pair{"triggerable", &triggerable}, {"cardPreview", &cardPreview}, {"useButton", &useActionBtn}})
        if (const Xml given = element.child(name)) *flag = given.text() == "true";
    if (const Xml islands = element.child("validIslands")) validIslands_ = DataUtils::getArray(islands);
}

void SpecialAbilityData::convertToXML() {
    xmlData = Xml::make("specialAbility");
    xmlData.setAttribute("id", storedId());
    xmlData.append("className").setText(specialClass ? dottedName(*specialClass) : "");
    Xml parameters = xmlData.append("parameters");
    for (const ParamData& parameter : params.params) {
        Xml element = parameters.append("param");
        if (!parameter.id.empty()) element.setAttribute("id", parameter.id);
        element.setText(parameter.value.text());
    }
    for (const auto& [name, flag] :
         {std::pair{"useButton", useActionBtn}, {"triggerable", triggerable}, {"cardPreview", cardPreview}})
        xmlData.append(name).setText(flag ? "true" : "false");
    // Without a list the element is left out, which parse() reads as valid on all islands.
    if (validIslands_) xmlData.append("validIslands").setText(fmt::format("{}", fmt::join(*validIslands_, ", ")));
}

std::string SpecialAbilityData::storedId() const { return id.empty() && specialClass ? dottedName(*specialClass) : id; }

std::string SpecialAbilityData::getInitParam(std::string_view parameter) const {
    return DataUtils::getString(params.byId(parameter));
}

void SpecialAbilityData::addValidIsland(std::string island) {
    if (!validIslands_) validIslands_.emplace();
    validIslands_->push_back(std::move(island));
}

// No list at all allows all islands. From the first addValidIsland() on, just the listed ones
// count.
bool SpecialAbilityData::isValidIsland(std::string_view island) const {
    return !validIslands_ || std::ranges::find(*validIslands_, island) != validIslands_->end();
}

// The copy is built by the constructor, so its flags, counters and instance start afresh.
Ref<SpecialAbilityData> SpecialAbilityData::clone() const {
    const auto copy = make<SpecialAbilityData>(specialClass, type);
    copy->cardPreview = cardPreview;
    copy->triggerable = triggerable;
    copy->params = params;
    return copy;
}

// Marks a change even if the wish is the same as before; a repeated trigger relies on this to
// reach activate() again.
void SpecialAbilityData::setActivate(bool wanted) {
    activate_ = wanted;
    changed_ = true;
}

// Only the first call also asks for deactivation; later calls find the flag set and do nothing.
void SpecialAbilityData::remove() {
    if (!std::exchange(removeFlag_, true)) setActivate(false);
}

} // namespace game

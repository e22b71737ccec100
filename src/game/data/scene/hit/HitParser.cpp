#include "game/data/scene/hit/HitParser.h"

#include "engine/util/DataUtils.h"
#include "game/data/scene/hit/HitType.h"
#include "game/effects/presetRegistry.h"
#include "platform/base/trace.h"
#include "platform/data/classes.h"

#include <cmath>

namespace game::HitParser {

using namespace DataUtils;

namespace {

using Record = Ref<HitDataComponent>;

std::optional<Point> optionalPoint(const Xml& element) {
    if (!element) return std::nullopt;
    const Point point = getPoint(element);
    if (std::isfinite(point.x + point.y)) return point;
    warning("a hit's {} is no pair of numbers, and is ignored", element.name());
    return std::nullopt;
}

Record parseMover(const Xml& element) {
    const auto data = make<MoverHitData>();
    data->velocity = optionalPoint(element.child("velocity"));
    data->acceleration = optionalPoint(element.child("acceleration"));
    data->friction = optionalPoint(element.child("friction"));
    data->rotationVelocity = getNumber(element.child("rotationVelocity"));
    data->stickToPlatforms = getBoolean(element.child("stickToPlatforms"));
    data->bounce = useNumber(element.child("bounce"), 0);
    data->overrideVelocity = getBoolean(element.child("overrideVelocity"));
    return data;
}

Record parseMoving(const Xml& element) {
    const auto data = make<MovingHitData>();
    data->velocity = getNumber(element.child("velocity"));
    data->pointIndex = 0;
    data->loop = useBoolean(element.child("loop"), true);
    data->pause = getBoolean(element.child("pause"));
    for (const Xml& point : element.child("points").children())
        data->points.push_back({getNumber(point.child("x")), getNumber(point.child("y"))});
    return data;
}

Record parseHazard(const Xml& element) {
    const auto data = make<HazardHitData>();
    data->knockBackVelocity = optionalPoint(element.child("knockBackVelocity")).value_or(Point{});
    data->knockBackCoolDown = useNumber(element.child("knockBackCooldown"), 0.5);
    data->knockBackInterval = useNumber(element.child("knockBackInterval"), 0);
    data->velocityByHitAngle = getBoolean(element.child("velocityByHitAngle"));
    return data;
}

Record parseWater(const Xml& element) {
    const auto data = make<WaterHitData>();
    data->splashColor1 = getUint(element.child("splashColor1"));
    data->splashColor2 = getUint(element.child("splashColor2"));
    data->density = getNumber(element.child("density"));
    data->viscosity = getNumber(element.child("viscosity"));
    data->sceneWide = getBoolean(element.child("sceneWide"));
    return data;
}

Record parseRadial(const Xml& element) {
    const auto data = make<RadialHitData>();
    data->rebound = getNumber(element.child("rebound"));
    return data;
}

Record parseBounceWire(const Xml& element) {
    const auto data = make<BounceWireHitData>();
    data->hitChild = getString(element.child("hitChild"));
    data->radius = getNumber(element.child("radius"));
    data->lineColor = getUint(element.child("lineColor"));
    data->lineSize = useNumber(element.child("lineSize"), data->lineSize);
    return data;
}

Record parseLooper(const Xml& element) {
    const auto data = make<LooperHitData>();
    data->motionRate = useNumber(element.child("motionRate"), 1);
    data->visualHeight = getNumber(element.child("visualHeight"));
    data->visualWidth = getNumber(element.child("visualWidth"));
    data->event = getString(element.child("event"));
    data->active = data->event.empty();
    return data;
}

Record parseEmitter(const Xml& element) {
    registerEmitterPresets();
    const auto data = make<EmitterHitData>();
    for (const Xml& entry : element.children()) {
        const std::string type = getString(entry.find("type")), name = getString(entry.find("class"));
        if (type != "step" && type != "impact") continue;
        const Xml params = entry.child("params");
        const bool step = type == "step";
        (step ? data->stepClass : data->impactClass) = name.empty() ? nullptr : classNamed(name, Kind::EmitterPreset);
        (step ? data->stepParams : data->impactParams) = params ? std::make_shared<ParamList>(params) : nullptr;
    }
    return data;
}

Record parseKind(std::string_view type, const Xml& element) {
    using namespace HitType;
    static constexpr std::pair<std::string_view, Record (*)(const Xml&)> parsers[] = {
        {PLATFORM, parseMover}, {PLATFORM_TOP, parseMover},     {PLATFORM_REBOUND, parseMover}, {MOVER, parseMover},
        {BOUNCE, parseMover},   {MOVING_PLATFORM, parseMoving}, {MOVING_HIT, parseMoving},      {HAZARD, parseHazard},
        {WATER, parseWater},    {RADIAL, parseRadial},          {WIRE_BOUNCE, parseBounceWire}, {LOOPER, parseLooper},
        {EMITTER, parseEmitter}};
    for (const auto& [word, parser] : parsers)
        if (word == type) return parser(element);
    const auto plain = make<HitDataComponent>();
    plain->xml = element;
    return plain;
}

} // namespace

HitTable parse(const Xml& hits) {
    HitTable table;
    for (const Xml& element : hits.children()) {
        const auto hit = make<HitData>();
        hit->id = getString(element.find("id"));
        hit->color = getUint(element.find("color"));
        hit->platform = getBoolean(element.find("platform"));
        hit->wrapX = getUint(element.find("wrapX"));
        for (const Xml& child : element.children()) {
            const Record component = parseHit(child);
            hit->components[component->type] = component;
        }
        table[hit->id] = hit;
    }
    return table;
}

Ref<HitDataComponent> parseHit(const Xml& element) {
    const std::string type = getString(element.find("type"));
    const Record data = parseKind(type, element);
    data->type = type;
    data->visible = getString(element.child("visible"));
    data->visibles = getArray(element.child("visibles"));
    data->followProperties = getArray(element.child("visible").find("followProperties"));
    return data;
}

} // namespace game::HitParser

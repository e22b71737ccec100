#pragma once
#include "engine/engineNamespace.h"
#include "platform/base/geometry.h"

// Points as vectors; angles in radians, from the x axis toward the y axis, which points down.
namespace engine::PointUtils {

inline Point multiply(Point p, Point q) { return {p.x * q.x, p.y * q.y}; }
inline double getRadiansOfTrajectory(Point v) { return std::atan2(v.y, v.x); }
inline double getRadiansBetweenPoints(Point from, Point to) { return getRadiansOfTrajectory(to - from); }
inline Point getUnitDirectionOfAngle(double angle) { return {std::cos(angle), std::sin(angle)}; }
inline Point getUnitDirectionOfVector(Point v) { return getUnitDirectionOfAngle(getRadiansOfTrajectory(v)); }
inline Point createTrajectory(double angle, double magnitude) { return getUnitDirectionOfAngle(angle) * magnitude; }

} // namespace engine::PointUtils

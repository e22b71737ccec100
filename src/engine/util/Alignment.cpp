/*
 * Computes one object's place in a row and writes it through the reflected field of that name. A
 * null object or an unknown property is silently ignored.
 */
#include "engine/util/Alignment.h"

#include "platform/data/classes.h"

namespace engine::Alignment {

static double placeOf(Mode mode, double a, double b, int index, int count) {
    // A double, so that halving keeps the half: four objects centred on 400 with spacing 100 start
    // at 400 - 1.5 * 100 = 250.
    const double last = count - 1;
    switch (mode) {
    case LEFT: return a + index * b;
    case CENTER: return a + (index - last / 2) * b;
    case RIGHT: return a + (index - last) * b;
    case JUSTIFY: return count > 1 ? a + index * (b - a) / last : (a + b) / 2;
    }
    return a;
}

void alignAtIndex(Object* object, std::string_view property, Mode mode, double a, double b, int index, int count) {
    const Field* field = object ? fieldNamed(object->exactClass(), property) : nullptr;
    if (field) field->setNumber(object, placeOf(mode, a, b, index, count));
}

} // namespace engine::Alignment

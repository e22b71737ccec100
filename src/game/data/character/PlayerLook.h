#pragma once
#include "game/gameNamespace.h"
#include "platform/data/classes.h"

#include <optional>
#include <string>

namespace game {

// A look as it is saved: in the profile, in the closet, on the server.
class PlayerLook : public Object {
public:
    PlayerLook();
    static constexpr int FEMALE = 0, MALE = 1;

    int gender = FEMALE;
    double skinColor = notGiven, hairColor = notGiven;
    std::optional<std::string> eyeState, marks, mouth, facial, hair, pants, shirt, overpants, overshirt, item, item2,
        pack, eyes;

    std::string toJSONString() const; // Omits unset fields.
    static Ref<PlayerLook> instanceFromJSON(std::string_view json);
    std::string toString() const;
};
void describe(ClassOf<PlayerLook>&);

} // namespace game

#pragma once
#include "engine/group/DisplayGroup.h"
#include "game/gameNamespace.h"
#include "platform/data/classes.h"

namespace game::map {

// The base of things that take turns in one place of an island's page. A subclass loads its content in `load` and
// calls `loaded` when it is in.
class PageItem : public DisplayGroup {
public:
    static constexpr Kind classKind = Kind::PageItem;

    std::string islandFolder, pageFolder;
    double x = 0, y = 0; // In the page.

    void init(Container* parent = nullptr) override; // Also starts loading.
};
void describe(ClassOf<PageItem>&);

} // namespace game::map

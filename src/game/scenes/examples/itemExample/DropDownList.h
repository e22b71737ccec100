#pragma once
#include "engine/group/Group.h"
#include "game/gameNamespace.h"
#include "platform/display/Container.h"

namespace game::examples {

// A captioned list that shows its chosen entry, and unfolds at a click. A long one has pages.
class DropDownList : public Group {
public:
    DropDownList(Container& parent, Point position, const std::string& caption, std::vector<std::string> entries);
    void added() override;

    Signal<size_t> chosen; // Carries the index of the entry.

private:
    static constexpr double width = 100, rowHeight = 20;
    static constexpr size_t visibleRows = 12;

    void clicked(Entity& entity);
    void redraw();
    void addRow(std::string_view text, Color background);
    size_t shownEntries() const;

    Ref<Container> rows_ = make<Container>();
    std::vector<std::string> entries_;
    size_t selected_ = 0, firstShown_ = 0;
    bool isOpen_ = false;
};

} // namespace game::examples

#pragma once
#include "game/data/ui/ToolTipData.h"
#include "game/ui/UIView.h"

namespace game {

// Shows floating tooltips as icons, on touch devices. Its container must move with the scene.
class ToolTipView : public UIView {
public:
    static constexpr char GROUP_ID[] = "toolTipView";
    ToolTipView(Container* layer, ToolTipTable types);

    void added() override;
    void loadToolTipAsset(const Ref<Entity>& toolTip); // A type without a record or art gets no icon.

    // Returns an empty field in the style of tooltip labels, with a white outline.
    static Ref<TextField> createLabelField(const ShellApi& shell);

private:
    void toolTipLoaded(Ref<Clip> icon, const Ref<Entity>& toolTip);
    void addLabel(Clip& icon, const std::string& label);

    ToolTipTable types_;
};

} // namespace game

#pragma once
#include "engine/group/Group.h"
#include "game/dialog/dialogRecords.h"
#include "platform/data/Xml.h"
#include "platform/display/Container.h"

namespace game {

// Owns the dialog of a scene or popup: it gives the entities of its parent their lines, and carries out the actions
// that the lines set off.
class CharacterDialogGroup : public Group {
public:
    static constexpr char GROUP_ID[] = "characterDialogGroup";
    CharacterDialogGroup() { id = GROUP_ID; }

    // Joins the parent and adds the dialog systems to it. Balloons go into the container.
    void setupGroup(Group* parent, const Xml& dialogs, Container* container);

    // Returns the dialog group of that group or of its nearest ancestor that has one, else the scene's, else null.
    static Ref<CharacterDialogGroup> serving(const Group&);
    static Ref<CharacterDialogGroup> serving(const Entity& speaker);

    // The entries of the first document, and of later ones that were merged.
    DialogTable allDialogData;
    // Gives each entity that the document names its entries.
    void addAllDialog(const Xml& dialogs, bool merge = false);
    // Gives an entity the entries stored under an id, by default its own.
    void assignDialog(Entity&, std::string_view dialogId = {});

    // Carries out the line's action. One that comes first and takes time keeps the line waiting until it is over.
    // Returns the end of any other that takes time, such as the flight of a card.
    std::optional<Done> handleDialogTriggerEvent(DialogData& line);

    const Ref<Container>& container() const { return container_; }
    // Returns the area in which the speaker's balloons stay, unless that is the viewport, as it is in a popup.
    std::optional<Rectangle> cameraLimitsFor(const Entity& speaker) const;

    void destroy() override;

private:
    void giveEntries(Entity&, const Ref<DialogEntries>&);
    void languageChanged(const Xml& dialogs) { addAllDialog(dialogs); }

    Ref<Container> container_;
    bool parsed_ = false;
};

} // namespace game

/*
 * Prints posters of the avatar to a PDF and checks what is left behind in the scene. Printer
 * points the documents folder at a place of its own and supplies the poster art. A poster is a
 * group added to the scene, either directly or by a button on a card; it works for a while, writes
 * its file if it can, and removes itself. The tests therefore play some time and then compare the
 * number of groups with the number before.
 */
#include "game/cards/PrintAvatarPoster.h"
#include "game/data/profile/ProfileData.h"
#include "game/util/SkinUtils.h"
#include "support/hudLevel.h"

#include <fmt/core.h>

using namespace game;

namespace {

struct Printer : HudLevel {
    Printer() {
        const char* pictures = std::getenv("PICTURES");
        // With PICTURES set, the PDF is kept in that folder for a person to look at; otherwise it
        // goes into the level's own content.
        documents = pictures ? std::filesystem::path(pictures) : content / "documents";
        std::filesystem::create_directories(documents);
        // Must be set before anything is printed, and the folder must exist by then.
        setenv("XDG_DOCUMENTS_DIR", documents.c_str(), 1);
        draw("poster.swf", "<rect width='400' height='560' fill='#aee3f5'/>"
                           "<text id='firstName' x='20' y='60' font-size='40' data-box='360'>x</text>"
                           "<rect id='foreground' y='480' width='400' height='80' fill='#55bb66'/>");
        // The art has a text named firstName, so the profile is given a first name to go with it.
        shell->currentProfile()->avatarFirstName = "Brave";
    }
    // The environment belongs to the whole process, so the setting would otherwise reach the tests
    // that run later.
    ~Printer() { unsetenv("XDG_DOCUMENTS_DIR"); }

    bool printed() const { return std::filesystem::exists(documents / "Poster.pdf"); }

    std::filesystem::path documents;
};

} // namespace

TEST_CASE("a poster that lacks its art or its pose prints nothing, and cleans up") {
    Printer level;
    level.enter();
    // Three ways to fail: art that does not exist, a path that leads out of the content folder,
    // and good art with an unknown pose.
    for (const PosterSpec& spec : {PosterSpec{.path = "none.swf"}, PosterSpec{.path = "../../etc/passwd"},
                                   PosterSpec{.path = "poster.swf", .pose = "Levitate"}}) {
        // The scene has groups of its own, so only an equal count afterwards shows that the poster
        // has gone.
        const size_t groups = level.scene()->children().size();
        level.scene()->addChildGroup(make<PrintAvatarPoster>(spec));
        level.play(2);
        CHECK(level.scene()->children().size() == groups);
        CHECK_FALSE(level.printed());
    }
}

TEST_CASE("a card prints a poster of a posed copy of the avatar") {
    Printer level;
    std::string parameters;
    // The values are strings because a card gives them as XML. The map orders them by id, so the
    // parameters do not arrive in the order written here.
    for (const auto& [id, value] : std::map<std::string, std::string>{{"path", "poster.swf"},
                                                                      {"xpos", "200"},
                                                                      {"ypos", "380"},
                                                                      {"xscale", "3.5"},
                                                                      {"yscale", "3.5"},
                                                                      {"pose", "Proud"},
                                                                      {"frame", "15"},
                                                                      {"eyestate", "mean"},
                                                                      {"eyesrotation", "45"},
                                                                      {"mouthframe", "1"}})
        parameters += fmt::format("<param id='{}'>{}</param>", id, value);
    // The card is written before the level starts, and the player must own it before the inventory
    // is opened.
    level.writeCard("test", "poster", "dog",
                    "<buttons><btn><label>Print</label><actions><action type='printPoster'><parameters>" + parameters +
                        "</parameters></action></actions></btn></buttons>");
    level.enter();
    level.shell->getItem("poster");
    const size_t groups = level.scene()->children().size();
    level.openInventory();
    level.tapOn(level.enlarge("poster")->buttons[0]);
    level.play(3);

    REQUIRE(level.printed());
    // The first bytes show that a real PDF was written and not just an empty file.
    CHECK(level.get(level.documents / "Poster.pdf").starts_with("%PDF"));
    CHECK(level.scene()->children().size() == groups);
    // Pose, eyes and mouth are set on a copy, so the player's own avatar must not have taken on
    // the poster's mouth.
    CHECK_FALSE(SkinUtils::hasSkinValue(level.shell->player, "mouth", "angry"));
}

TEST_CASE("a wide image is a poster too") {
    Printer level;
    // The image is twice as wide as it is high, unlike the upright art above, and is a plain PNG
    // without any named parts.
    platform::Pixels image(600, 300);
    platform::writePng(level.content / "assets/wide.png", image);
    level.enter();
    level.scene()->addChildGroup(
        make<PrintAvatarPoster>(PosterSpec{.path = "wide.png", .x = 150, .y = 200, .scaleX = 2, .scaleY = 2}));
    // Waits at most three seconds and goes on as soon as the file is there.
    CHECK(level.within(3, [&] { return level.printed(); }));
}

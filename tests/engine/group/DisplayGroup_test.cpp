/*
 * Follows a display group from the names of its files to its removal. The first test derives
 * folders from a registered class name. The second writes a small piece of art to a temporary
 * disk, loads it through a view and counts pictures before and after, so that a view which keeps
 * one alive is noticed. Its subcases are separate runs of the whole test, each with a new disk,
 * game and view.
 */
#include "art-compiler/svg/svg.h"
#include "art-compiler/writer/writer.h"
#include "engine/data/display/BitmapWrapper.h"
#include "engine/util/DisplayPositions.h"
#include "engine/util/GroupUtils.h"
#include "game/ui/UIView.h"
#include "platform/base/census.h"
#include "platform/data/classes.h"
#include "platform/display/Bitmap.h"
#include "support/box.h"
#include "support/disk.h"
#include "support/game.h"
#include "support/wait.h"

#include <doctest/doctest.h>

using namespace game;

namespace {

struct Kitchen : DisplayGroup {};
// The folder comes from this registered name, not from the C++ type:
// "game.scenes.family.house.Kitchen" loses its first and last part and becomes
// "scenes/family/house/".
void describe(ClassOf<Kitchen>& c) { c.named("game.scenes.family.house.Kitchen").kind(Kind::Scene); }

struct Diary : Object {
    int ready = 0;
    void note() { ++ready; }
};

// Adds up the live objects of each class with "Bitmap" in its name, so wrappers count as well as
// the bitmaps themselves.
int livePictures() {
    int live = 0;
    for (const ClassCount& row : census())
        if (readableName(*row.of->type).find("Bitmap") != std::string::npos) live += row.live;
    return live;
}

} // namespace

TEST_CASE("a group's files lie in the folder of its class, unless a name begins elsewhere") {
    registerClasses<Kitchen>();
    TestGame game;
    auto group = game.shell->groupManager()->create<Kitchen>();
    group->groupPrefix = GroupUtils::generateGroupPrefixFromClassPath(*group);
    struct Case {
        const char* name;
        Url from;
        const char* path;
    };
    // A relative name gets the group's folder, below "data" for XML and below "assets" for others,
    // and ".swf" if it has no ending. An absolute name gets only "assets", after GROUP_PREFIX is
    // replaced. A whole one stays as it is.
    for (const Case& c : {Case{"scene.xml", Url::Relative, "data/scenes/family/house/scene.xml"},
                          {"pot.jpg", Url::Relative, "assets/scenes/family/house/pot.jpg"},
                          {"pot", Url::Relative, "assets/scenes/family/house/pot.swf"},
                          {"GROUP_PREFIX/pot.jpg", Url::Absolute, "assets/scenes/family/house/pot.jpg"},
                          {"ui/close.swf", Url::Absolute, "assets/ui/close.swf"},
                          {"scenes/shared/dialog.xml", Url::Whole, "scenes/shared/dialog.xml"}})
        CHECK(group->getFullUrl(c.name, c.from) == c.path);
}

TEST_CASE("a view from one file of art is ready once, and leaves nothing behind") {
    const Disk disk;
    const auto art = art::readSvg(R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><g id="title"/></svg>)");
    Disk::put(disk.content / "assets/quiz/quiz.swf", art::writeClip(*art));
    TestGame game(1136, 640);
    Ref<Container> layer = game.shell->screenManager()->overlayContainer;
    auto diary = make<Diary>();
    // Taken before the view exists, and compared after the block below has released the view and
    // its turn.
    const int before = livePictures();
    {
        Turn turn;
        auto view = make<UIView>(layer.get());
        view->groupPrefix = "quiz/";
        view->ready.add(diary.get(), &Diary::note);
        game.shell->groupManager()->add(view);

        SUBCASE("with its art") {
            view->screenAsset = "quiz.swf";
            view->load();
            // Loading is asynchronous: nothing is ready when load returns, even for a local file.
            CHECK(diary->ready == 0);
            REQUIRE(waitUntil([&] { return diary->ready > 0; }));
            CHECK(view->screen->parent() == view->groupContainer);

            Ref<Container> content = view->screen->add(box({10, 0, 480, 320}));
            view->letterbox(content, Rectangle{10, 0, 480, 320});
            // 480 by 320 is doubled to fill the height of 640, giving 960 by 640. The 1,136 of the
            // screen leave 176, so 88 on each side, and the content's own offset of 10 is
            // cancelled.
            CHECK(content->bounds(view->screen) == Rectangle{88, 0, 960, 640});
            DisplayObject* bars = view->screen->childAt(2);
            // The left bar covers x up to 88, so 87 is painted and 89 is not.
            CHECK(bars->paintedAt({87, 300}));
            CHECK(!bars->paintedAt({89, 300}));

            // This container does not belong to the view, but the view made the bitmap in it and
            // so disposes of its pixels on removal.
            Ref<Container> elsewhere = layer->add(make<Container>());
            auto made = view->convertToBitmap(elsewhere->add(box(50, 50)));
            Ref<Surface> pixels = made->bitmap->surface();
            view->remove();
            CHECK(pixels->disposed());
            // What is left is the container added by the test; the view has taken its own away.
            CHECK(layer->numChildren() == 1);
            // The bitmap still hangs in the test's container and would otherwise be counted at the
            // end.
            layer->removeAll();
        }
        SUBCASE("without one it waits for its maker") {
            // Without a screenAsset load does not announce readiness, which is left to whoever
            // builds the view.
            view->load();
            Loop::pass();
            CHECK(diary->ready == 0);
            view->remove();
        }
        SUBCASE("removed while loading, it never becomes ready") {
            view->screenAsset = "quiz.swf";
            view->load();
            view->remove();
            // The wait is expected to run out. A load that finished after the removal would raise
            // the count.
            CHECK(!waitUntil([&] { return diary->ready > 0; }, 1));
        }
    }
    CHECK(livePictures() == before);
}

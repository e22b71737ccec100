// The chat and emote views in a shared scene.
#include "game/components/character/RigCharacter.h"
#include "game/dialog/Talk.h"
#include "game/multiplayer/Chat.h"
#include "game/multiplayer/Emotes.h"
#include "game/multiplayer/SFSceneGroup.h"
#include "game/multiplayer/SFScenePlayer.h"
#include "game/multiplayer/chatComponents.h"
#include "game/proxy/ITrackingManager.h"
#include "game/util/SkinUtils.h"
#include "support/sharedLevel.h"

#include <climits>
#include <fmt/format.h>

using namespace game;

namespace {

using Lines = std::vector<std::string>;

// A scene that notes which of its operations are called. wave takes a player and a text, as a chat
// button passes them; bow takes nothing and so does not fit.
class WavingLevel : public AvatarLevel::Level {
public:
    void wave(Entity* other, const std::string& how) {
        waves.push_back(other->get<SFScenePlayer>()->user->name + " " + how);
    }
    void bow() { waves.push_back("bow"); }
    Lines waves;
};

struct TrackedEvents : ITrackingManager {
    void track(const std::string& event, const Fields& fields) override {
        // Other events are dropped, so that tests can compare the whole list with what the chat
        // has tracked.
        if (event.starts_with("Chat")) lines.push_back(event + "/" + fields.choice + "/" + fields.subchoice);
    }
    void trackPageView(const std::string&, const std::string&) override {}
    Lines lines;
};

// The player shares a scene with Ann.
struct ChatLevel : SharedLevel {
    explicit ChatLevel(Device device = TOUCH, Point window = {960, 640}) : SharedLevel(device, window) {
        // The class registry outlives a level, and many tests build one, so the class is
        // registered only the first time. Only wave and bow are listed as operations.
        if (!classOf<WavingLevel>.data)
            ClassOf<WavingLevel>()
                .named("game.scenes.test.level.WavingLevel")
                .kind(Kind::Scene)
                .operation<&WavingLevel::wave>("wave")
                .operation<&WavingLevel::bow>("bow");
        sceneClass = "game.scenes.test.level.WavingLevel";
        shell->addManager<ITrackingManager>(tracked);
    }

    // The subjects, if any, are those of the scene's own chat file.
    void share(const std::string& subjects = "") {
        // The file has to be in place before the scene is shared. Without subjects none is
        // written, and the chat offers just its general ones.
        if (!subjects.empty()) put(content / "data/scenes/test/level/chat.xml", "<chat>" + subjects + "</chat>");
        SharedLevel::share();
        meet("ann", 700);
        // Known only once Ann is in the room; sent() needs it to tell her from others.
        annId = idOf("ann");
    }
    Ref<Chat> chat() const { return shared->chat(); }
    Ref<Emotes> emotes() const { return shared->emotes(); }
    Ref<Entity> annHere() const { return remote("ann"); }

    void annSays(int subject, int id, int type) {
        act("ann", "C",
            KeyedObject().putInt("TU_ID", me()->id).putInt("CS", subject).putInt("CI", id).putInt("CT", type));
    }
    // Returns the actions that the player has sent since the last call, without their stamps.
    Lines sent() {
        // Brings in requests that are still under way, so that an empty result means nothing was
        // sent.
        flush();
        const auto requests = rooms.requests("A", me()->name);
        Lines lines;
        // The room returns all requests since the start; `reported` remembers across calls how
        // many have been handed out already.
        for (; reported < requests.size(); ++reported) {
            const KeyedObject& action = requests[reported].params;
            // Although the result leaves the stamp out, each action must have one.
            CHECK(action.getLong("t"));
            std::string line = *action.getText("AT");
            // Player ids are replaced by words, as in "C ann 0 4 1": a chat line for Ann with
            // subject 0, id 4 and type 1.
            if (const auto target = action.getInt("TU_ID"))
                line += *target == me()->id ? " me" : *target == annId ? " ann" : " ?";
            if (const auto text = action.getText("M")) line += " " + *text;
            for (const char* key : {"CS", "CI", "CT"})
                if (const auto number = action.getInt(key)) line += fmt::format(" {}", *number);
            lines.push_back(line);
        }
        return lines;
    }

    // --- What is on screen
    void open() {
        // The 1.3 s let the balloons come to rest; a click aimed at art that is still moving could
        // miss.
        chat()->openChat(annHere());
        play(1.3);
    }
    Ref<Container> chatArt(std::string_view name) const { return chat()->screen->child<Container>(name); }
    Ref<Container> emoteArt(std::string_view name) const { return emotes()->screen->child<Container>(name); }
    static std::string textIn(const Container& art) {
        // Looks at direct children only and returns the first text field's content, or an empty
        // string if there is none.
        for (const Ref<DisplayObject>& child : art.children())
            if (const auto* field = dynamic_cast<TextField*>(child.get())) return field->text();
        return "";
    }
    std::vector<Ref<Container>> optionArt() const {
        std::vector<Ref<Container>> found;
        // A hidden menu offers nothing, even if its children are still there.
        if (!chatArt("msg_menu")->visible()) return found;
        // An option is a container with a text directly inside it, which leaves out the menu's
        // other parts, such as its background.
        for (const Ref<DisplayObject>& child : chatArt("msg_menu")->children())
            if (auto* art = dynamic_cast<Container*>(child.get()); art && !textIn(*art).empty()) found.push_back(art);
        return found;
    }
    Lines options() const {
        Lines texts;
        for (const Ref<Container>& art : optionArt()) texts.push_back(textIn(*art));
        return texts;
    }
    std::string message() const { return chatArt("msg_recieved")->visible() ? textIn(*chatArt("msg_recieved")) : ""; }

    void click(const DisplayObject* art) {
        // Stops the test if the art is hidden, because a tap on its place would hit whatever lies
        // there instead.
        REQUIRE(art->visible());
        clickAt(art->stageBounds().center());
    }
    void clickAt(Point stagePoint) {
        // A mouse is over a button before it presses it, so the pointer moves first and the step
        // lets the view notice; a finger has no such phase.
        if (!touch) pointer.move(stagePoint);
        step();
        tapScreen(stagePoint);
        play(1.3);
    }
    void choose(const std::string& text) {
        const auto all = optionArt();
        // The whole text must match, and the test stops if no option shows it.
        const auto found = std::ranges::find_if(all, [&](const Ref<Container>& art) { return textIn(*art) == text; });
        REQUIRE(found != all.end());
        click(*found);
    }
    void checkReachable(const DisplayObject& art) const {
        // The box is measured in the overlay's own units, the ones the viewport's size is given
        // in, so the minimum of 44 does not depend on the window's pixels.
        const Rectangle box = art.bounds(scene()->overlayContainer);
        CHECK(std::min(box.width, box.height) >= 44);
        CHECK(std::min(box.x, box.y) >= 0);
        CHECK(box.x + box.width <= shell->viewportWidth);
        CHECK(box.y + box.height <= shell->viewportHeight);
    }

    // Initialized before the constructor's body runs, which hands it to the shell.
    const Ref<TrackedEvents> tracked = make<TrackedEvents>();
    int annId = 0;
    size_t reported = 0;
};

// Messages are known by their id, replies by their place in the list: "Where?" is 1, "Got it!" 2
// and "Oops!" 3. A replyId names the message that a reply answers. Reordering the replies would
// change the numbers that the tests expect.
constexpr char ballSubject[] =
    "<subject id='Ball'><msg id='4'>Catch!</msg><msg id='5'>Look!</msg>"
    "<reply replyId='5'>Where?</reply><reply replyId='4'>Got it!</reply><reply replyId='4'>Oops!</reply></subject>";
// In the order of the ring, clockwise; the emotes and offsets in the test of the ring are matched
// by index.
constexpr const char* emoteIcons[] = {"icon_laugh", "icon_smile", "icon_cry", "icon_tired", "icon_angry", "icon_crazy"};

} // namespace

TEST_CASE("chat view: a subject and then a message are chosen, and the room is told") {
    for (const auto device : {AvatarLevel::TOUCH, AvatarLevel::MOUSE}) {
        ChatLevel level(device);
        level.share(ballSubject);
        const Point before = level.position();
        level.open();
        // Opening the chat already tells the room something: an action "T" with the player's own
        // id.
        CHECK(level.sent() == Lines{"T me"});
        CHECK(level.message() == "");
        // The scene's own subject stands before the general ones and so gets the number 0, which
        // the sent line below contains.
        CHECK(level.options() == Lines{"Ball", "Hello", "Feelings", "Animals", "Food", "Play", "Goodbye"});
        CHECK_FALSE(level.chatArt("backButton")->visible());
        level.picture("chat-subjects");

        level.choose("Food");
        CHECK(level.options().size() == 3);
        level.picture("chat-messages");
        // The back button leads from the messages to the subjects. Looking around like this must
        // send nothing, though each subject chosen is tracked.
        level.click(level.chatArt("backButton"));
        level.choose("Ball");
        CHECK(level.sent().empty());
        level.choose("Catch!");

        // Choosing the message sends it and closes the view: 0 is the subject Ball, 4 the id of
        // "Catch!" and 1 a message. The "CA" ends what the "T" at the opening began.
        CHECK(level.sent() == Lines{"C ann 0 4 1", "CA me"});
        CHECK(level.options().empty());
        // None of the clicks may reach the scene behind the view, where they would make the avatar
        // walk.
        CHECK(level.position().x == before.x);
        CHECK(level.tracked->lines == Lines{"ChatClickedTarvo/" + level.shell->sceneName + "/", "ChatSubject/Food/",
                                            "ChatSubject/Ball/", "ChatText/Catch!/Ball"});
    }
}

TEST_CASE("chat view: a message can be answered, and a reply cannot") {
    ChatLevel level;
    level.share(ballSubject);
    level.annSays(0, 4, 1);
    level.open();
    CHECK(level.message() == "Catch!");
    CHECK(level.options().front() == "Reply");

    // Message 5 arrives while 4 is on screen. If the view used the newest message, it would offer
    // "Where?" here.
    level.annSays(0, 5, 1); // The replies are those to the message that is shown.
    level.choose("Reply");
    CHECK(level.options() == Lines{"Got it!", "Oops!"});
    level.picture("chat-replies");
    level.choose("Oops!");
    // "Oops!" is the third reply of the subject, hence 3, although it is the second one offered;
    // the final 2 marks a reply.
    CHECK(level.sent() == Lines{"T me", "C ann 0 3 2", "CA me"});

    // Type 2 makes this a reply, so the same id 1 now means "Where?", and the menu starts with a
    // subject instead of "Reply".
    level.annSays(0, 1, 2);
    level.open();
    CHECK(level.message() == "Where?");
    CHECK(level.options().front() == "Ball");
}

TEST_CASE("chat view: the portraits wear the current looks, and the other player's speaks the message") {
    ChatLevel level;
    level.share();
    level.annSays(0, 1, 1);
    // The crown is put on after the avatar has entered, so a portrait built from the look at entry
    // would lack it.
    REQUIRE(level.ends(SkinUtils::setSkinPart(level.player(), "facial", "crown")));
    level.open();
    const Ref<Entity> own = level.chat()->getEntityById("player"), other = level.chat()->getEntityById("target");
    CHECK(SkinUtils::hasSkinValue(own, "facial", "crown"));
    CHECK(SkinUtils::hasSkinValue(other, "shirt", SkinUtils::getLookAspect(level.annHere(), "shirt")));
    CHECK_FALSE(other->get<RigCharacter>()->costumizable);
    CHECK(SkinUtils::hasSkinValue(other, "mouth", "talk"));
    level.picture("chat-reply-first");
    // The mouth still talks when open() returns, 1.3 s after the start, and must have stopped two
    // seconds later.
    level.play(2);
    CHECK_FALSE(SkinUtils::hasSkinValue(other, "mouth", "talk"));
}

TEST_CASE("chat view: a last message that names nothing opens the menu alone") {
    ChatLevel level;
    level.share();
    // Subjects beyond either end of the list, and an id far below the first. The test does not
    // close the chat between the cases, so openChat has to cope with a view that is open.
    const int cases[][3] = {{99, 1, 1}, {-1, 1, 1}, {0, INT_MIN, 1}, {INT_MAX, 1, 2}};
    for (const auto& [subject, id, type] : cases) {
        level.annSays(subject, id, type);
        level.open();
        CHECK(level.message() == "");
        CHECK(level.options().front() == "Hello");
    }
}

TEST_CASE("chat view: an empty menu can be left, and closing frees the player and brings the HUD back") {
    ChatLevel level;
    level.share("<subject id='Nothing'/>");
    const Ref<DisplayObject> hudButton = level.artOf(level.hud()->getButtonById(Hud::HUD));
    level.open();
    // The HUD's button has left the screen through the top edge.
    CHECK(hudButton->stageBounds().bottom() < 0);
    // A subject without messages hides the menu, so the back button is the only way back to the
    // subjects.
    level.choose("Nothing");
    CHECK_FALSE(level.chatArt("msg_menu")->visible());
    level.click(level.chatArt("backButton"));
    // A click on the menu's portrait counts as one on the view and not on the background, so it
    // must not close the chat.
    level.click(level.chatArt("msg_menu.portrait"));
    CHECK(level.chat()->isOpen());

    // doctest runs the whole test again for each subcase, so each way of closing starts from a new
    // level and meets the same checks below.
    SUBCASE("by the close button") { level.click(level.chatArt("closeButton")); }
    SUBCASE("by the background") { level.clickAt({40, 500}); }
    CHECK(level.sent() == Lines{"T me", "CA me"});
    // The avatar is still where it started: the click that closed the view did not also send it
    // walking.
    CHECK(level.position().x == 500);
    level.openMenu();
    CHECK(level.hud()->isOpen());
}

TEST_CASE("chat view: a button calls only an operation that the scene lists for a player and a text") {
    ChatLevel level;
    // With 70 characters the text is longer than the 64 that are tracked.
    const std::string longText(70, 'x');
    level.share("<subject id='Do'><msg id='1' button='Wave' handler='wave' param='left'>" + longText +
                "</msg><msg id='2' button='Bow' handler='bow'>Hm.</msg>"
                "<msg id='3' button='End' handler='destroy'>Bye.</msg></subject>");
    // "destroy" is not listed by the scene, "bow" is listed but takes no player and text, and
    // "wave" fits. It comes last because the final check looks at the last tracked line.
    for (const char* label : {"End", "Bow", "Wave"}) {
        level.open();
        level.choose("Do");
        level.picture("chat-buttons");
        level.choose(label);
        // Thinking, the line and the end of the chat are sent for each button, whether or not its
        // handler is called.
        CHECK(level.sent().size() == 3);
    }
    // "ann" is the player to whom the line was sent, and "left" comes from the message's param.
    CHECK(static_cast<WavingLevel*>(level.scene())->waves == Lines{"ann left"});
    CHECK(level.tracked->lines.back() == "ChatText/" + longText.substr(0, 64) + "/Do");
}

TEST_CASE("chat view: it outlasts the other player and the connection") {
    ChatLevel level;
    level.share(ballSubject);
    level.annSays(0, 4, 1);
    level.open();
    SUBCASE("the other player leaves") { level.others["ann"]->disconnect(); }
    // Destroys the server with its connections, so the room ends without a farewell.
    SUBCASE("the server dies") { level.rooms.server = nullptr; }
    // The test goes on only once Ann's character is gone, so the reply is chosen for somebody who
    // is no longer there.
    REQUIRE(level.until([&] { return !level.annHere(); }));
    level.play(1);
    level.choose("Reply");
    level.choose("Got it!");
    CHECK_FALSE(level.chat()->isOpen());
}

TEST_CASE("chat view: chatting leaves nothing behind, and neither does a view that is removed while it is open") {
    ChatLevel level;
    level.share(ballSubject);
    const auto entitiesAfterChat = [&] {
        level.open();
        level.choose("Ball");
        level.choose("Look!");
        // The number of entities alive once a chat is over.
        return classOf<Entity>.live;
    };
    // The first chat sets the mark, so that what is created once, on first use, does not count as
    // a leak.
    const auto first = entitiesAfterChat();
    CHECK(entitiesAfterChat() == first);

    level.open();
    // Removes the view's whole group while it holds the input. The HUD must then open and close,
    // and a tap must make the avatar walk, or something has stayed locked.
    level.scene()->removeGroup(level.shared);
    level.play(1);
    level.openMenu();
    CHECK(level.hud()->isOpen());
    level.openMenu();
    level.tap({800, 560});
    CHECK(level.within(2, [&] { return level.position().x > 550; }));
}

TEST_CASE("chat view: without its art it stays closed, and what others say is still understood") {
    ChatLevel level;
    // Must happen before the scene is shared, so that the art is already missing when the view is
    // loaded.
    std::filesystem::remove(level.content / "assets/scenes/home/arcade/chat/chat_option.swf");
    level.share(ballSubject);
    level.open();
    CHECK(level.sent().empty());
    level.annSays(0, 4, 1);
    // The message is looked up in the chat's data as it arrives, so it needs no view.
    CHECK(level.annHere()->get<SFScenePlayer>()->last_msg_object->msg == "Catch!");
}

TEST_CASE("chat and emote views: all that can be tapped is large enough and on screen") {
    // Three shapes of window, 4:3, 16:9 and 7:3, since the layout has to fit the narrowest and the
    // widest alike.
    for (const Point window : {Point{1024, 768}, Point{1280, 720}, Point{1680, 720}}) {
        CAPTURE(window.x);
        ChatLevel level(AvatarLevel::TOUCH, window);
        level.share("<subject id='One'><msg id='1'>This message is so very long that it needs more than two lines of "
                    "the balloon.</msg>"
                    "</subject><subject id='Two'/><subject id='Three'/>");
        // The faces can be seen and measured only while the ring is spread.
        level.click(level.emoteArt("button_emotes"));
        level.checkReachable(*level.emoteArt("button_emotes"));
        for (const char* icon : emoteIcons) level.checkReachable(*level.emoteArt(icon));
        level.picture(fmt::format("emotes-{}", window.x));

        level.annSays(0, 1, 1);
        level.open();
        level.picture(fmt::format("chat-long-{}", window.x));
        // "Reply", the scene's three subjects and the six general ones, the fullest menu that this
        // test can bring about.
        CHECK(level.options().size() == 10);
        for (const Ref<Container>& option : level.optionArt()) level.checkReachable(*option);
        level.checkReachable(*level.chatArt("msg_recieved.bg"));
        // The back button is hidden while the subjects are shown, so one has to be chosen before
        // it can be measured.
        level.choose("Goodbye");
        for (const char* button : {"closeButton", "backButton"}) level.checkReachable(*level.chatArt(button));
    }
}

TEST_CASE("chat view: at a low quality the balloons do not move") {
    ChatLevel level;
    level.share();
    PerformanceUtils::qualityLevel = 40;
    // open() would play 1.3 s at once; here the balloon must already be in its final place after a
    // single step.
    level.chat()->openChat(level.annHere());
    level.step();
    const Rectangle first = level.chatArt("msg_menu.bg")->stageBounds();
    level.play(1.3);
    CHECK(level.chatArt("msg_menu.bg")->stageBounds() == first);
    CHECK(first.center().x == doctest::Approx(480));
}

TEST_CASE("emotes view: the faces spread clockwise from the upper left, and each sends its emote") {
    ChatLevel level(AvatarLevel::MOUSE);
    level.share();
    const char* animations[] = {"Laugh", "Proud", "Cry", "SitSleepLoop", "Angry", "RobotDance"};
    // Offsets from the centre of the 960 by 640 stage, at 480 and 320, with y growing downwards:
    // the first face lies at 405 and 190.
    const Point offsets[] = {{-75, -130}, {75, -130}, {150, 0}, {75, 130}, {-75, 130}, {-150, 0}};
    for (int i = 0; i < 6; ++i) {
        CAPTURE(i);
        const Ref<Container> icon = level.emoteArt(emoteIcons[i]);
        // Choosing a face folds the ring again, so it is spread anew for each one.
        level.click(level.emoteArt("button_emotes"));
        CHECK(std::round(icon->x()) == 480 + offsets[i].x);
        CHECK(std::round(icon->y()) == 320 + offsets[i].y);
        level.click(icon);
        CHECK(level.sent() == Lines{std::string("E ") + animations[i]});
        CHECK_FALSE(icon->visible());
    }
    CHECK(level.position().x == 500);
}

TEST_CASE("emotes view: the ring folds without sending") {
    ChatLevel level;
    level.share();
    const Ref<Container> button = level.emoteArt("button_emotes");
    level.click(button);
    // Makes sure that the ring is spread; otherwise the final checks would pass without anything
    // having folded it.
    REQUIRE(level.emotes()->isSpread());

    SUBCASE("by its button") { level.click(button); }
    SUBCASE("by the background") { level.clickAt({40, 500}); }
    SUBCASE("by a face, while the avatar is in the air") {
        level.player().put({500, 100});
        // The click must come while the avatar is falling, when no emote may be sent, though the
        // ring still folds.
        REQUIRE(level.within(1, [&] { return level.state() == "fall"; }));
        level.click(level.emoteArt("icon_laugh"));
    }
    SUBCASE("by the HUD") {
        level.openMenu();
        CHECK_FALSE(button->visible());
        // A second call closes the menu, which has to bring the button back.
        level.openMenu();
    }
    SUBCASE("by the inventory") {
        level.openInventory();
        CHECK_FALSE(button->visible());
        level.inventory()->close();
        level.play(2);
    }
    SUBCASE("by the chat") {
        level.open();
        CHECK_FALSE(button->visible());
        level.chat()->closeChat();
        // Throws away what opening and closing the chat has sent, so that the check at the end is
        // about emotes alone.
        level.sent();
    }
    CHECK_FALSE(level.emoteArt("icon_laugh")->visible());
    CHECK(button->visible());
    CHECK(level.sent().empty());
}

TEST_CASE("emotes view: statements, thoughts and invitations reach the room") {
    ChatLevel level;
    level.share();
    Entity& icon = *level.emotes()->groupEntity();
    // The three are called directly, without their views, so only what they send is tested.
    level.emotes()->runStatement();
    level.emotes()->onThink(icon, "cake");
    level.emotes()->onGameIcon(icon, level.annId, "memory");
    // An invitation carries its addressee and the name of the game, whereas a statement and a
    // thought go out without an addressee.
    CHECK(level.sent() == Lines{"S Hello World!", "T cake", "GI ann memory"});
}

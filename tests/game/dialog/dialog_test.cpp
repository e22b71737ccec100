/*
 * Characters are made to talk in a small scene, and the tests watch what a player would notice:
 * balloons, mouths, sounds and who speaks when. Most tests build a Chat from the lines of Rita and
 * Zak, start talk by a tap or by say, let time pass, and then look at the balloons and at the list
 * of lines that have ended. A Done stands for a whole talk, with its answers and links, and is
 * used to wait for its end. Nothing moves on unless a test lets time pass, so the order of taps
 * and waits is part of what is tested.
 */
#include "../../platform/sound/tone.h"
#include "engine/components/Audio.h"
#include "engine/components/Children.h"
#include "engine/components/Display.h"
#include "game/components/motion/CharacterWander.h"
#include "game/components/skin/Eyes.h"
#include "game/components/skin/SkinPart.h"
#include "game/components/timeline/Timeline.h"
#include "game/dialog/Dialog.h"
#include "game/dialog/DialogParser.h"
#include "game/dialog/WordBalloon.h"
#include "game/items/ItemGroup.h"
#include "game/managers/LanguageManager.h"
#include "game/scene/afterwards.h"
#include "game/scene/asking.h"
#include "game/util/CharUtils.h"
#include "game/util/SkinUtils.h"
#include "platform/display/TextField.h"
#include "support/avatarLevel.h"

using namespace game;

namespace {

using Lines = std::vector<std::string>;

// Rita stands at 800 and Zak off screen at 1900. It records every line that ends.
struct Chat : AvatarLevel {
    struct Ear : Object {
        Lines lines;
        // Only the text is kept, in the order in which lines end. A line that is cut off by
        // another does not show up here, which several tests rely on.
        void heard(DialogData& line) { lines.push_back(line.dialog); }
    };

    // Both files must be written before enter(), and the ear can be added only after it, when the
    // characters and their dialogs exist. The lines are pasted into the XML as they are, so they
    // must be well-formed.
    explicit Chat(const std::string& rita, const std::string& zak = "") : AvatarLevel(MOUSE, 30) {
        file("npcs.xml",
             "<npcs><npc id='rita'><position><x>800</x><y>600</y></position><direction>right</direction><skin/></npc>"
             "<npc id='zak'><position><x>1900</x><y>600</y></position><skin/></npc></npcs>");
        file("dialog.xml", "<dialogs><npc id='rita'>" + rita + "</npc><npc id='zak'>" + zak + "</npc></dialogs>");
        enter();
        for (const char* id : {"player", "rita", "zak"}) dialog(id)->complete.add(ear.get(), &Ear::heard);
    }
    Ref<Dialog> dialog(std::string_view id) const { return character(id)->get<Dialog>(); }
    // The order matters to the callers: the player's balloons come first, then Rita's, then Zak's.
    // With three questions up, index 0 is the lowest and index 2 the highest, and a line of Rita's
    // comes after them at the back. A character who has been removed, or who has no children, is
    // passed over.
    std::vector<Ref<Entity>> balloons() const {
        std::vector<Ref<Entity>> all;
        for (const char* id : {"player", "rita", "zak"})
            if (const auto children = character(id) ? character(id)->get<Children>() : nullptr)
                for (const auto& child : children->children)
                    if (child->has<WordBalloon>()) all.emplace_back(child);
        return all;
    }
    // The child "bg" is the box and "tf" the text in it. The result is in stage coordinates and
    // can go straight to pointer.tap, whereas a place in the scene must pass through sceneToStage
    // first.
    static Rectangle boundsOf(const Ref<Entity>& balloon, std::string_view child) {
        return balloon->get<Display>()->object<Container>()->getChildByName(child)->stageBounds();
    }

    Ref<Ear> ear = make<Ear>();
};

// The three differ on purpose: the first has a plain answer, the second sets off an event and its
// answer leads on to a line of Zak's, and the third has no answer.
constexpr char threeQuestions[] =
    "<conversation id='ask'><e><question>Who?</question><answer>Me.</answer></e>"
    "<e><question triggerEvent='triggerEvent' triggerEventArgs='asked, true'>When?</question>"
    "<answer link='bye' linkEntityId='zak'>Now.</answer></e>"
    "<e><question>Why?</question></e></conversation>";

} // namespace

TEST_CASE("a dialog file files its entries by id or event, and resolves keys and recordings") {
    SceneGame game;
    game.shell->sceneName = "MainStreet";
    game.shell->setPreferredLanguage("en");
    game.shell->currentProfile()->gender = "female";
    game.shell->languageManager()->add("island.mainStreet.text3", "Hello.");
    // Two statements have neither id nor event, and the later one becomes "default". The statement
    // with both is filed under its id alone.
    const DialogTable table = DialogParser(*game.shell).parse(Xml::read(R"(<d><npc id="a">
        <statement>first</statement><statement>text3</statement>
        <statement id="x" event="e" audioUrl="playerMA_hi.mp3" triggerEvent="giveItem" triggerEventArgs=" p , q ">a text</statement>
        <statement triggeredByEvent="bell">shared.text9</statement>
        <conversation id="ask"><e><question>A</question></e><e><question>B</question><answer>b</answer></e></conversation>
        </npc></d>)"));
    const auto line = [&](const char* key) { return static_cast<DialogData*>(table["a"]->entries[key].get()); };
    // The bare key "text3" is completed with the name of the scene to island.mainStreet.text3. The
    // key of the next check already names its group, and as it has no translation here, the
    // completed key itself is the text.
    CHECK(line("default")->dialog == "Hello.");
    CHECK(line("bell")->dialog == "island.shared.text9");
    CHECK(!table["a"]->entries.has("e"));
    CHECK(line("x")->dialog == "a text");
    // The girl's recording takes the place of the boy's, MA becoming FA, and the folder of the
    // language is put in front.
    CHECK(line("x")->audioUrl == "en/playerFA_hi.mp3");
    CHECK(line("x")->triggerEvent->args == Lines{"p", "q"});
    const auto& questions = static_cast<Conversation*>(table["a"]->entries["ask"].get())->questions;
    // The questions are kept in reverse: B, which has the answer, is at the front and A at the
    // back.
    CHECK(questions.front().answer->id == "askanswer1");
    CHECK(questions.back().question->dialog == "A");
}

TEST_CASE("a tap on a character walks up to it; it turns and talks, and its line stays until it has been read") {
    Chat chat("<statement>Good morning</statement>");
    chat.tap({800, 550});
    REQUIRE(chat.within(4, [&] { return !chat.balloons().empty(); }));
    // Rita stands at 800, so the player stops about 120 short of her.
    CHECK(std::abs(chat.position().x - 680) < 30);
    // The file has her look right, but the player comes from her left. A positive scale means that
    // she has turned to him.
    CHECK(chat.character("rita")->get<Spatial>()->scaleX > 0);
    const auto mouth = [&] { return SkinUtils::getSkinPart(chat.character("rita"), "mouth"); };
    chat.play(1.5);
    CHECK(mouth()->value().text() == "talk");
    // Now 1.9 seconds have passed: the mouth has gone back to its lasting shape, but the line has
    // not ended. Both subcases start from this moment, as doctest runs the test from the top for
    // each of them.
    chat.play(0.4);
    CHECK(mouth()->isPermanent());
    CHECK(chat.ear->lines.empty());
    SUBCASE("a reader takes his time") { chat.play(0.5); }
    SUBCASE("whoever has read it taps") {
        // This tap is well away from Rita, so it doesn't ask her again; it only ends the line
        // sooner.
        chat.tap({1100, 400});
        chat.play(0.2);
    }
    CHECK(chat.ear->lines == Lines{"Good morning"});
    CHECK(!chat.dialog("rita")->speaking);
}

TEST_CASE("the player who taps somebody stops where he hides nobody, and from where he can be answered") {
    struct Case {
        const char* name;
        Point host;
        double neighbour, from;
        double least, most; // Where he may stop.
    };
    constexpr double none = 1900;
    // The usual place is 120 from the host on the player's side, for example 1000 - 120 = 880.
    // Somebody at 860 would be hidden there, so the player goes round to about 1120. Somebody at
    // 760 is far enough behind and changes nothing. In the fourth case he starts on the right of
    // the host but has to end on the left, near 1940 - 120 = 1820.
    const Case cases[] = {
        {"nobody is in the way", {1000, 600}, none, 500, 855, 905},
        {"a third person stands at the usual place", {1000, 600}, 860, 500, 1085, 1150},
        {"the third person follows a step behind", {1000, 600}, 760, 500, 840, 905},
        {"the scene ends behind the speaker", {1940, 600}, 500, 1975, 1790, 1860},
        {"the speaker sits on a lifeguard's chair", {1000, 440}, none, 500, 840, 905},
    };
    for (const Case& test : cases) {
        CAPTURE(test.name);
        AvatarLevel level;
        level.file("npcs.xml", fmt::format("<npcs><npc id='rita'><position><x>{}</x><y>{}</y></position><skin/></npc>"
                                           "<npc id='zak'><position><x>{}</x><y>600</y></position><skin/></npc></npcs>",
                                           test.host.x, test.host.y, test.neighbour));
        level.file("dialog.xml", "<dialogs><npc id='rita'><statement>Hello.</statement></npc></dialogs>");
        level.enter();
        level.player().standAt({test.from, AvatarLevel::ground});
        level.play(1);
        // Here y grows downwards, so the tap lands 45 above the host's position, on the body.
        level.tap(test.host - Point{0, 45});
        CHECK(level.within(4, [&] { return level.character("rita").isSpeaking(); }));
        CHECK(level.position().x > test.least);
        CHECK(level.position().x < test.most);
        CHECK(level.state() == "stand");
    }
}

TEST_CASE("whoever is tapped while saying something else answers afterwards, and answers a double tap once") {
    Chat chat("<statement>Hello.</statement><statement id='wrong'>That was wrong! Talk to me again.</statement>");
    const Character rita = chat.character("rita");
    chat.player().standAt({720, AvatarLevel::ground});
    rita.say("wrong");
    REQUIRE(chat.within(1, [&] { return rita.isSpeaking(); }));
    chat.play(0.5);
    chat.tap({800, 560});
    // One ended line while she is speaking means that the first line was heard out and the answer
    // has begun. The next tap therefore falls into the answer itself and must not call for it a
    // second time.
    CHECK(chat.within(10, [&] { return chat.ear->lines.size() == 1 && rita.isSpeaking(); }));
    chat.tap({800, 560});
    chat.play(8);
    CHECK(chat.ear->lines == Lines{"That was wrong! Talk to me again.", "Hello."});
}

TEST_CASE("whoever goes on talking after an answer can be asked again at once") {
    Chat chat("<statement>Hello.</statement><statement id='wrong'>That was wrong! Talk to me again.</statement>");
    const Character rita = chat.character("rita");
    chat.tap({800, 560});
    REQUIRE(chat.within(4, [&] { return rita.isSpeaking(); }));
    rita.say("wrong"); // A story has gone on.
    chat.play(0.5);
    chat.tap({800, 560});
    chat.play(10);
    // The first "Hello." was cut off by the other line and left no trace. The one in the list is
    // the answer to the second tap.
    CHECK(chat.ear->lines == Lines{"That was wrong! Talk to me again.", "Hello."});
}

TEST_CASE("whom the chest has interrupted goes on before it is anybody else's turn") {
    Chat chat("<statement>Hello.</statement>");
    const Character rita = chat.character("rita");
    rita.sayCurrent();
    REQUIRE(chat.within(1, [&] { return rita.isSpeaking(); }));
    chat.scene()->pause();
    chat.play(0.2);
    chat.scene()->unpause();
    // The wait begins just after the pause, when Rita has yet to go on. If it took that gap for
    // silence, it would be over at the next check and somebody else could cut in.
    const Done turn = silence(*chat.scene());
    chat.play(0.2);
    CHECK(!turn.isOver());
    CHECK(chat.within(4, [&] { return turn.isOver(); }));
}

TEST_CASE("a double tap whose second half misses the character still leads there") {
    Chat chat("<statement>Good morning</statement>");
    chat.tap({815, 560});
    chat.play(0.1);
    // The second tap is 35 further right, beside Rita. Taken by itself it would send the player to
    // a bare spot and cancel his walk to her.
    chat.tap({850, 560}); // The view has moved under the finger.
    CHECK(chat.within(4, [&] { return !chat.balloons().empty(); }));
}

TEST_CASE("a finger that stays down leads the player on, and does not tap whoever is under it at the end") {
    Chat chat("<statement>Good morning</statement>");
    SUBCASE("also if it came down on somebody") {
        // The finger is held for more than a second while the player walks, so its release over
        // Rita is the end of leading him and no tap. The next subcase holds it for 0.7 seconds
        // without moving, which still counts as a tap.
        chat.press({800, 560});
        CHECK(chat.within(2, [&] { return chat.position().x > 600; }));
        chat.play(1);
        chat.release();
        chat.play(2);
        CHECK(!chat.character("rita").isSpeaking());
    }
    SUBCASE("but a slow tap is one") {
        chat.press({800, 560});
        chat.play(0.7);
        chat.release();
        CHECK(chat.within(3, [&] { return chat.character("rita").isSpeaking(); }));
    }
    SUBCASE("if it came down beside him") {
        chat.press({700, 560});
        chat.play(0.5);
        // The finger ends over Rita, but it came down 100 to the left of her, and that must not
        // count as a tap on her.
        chat.pointer.move(chat.shell->sceneToStage({800, 560}));
        chat.play(0.5);
        chat.release();
        chat.play(2);
        CHECK(!chat.character("rita").isSpeaking());
    }
}

TEST_CASE("a tap on somebody counts, however the player is knocked about") {
    struct Case {
        double blow, lift; // The seconds after the finger has come down.
    };
    for (const auto device : {AvatarLevel::MOUSE, AvatarLevel::TOUCH})
        for (const Case& test : {Case{-0.3, 0.1}, {0, 0.1}, {0, 0.3}, {0, 0.5}, {0.2, 0.1}, {0.5, 0.1}}) {
            CAPTURE(device);
            CAPTURE(test.blow);
            CAPTURE(test.lift);
            AvatarLevel level(device, 60);
            level.file("npcs.xml",
                       "<npcs><npc id='rita'><position><x>1000</x><y>600</y></position><skin/></npc></npcs>");
            level.file("dialog.xml", "<dialogs><npc id='rita'><statement>Hello.</statement></npc></dialogs>");
            level.enter();
            level.player().standAt({800, AvatarLevel::ground});
            level.play(1.5);
            // This clock reads 0 when the finger comes down. It starts early, at -0.3, if the blow
            // falls before that.
            double now = std::min(test.blow, 0.);
            // Plays only the time still missing. With a blow at 0.2 and a lift at 0.1, the release
            // comes after 0.1 seconds and the strike plays the other 0.1.
            const auto playTo = [&](double time) { level.play(time - now), now = std::max(now, time); };
            const auto strike = [&] {
                playTo(test.blow);
                level.shell->player->get<HazardCollider>()->isHit = true;
                // The push goes up and to the left, away from Rita at 1000, so the player has to
                // start his walk to her again.
                level.shell->player->get<Motion>()->velocity = {-600, -500};
            };
            if (test.blow < 0) strike();
            playTo(0);
            level.pointer.press(level.shell->sceneToStage({1000, 560}));
            // One of the three conditions holds in each round, so the player is struck once:
            // before the press, while the finger is down, or after the release.
            if (test.blow >= 0 && test.blow < test.lift) strike();
            playTo(test.lift);
            level.release();
            if (test.blow >= test.lift) strike();
            CHECK(level.within(6, [&] { return level.character("rita").isSpeaking(); }));
        }
}

TEST_CASE("a tap between two people means the nearer one, and its second half does not change that") {
    Chat chat("<statement>Hello.</statement>", "<statement>Hi.</statement>");
    chat.character("zak").standAt({860, AvatarLevel::ground});
    chat.play(0.2);
    // The middle between the two is 830. This tap is 22 from Rita and 38 from Zak, so it means
    // her. The second, at 840, is nearer to Zak, but it belongs to the same double tap and must
    // not redirect the player.
    chat.tap({822, 560});
    chat.play(0.1);
    chat.tap({840, 560});
    CHECK(chat.within(4, [&] { return !chat.balloons().empty(); }));
    CHECK(chat.character("rita").isSpeaking());
}

TEST_CASE("the player gives up after a jump or two at somebody on the floor above") {
    Chat chat("<statement>Hello.</statement>");
    chat.character("rita").put({800, 190});
    chat.play(0.2);
    chat.tap({800, 190});
    chat.play(6);
    CHECK(std::ranges::count(chat.visited, "jump") > 0);
    CHECK(std::ranges::count(chat.visited, "jump") < 4);
    // Emptying the list limits the last check to the three seconds that follow, in which the
    // player must stand still and not try again.
    chat.visited.clear();
    chat.play(3);
    CHECK(chat.visited == Lines{"stand"});
}

TEST_CASE("a second speaker interrupts the first, or waits for one whose line leads on") {
    for (const bool leadsOn : {false, true}) {
        CAPTURE(leadsOn);
        const std::string link = leadsOn ? " link='more'" : "";
        Chat chat("<statement" + link +
                      ">This is a long story about my cat and my dog.</statement>"
                      "<statement id='more'>The end.</statement>",
                  "<statement>Good morning, my friend. How are you?</statement>");
        chat.character("zak").standAt({920, AvatarLevel::ground});
        chat.play(0.2);
        chat.tap({800, 560});
        REQUIRE(chat.within(4, [&] { return !chat.balloons().empty(); }));
        chat.tap({920, 560});
        // Without a link Zak may cut in, so 4 seconds are enough. With one, Rita's story and its
        // sequel come first, and the wait has to be longer.
        REQUIRE(chat.within(leadsOn ? 12 : 4, [&] { return chat.character("zak").isSpeaking(); }));
        // The time lets the balloon of the line before disappear; after it only Zak's may be left.
        chat.play(0.8);
        CHECK(chat.balloons().size() == 1);
    }
}

TEST_CASE("whoever is tapped while the player asks somebody else waits for the answer") {
    Chat chat(threeQuestions, "<statement>Hello.</statement><statement id='bye'>Bye.</statement>");
    chat.character("zak").standAt({400, AvatarLevel::ground});
    chat.character("rita").say("ask");
    chat.play(1.5);
    // The last balloon is the highest question, "Who?". Zak is tapped just after it has been
    // chosen, so his turn has to wait for both the question and Rita's reply.
    chat.pointer.tap(Chat::boundsOf(chat.balloons().back(), "bg").center());
    chat.play(0.1);
    chat.tap({400, 560});
    REQUIRE(chat.within(15, [&] { return chat.character("zak").isSpeaking(); }));
    CHECK(chat.ear->lines == Lines{"Who?", "Me."});
}

TEST_CASE("what is said off screen is read at the edge of the view, and above a speaker who comes into it") {
    Chat chat("", "<statement>This is a long story about my cat, my dog and all the other animals.</statement>");
    chat.character("zak").sayCurrent();
    const auto box = [&] { return Chat::boundsOf(chat.balloons().front(), "bg"); };
    chat.play(1.5);
    // Zak is far to the right of the view, yet the whole box has to be inside it.
    CHECK(box().right() < chat.shell->viewportWidth);
    chat.character("zak").standAt({600, AvatarLevel::ground});
    chat.play(1.5);
    const Rectangle zak = chat.character("zak")->get<Display>()->displayObject->stageBounds();
    // Compares the middle of the box with the middle of Zak's body, now that he has come into view
    // during the same line.
    CHECK(std::abs(box().x + box().width / 2 - zak.x - zak.width / 2) < 60);
    chat.character("zak").standAt({1900, 60}); // Up there is the chest.
    chat.play(1.5);
    CHECK(box().top() < 60);
    CHECK(box().right() < chat.shell->viewportWidth - 80);
}

TEST_CASE("a balloon keeps off what must be seen, and rests near whoever speaks") {
    Chat chat("<statement>I can see a big black dog and a small white cat.</statement>");
    const Character rita = chat.character("rita"), zak = chat.character("zak");
    const auto bodyOf = [](const Character& somebody) { return somebody->get<Display>()->displayObject->stageBounds(); };
    const auto box = [&] { return Chat::boundsOf(chat.balloons().front(), "bg"); };
    keepInSight(zak);
    // Zak is placed to the left of Rita and higher up, about where her balloon might go.
    zak.standAt({rita.x() - 150, 500});
    rita.sayCurrent();
    chat.play(1.5);
    const Rectangle place = box();
    CHECK(!place.intersects(bodyOf(zak)));
    // Keeping off Zak must not drive the balloon far away: its lower edge stays within 40 of the
    // top of Rita's head.
    CHECK(std::abs(bodyOf(rita).top() - place.bottom()) < 40);
    chat.play(0.05);
    // Looks again a moment later, since a balloon that is still on its way could pass the checks
    // above by chance.
    CHECK(std::abs(box().x - place.x) < 2);
}

TEST_CASE("whoever runs away from a speaker can read the whole line on the way") {
    Chat chat("", "<statement>This is a long story about my cat, my dog and all the other animals.</statement>");
    const Character zak = chat.character("zak");
    zak.standAt({500, AvatarLevel::ground});
    zak.sayCurrent();
    chat.play(0.8);
    // The finger is never lifted, so the player keeps running to the right and the view follows
    // him for 30 steps of 0.05, that is 1.5 seconds.
    chat.press({940, 400});
    for (int i = 0; i < 30; ++i) {
        chat.play(0.05);
        CHECK(Chat::boundsOf(chat.balloons().front(), "bg").left() > -20); // The words begin further in.
    }
    // Makes sure that Zak has really left the view on the left, without which the checks in the
    // loop would prove little.
    CHECK(zak->get<Display>()->displayObject->stageBounds().right() < 0);
}

TEST_CASE("events choose the current line, speak it once, and give it back when they are removed") {
    Chat chat(
        "<statement>Hi.</statement><statement event='a'>A.</statement><statement triggeredByEvent='b'>B.</statement>");
    const auto current = [&] { return static_cast<DialogData*>(chat.dialog("rita")->current.get())->dialog; };
    // Both events are on and the later statement wins. Only triggeredByEvent makes Rita speak by
    // herself; event merely chooses what she says when asked. So A becomes current again once b is
    // gone, but it is missing from the list of spoken lines.
    chat.scene()->store("a");
    chat.scene()->store("b");
    chat.play(2);
    CHECK(current() == "B.");
    chat.shell->removeEvent("b");
    chat.play(2);
    CHECK(current() == "A.");
    CHECK(chat.ear->lines == Lines{"B."});
}

TEST_CASE("questions stack up, and the chosen one is asked, answered and followed by its link") {
    Chat chat(threeQuestions, "<statement id='bye'>Bye.</statement>");
    const Done talk = chat.character("rita").say("ask");
    chat.play(1.5);
    const auto stack = chat.balloons();
    REQUIRE(stack.size() == 3);
    CHECK(stack[2]->get<WordBalloon>()->dialogData->dialog == "Who?");
    // The first question is on top: its lower edge may touch the upper edge of the next one but
    // not pass it.
    CHECK(Chat::boundsOf(stack[2], "bg").bottom() <= Chat::boundsOf(stack[1], "bg").top());

    const Rectangle when = Chat::boundsOf(stack[1], "bg");
    chat.pointer.tap({when.x + when.width / 2, when.y + when.height / 2});
    CHECK(chat.ends(talk));
    // The Done of the first call covers the whole chain: the player's question, Rita's answer and
    // the linked line, which is Zak's. Waiting for the question alone would leave the list
    // shorter.
    CHECK(chat.ear->lines == Lines{"When?", "Now.", "Bye."});
    CHECK(chat.shell->checkEvent("asked"));
    CHECK(!chat.dialog("player")->speaking);
}

TEST_CASE("answers that appear under a finger aren't chosen, and are above the player again when he has jumped") {
    Chat chat(threeQuestions);
    chat.character("rita").say("ask");
    REQUIRE(chat.within(1, [&] { return chat.balloons().size() == 3; }));
    const auto place = [&] {
        // Measures the lowest answer from the player and not from the stage, so that a move of the
        // view does not count as a move of the balloon.
        return Chat::boundsOf(chat.balloons()[0], "bg").center() - chat.shell->sceneToStage(chat.position());
    };
    // This is 120 above the player, where the answers have only just appeared. The tap must make
    // him jump and choose none of them.
    chat.tap(chat.position() - Point{0, 120});
    REQUIRE(chat.within(1, [&] { return chat.state() == "jump"; }));
    REQUIRE(chat.within(3, [&] { return chat.state() == "stand"; }));
    chat.play(1);
    REQUIRE(chat.balloons().size() == 3);
    CHECK(std::abs(place().x) < 5);
    // The middle of the lowest balloon has to be 150 above the player again, give or take 10.
    CHECK(std::abs(place().y + 150) < 10);
}

TEST_CASE("a question stays readable above its answers, and can't be chosen itself") {
    Chat chat(std::string(threeQuestions) + "<statement id='riddle' link='ask'>What is it?</statement>");
    const Done talk = chat.character("rita").say("riddle");
    // Four balloons are the three questions and Rita's own line, which stays up and comes last in
    // the list.
    REQUIRE(chat.within(6, [&] { return chat.balloons().size() == 4; }));
    chat.play(1);
    const Ref<Entity> asked = chat.balloons().back();
    CHECK(asked->get<WordBalloon>()->dialogData->dialog == "What is it?");
    const Rectangle box = Chat::boundsOf(asked, "bg");
    CHECK(box.bottom() <= Chat::boundsOf(chat.balloons()[2], "bg").top());
    // A tap on Rita's line has to leave all four in place. The tap on "Who?" further down then
    // shows that the choice still works.
    chat.pointer.tap({box.x + box.width / 2, box.y + box.height / 2});
    chat.play(0.2);
    CHECK(chat.balloons().size() == 4);
    const Rectangle who = Chat::boundsOf(chat.balloons()[2], "bg");
    chat.pointer.tap({who.x + who.width / 2, who.y + who.height / 2});
    CHECK(chat.ends(talk));
    CHECK(chat.balloons().empty());
}

TEST_CASE("whoever is tapped while the player chooses a reply is heard again, and covers nothing") {
    Chat chat(std::string(threeQuestions) + "<statement link='ask' audioUrl='riddle.mp3'>What is it?</statement>");
    const std::vector<uint8_t> wav = tone(1);
    Disk::put(chat.content / "sound/speech" / chat.shell->preferredLanguage() / "riddle.mp3",
              std::string(wav.begin(), wav.end()));
    const Character rita = chat.character("rita");
    // Before the first sound there may be no Audio on her yet, so it is added when it is missing.
    const auto audible = [&] { return !rita->getOrAdd<Audio>()->playing.empty(); };
    chat.tap({800, 560});
    REQUIRE(chat.within(9, [&] { return chat.balloons().size() == 4; }));
    // The recording lasts one second. It has to be silent here, or the next check could not tell a
    // second playing from the rest of the first.
    chat.play(1);
    REQUIRE(!audible());

    chat.tap({800, 560});
    REQUIRE(chat.until(audible));
    // She is heard again without another balloon, so the replies stay free to be chosen.
    CHECK(chat.balloons().size() == 4);
    SUBCASE("to the end") {
        chat.play(1.5);
        CHECK(chat.balloons().size() == 4);
    }
    SUBCASE("until the reply") {
        const Rectangle who = Chat::boundsOf(chat.balloons()[2], "bg");
        chat.pointer.tap(who.center());
        // Well under the second that the recording takes: the chosen reply has to cut it short.
        chat.play(0.2);
    }
    CHECK(!audible());
}

TEST_CASE("a wait for a line ends however the line does") {
    Chat chat(std::string(threeQuestions) +
              "<statement id='empty' audioUrl='none.mp3'/><statement id='long'>A long line.</statement>"
              "<statement id='ping' link='pong'>Ping.</statement><statement id='pong' link='ping'>Pong.</statement>");
    const Character rita = chat.character("rita");
    SUBCASE("the player runs away from the questions") {
        const Done talk = rita.say("ask");
        chat.play(1);
        // Holding a finger 300 to the left makes the player run off. The questions go unasked, so
        // the event of the second one must not be set either.
        chat.press(chat.position() + Point{-300, 0});
        CHECK(chat.ends(talk, 2));
        CHECK(!chat.shell->checkEvent("asked"));
    }
    SUBCASE("it has neither text nor sound") { CHECK(chat.ends(rita.say("empty"), 2)); }
    // A missing line must give a wait that is over at once; otherwise whatever waits for it would
    // hang.
    SUBCASE("there is no such line") { CHECK(chat.ends(rita.say("nothing"), 0.2)); }
    SUBCASE("another line takes its place") {
        const Done first = rita.say("long");
        chat.play(0.3);
        const Done second = rita.say("long");
        // The same line is said twice, and still each call has its own wait: the first is over as
        // soon as it is replaced, while the second lasts until the line ends.
        CHECK(chat.ends(first, 0.2));
        chat.play(0.5);
        CHECK(chat.dialog("rita")->speaking);
        CHECK(chat.ends(second));
    }
    SUBCASE("its links run in a circle") {
        // Ping leads to Pong and Pong back to Ping. The talk stops there, after each has been
        // heard once.
        CHECK(chat.ends(rita.say("ping"), 4));
        CHECK(chat.ear->lines == Lines{"Ping.", "Pong."});
    }
    SUBCASE("the speaker is removed") {
        const Done talk = rita.say("long");
        chat.play(0.3);
        // No speaker is left to finish the line, so the removal itself has to end the wait.
        chat.scene()->removeEntity(rita);
        CHECK(chat.ends(talk, 0.2));
    }
    // Whichever way the line ended, no balloon may remain and the player must be free to speak
    // again.
    chat.play(0.5);
    CHECK(chat.balloons().empty());
    CHECK(!chat.dialog("player")->speaking);
}

TEST_CASE("a lasting mouth that is given to a speaker shows when the line has ended") {
    Chat chat("<statement id='long'>A long line.</statement>");
    const Character rita = chat.character("rita");
    const Done talk = rita.say("long");
    REQUIRE(chat.within(1, [&] { return SkinUtils::hasSkinValue(rita, SkinUtils::MOUTH, "talk"); }));
    // Given in the middle of the line, the sad mouth must not show yet, but it has to be
    // remembered as the one to go back to.
    SkinUtils::setSkinPart(rita, SkinUtils::MOUTH, "sad");
    rita.wear(SkinUtils::MOUTH, "angry"); // An animation's mouth, which would be gone again by then.
    chat.play(0.3);
    CHECK(SkinUtils::hasSkinValue(rita, SkinUtils::MOUTH, "talk"));
    REQUIRE(chat.ends(talk));
    CHECK(chat.within(1, [&] { return SkinUtils::hasSkinValue(rita, SkinUtils::MOUTH, "sad"); }));
}

TEST_CASE("whoever laughs and then talks for longer does not keep the eyes of the laugh") {
    Chat chat("<statement id='long'>This is so funny that I have to tell all of my friends about it.</statement>");
    const Character rita = chat.character("rita");
    const Ref<Eyes> eyes = CharUtils::getPart(rita, CharUtils::EYES_PART)->get<Eyes>();
    // Taken before the laugh, because the talk begins while the laughing eyes are still on. If
    // those were remembered as her normal eyes, they would come back after the line and stay.
    const std::string before = eyes->state();
    rita.animate(Anim::Laugh);
    REQUIRE(chat.within(1, [&] { return eyes->state() == EyeState::LAUGH; }));
    const Done talk = rita.say("long");
    REQUIRE(chat.within(1, [&] { return eyes->state() == EyeState::TALK; }));
    REQUIRE(chat.ends(talk));
    chat.play(0.2);
    CHECK(eyes->state() == before);
}

TEST_CASE("a clip character closes its mouth after its line") {
    AvatarLevel level;
    // Frame 1 stops the clip, and frames 3 to 6 repeat as the talking mouth. The index counts from
    // 0, so anything above 1 is at least frame 3, and 0 is the closed mouth.
    level.draw("npcs/frog.swf", "<g id='npc' data-frames='6' data-labels='1: stop; 3: talk; 6: gotoAndPlay(talk)'>"
                                "<rect width='40' height='40'/></g>");
    level.file("npcs.xml", "<npcs><npc id='frog'><bitmap>frog.swf</bitmap></npc></npcs>");
    level.file("dialog.xml", "<dialogs><npc id='frog'><statement id='hi'>Hi!</statement></npc></dialogs>");
    level.enter();
    const Character frog = level.character("frog");
    const Timeline& timeline = *frog->get<Timeline>();
    const Done talk = frog.say("hi");
    CHECK(level.within(1, [&] { return timeline.currentIndex > 1; }));
    REQUIRE(level.ends(talk));
    level.play(0.5);
    CHECK(timeline.currentIndex == 0);
}

TEST_CASE("a line lasts as long as its recording, which plays while the balloon is up") {
    Chat chat(
        "<statement id='hi' audioUrl='hi.mp3'>Hi.</statement><statement id='mute' audioUrl='none.mp3'>Hi.</statement>"
        "<statement id='gift' audioUrl='hi.mp3' triggerEvent='giveItem' triggerEventArgs='key' "
        "triggerFirst='true'>Here.</statement>");
    // The recording takes two seconds, far longer than it takes to read "Hi.", so its length can
    // be told from that of the text.
    const std::vector<uint8_t> wav = tone(2);
    Disk::put(chat.content / "sound/speech" / chat.shell->preferredLanguage() / "hi.mp3",
              std::string(wav.begin(), wav.end()));
    const Character rita = chat.character("rita");
    const auto audible = [&] { return !rita->getOrAdd<Audio>()->playing.empty(); };
    const auto comesToBeHeard = [&] { return chat.until(audible); };

    SUBCASE("also when it replaces itself") {
        rita.say("hi");
        REQUIRE(comesToBeHeard());
        const Done again = rita.say("hi");
        // The second call comes when the first recording is already playing. It starts its own two
        // seconds, so it must still be heard after 1.7 and be over within one more.
        chat.play(1.7);
        CHECK(audible());
        CHECK(!again.isOver());
        CHECK(chat.ends(again, 1));
    }
    SUBCASE("it ends if the recording is stopped") {
        const Done talk = rita.say("hi");
        REQUIRE(comesToBeHeard());
        // The line is tied to the sound itself, so stopping the sound ends the line early.
        rita->get<Audio>()->stopAll();
        CHECK(chat.ends(talk, 0.5));
    }
    SUBCASE("the recording waits for the card that comes first") {
        Disk::put(chat.content / "data/items/test/key.xml", "<item id='key'/>");
        rita.say("gift");
        REQUIRE(comesToBeHeard());
        // The first moment at which the sound can be heard is checked: the balloon must have
        // started by then, though the gift came before it.
        CHECK(chat.balloons().at(0)->get<WordBalloon>()->started);
    }
    SUBCASE("without its recording it can still be read") {
        const Done talk = rita.say("mute");
        // No file was written for this recording. The line must neither end at once for lack of
        // sound nor wait for ever, so it is timed for reading.
        CHECK(!chat.ends(talk, 1));
        CHECK(chat.ends(talk));
    }
}

TEST_CASE("a wanderer waits while the player chooses a question, and strolls on however the talk ends") {
    Chat chat(threeQuestions);
    const Ref<CharacterWander> wander = chat.character("rita")->add<CharacterWander>(100);
    const auto walkUp = [&] {
        chat.tap({800, 550});
        // The pause has to begin with the tap itself; if she strolled on during the player's walk,
        // he would be heading for a place she has left.
        REQUIRE(wander->pause);
    };
    SUBCASE("the player runs away") {
        // The conversation has an id, so a tap doesn't find it unless it is made current. The
        // other subcase leaves this out, and then she has nothing to say.
        chat.character("rita").setCurrent("ask");
        walkUp();
        chat.play(3);
        REQUIRE(chat.balloons().size() == 3);
        CHECK(wander->pause);
        chat.press(chat.position() + Point{-300, 0});
    }
    SUBCASE("it has nothing to say") { walkUp(); }
    CHECK(chat.within(3, [&] { return !wander->pause; }));
}

TEST_CASE("a long line fits its balloon, which slides inside the camera's limits") {
    Chat chat(
        "<statement id='long'>Please find the nine children before the fireworks begin, and bring them all to the "
        "big party in the park tonight.</statement>");
    // So near the left end, a wide balloon centred on Rita would reach beyond the scene.
    chat.character("rita").standAt({20, 600});
    chat.character("rita").say("long");
    chat.play(2);
    const Ref<Entity> balloon = chat.balloons().at(0);
    const Rectangle background = Chat::boundsOf(balloon, "bg"), text = Chat::boundsOf(balloon, "tf");
    CHECK(text.left() > background.left());
    CHECK(text.right() < background.right());
    CHECK(text.top() > background.top());
    CHECK(text.bottom() < background.bottom());
    // The left end of the scene is converted to the stage before it is compared, with 1 to spare
    // for rounding.
    CHECK(background.left() > chat.shell->sceneToStage({0, 0}).x - 1);
}

TEST_CASE("the line after a gift waits until the card has landed") {
    Chat chat("<statement id='gift' link='use' triggerEvent='giveItem' triggerEventArgs='key'>Here.</statement>"
              "<statement id='use'>Use it!</statement>");
    Disk::put(chat.content / "data/items/test/key.xml", "<item id='key'/>");
    const Done talk = chat.character("rita").say("gift");
    // The item is owned from the moment it is given, while its card is still on the way. Waiting
    // for ownership therefore catches the time in which the second line must hold back.
    REQUIRE(chat.within(5, [&] { return chat.shell->checkHasItem("key"); }));
    const Ref<ItemGroup> cards = ItemGroup::of(*chat.scene());
    CHECK(cards->cardInTransition());
    chat.play(0.5); // The balloon of the first line goes.
    REQUIRE(chat.within(10, [&] { return !chat.balloons().empty(); }));
    // The balloon found here belongs to the second line, and by the time it appears the card must
    // have landed.
    CHECK(!cards->cardInTransition());
    CHECK(chat.ends(talk));
    CHECK(chat.ear->lines == Lines{"Here.", "Use it!"});
}

TEST_CASE("a line that gives an item first waits for the card") {
    Chat chat(
        "<statement id='gift' triggerEvent='giveItem' triggerEventArgs='key' triggerFirst='true'>Here.</statement>");
    Disk::put(chat.content / "data/items/test/key.xml", "<item id='key'/>");
    const Done talk = chat.character("rita").say("gift");
    chat.play(2.5);
    CHECK(chat.shell->checkHasItem("key"));
    // The balloon is already there, since at(0) would throw without one, but its line has not
    // started because the card comes first.
    CHECK(!chat.balloons().at(0)->get<WordBalloon>()->started);
    CHECK(chat.ends(talk));
    CHECK(chat.ear->lines == Lines{"Here."});
}

// Is read, but never compiled. Each line with a fault says so.
void Bay::loaded() {
    on("eb", &Bay::rest); // fault in the story
    task(FOUND_CRAB, "ebb", &Bay::rest);
    clip("tree").play();
    clip("treee").play();        // fault
    clip("mill.wheel").play();   // fault
    clip("tree" + number).play();
    const Character crab = character("crab");
    crab.say("hello");           // fault
    dialog->say("Any text.");
    character("gull").face(player()); // fault
    speaker("voice", {5, 5});
    character("voice").say("bye");    // fault
    door("trapdoor").block();         // fault
    sound("effects/splish.mp3");      // fault
    take("bucket");                   // fault
    on("returned_shell", &Bay::rest);
    wishes(crab, {.item = "net", .stores = "returned_shell"}); // fault in the story
    door("hatch").opensAfter("ebbb", this, &Bay::rest);        // fault in the story
    crab.wear("hair", "feathers");                             // fault
    goTo<Far>();
}

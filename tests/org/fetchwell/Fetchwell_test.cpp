#include "org/fetchwell/Fetchwell.h"

#include "engine/device/Platform.h"
#include "org/fetchwell/FetchwellError.h"
#include "support/disk.h"
#include "support/server.h"
#include "support/wait.h"

#include <algorithm>
#include <doctest/doctest.h>

using namespace fetchwell;

namespace {
struct Listener : Object {
    std::string started, ended, told;
    int running = 0, most = 0;
    bool complete = false, destroys = false;

    void listenTo(Fetchwell& group) {
        for (const std::string& id : group.ids()) {
            group.getLoader(id)->onStart.add(this, [this](LoaderSignal<>& told) {
                started += told.loader->id() + " ";
                most = std::max(most, ++running);
            });
        }
        group.onChildComplete.add(this, [this](LoaderSignal<ILoader&>&, ILoader& child) { end(child); });
        group.onChildError.add(this, [this](ErrorSignal&, ILoader& child) { end(child); });
        group.onError.add(this, [this](ErrorSignal& error) {
            told += error.type + " ";
            if (destroys) error.loader->destroy();
        });
        group.onComplete.add(this, [this] { complete = true; });
    }
    void end(ILoader& child) {
        ended += child.id() + " ";
        --running;
    }
};

Ref<Fetchwell> groupOf(const std::vector<std::string>& ids) { // each loads the file of its name
    auto group = make<Fetchwell>(make<engine::Platform>());
    for (const std::string& id : ids) group->add(id, id + ".txt", AssetType::AUTO, {{Param::RETRIES, 1}});
    return group;
}

struct Files : Disk { // a.txt to e.txt; c is missing
    Files() {
        for (const std::string name : {"a", "b", "d", "e"}) put(content / (name + ".txt"), name);
    }
};

template <class F> std::string thrown(F&& misuse) {
    try {
        misuse();
        return "nothing";
    } catch (const FetchwellError& error) { return error.what(); }
}
} // namespace

TEST_CASE("a group loads three files at a time, by priority, then in the order of adding") {
    const Files files;
    const auto group = groupOf({"a", "b", "d"});
    group->add("e", "e.txt", AssetType::AUTO, {{Param::PRIORITY, 5}});
    group->add("never", "a.txt", AssetType::AUTO, {{Param::ON_DEMAND, true}});
    auto listener = make<Listener>();
    listener->listenTo(*group);
    group->start();
    CHECK(listener->started == "e a b ");
    CHECK(waitUntil([&] { return group->numLoaded() == 4; }));
    CHECK(listener->started == "e a b d ");
    CHECK(listener->most == 3);
    CHECK_FALSE(listener->complete);
    group->startLoader("never");
    CHECK(waitUntil([&] { return listener->complete; }));
    CHECK(group->getAsset("d").text() == "d");
    CHECK(group->loaded());
}

TEST_CASE("a file that fails keeps a group from completing, or not") {
    const Files files;
    for (const bool failOnError : {true, false}) {
        const auto group = groupOf({"a", "b", "c", "d", "e"});
        group->failOnError = failOnError;
        auto listener = make<Listener>();
        listener->listenTo(*group);
        group->start();
        CHECK(waitUntil([&] { return listener->ended == "a b c d e "; }));
        CHECK(listener->told == "ioError ");
        CHECK(listener->complete != failOnError);
        CHECK(group->failedIds() == std::vector<std::string>{"c"});
        CHECK_FALSE(group->hasAsset("c"));
        CHECK_FALSE(group->loaded());
        group->destroy();
    }
}

TEST_CASE("a listener may destroy the group") {
    const Files files;
    const auto group = groupOf({"c", "a", "b", "d", "e"});
    auto listener = make<Listener>();
    listener->destroys = true;
    listener->listenTo(*group);
    group->start();
    CHECK(waitUntil([&] { return !listener->told.empty(); }));
    CHECK_FALSE(waitUntil([&] { return listener->complete || listener->started != "c a b "; }, 1));
    CHECK(group->ids().empty());
}

TEST_CASE("a group without files is complete, but not before start() has returned") {
    const auto group = groupOf({});
    auto listener = make<Listener>();
    listener->listenTo(*group);
    group->start();
    CHECK_FALSE(listener->complete);
    CHECK(waitUntil([&] { return listener->complete; }));
}

TEST_CASE("a loader belongs to one group, once, and no group to itself") {
    const auto outer = groupOf({"a"}), inner = make<Fetchwell>(make<engine::Platform>(), "inner");
    outer->addLoader(inner);
    const Ref<ILoader> a = outer->getLoader("a");
    CHECK(thrown([&] { outer->add("a", "b.txt"); }) ==
          "[FetchwellError] Fetchwell (PrimaryGroup) already contains a child with the same id (a).");
    CHECK(thrown([&] { inner->addLoader(a); }).find("(a) is already contained by IFetchwell (PrimaryGroup)") !=
          std::string::npos);
    CHECK(thrown([&] { inner->addLoader(outer); }).find("(PrimaryGroup) has detected") != std::string::npos);
    CHECK_FALSE(outer->remove("b"));
    CHECK(outer->remove("a") == a);
    inner->addLoader(a);

    outer->setParam(Param::USER_DATA, "shared");
    CHECK(a->getParam(Param::USER_DATA) == Value("shared"));
    CHECK(a->getParam(Param::RETRIES) == Value(1));
}

TEST_CASE("a list in XML fills a group") {
    const std::string list = R"(<files base="parts/">
        <box preventCache="yes" weight="1 MB"><file id="first" src="a.xml" weight="2 MB"/></box>
        <file id="second" src="b.dat" type="text" preventCache="maybe"/>
        <group id="rest" connections="2"><group id="inner"><file id="third" src="c.xml"/></group></group>
    </files>)";
    TestServer server([&](const TestRequest& asked) {
        return asked.path.starts_with("/list.xml?ck=") ? TestResponse{.body = list} : TestResponse{.status = 404};
    });
    for (const std::string& from : {list, server.address("/list.xml")}) {
        const auto group = groupOf({});
        auto listener = make<Listener>();
        group->addConfig(from);
        CHECK(waitUntil([&] { return group->numLoaders() == 3; }));
        const Ref<ILoader> first = group->getLoader("first");
        CHECK(first->request().address.starts_with("parts/a.xml?ck="));
        CHECK(first->stats().bytesTotal == 2 << 20);
        CHECK(group->getLoader("second")->request().address == "parts/b.dat");
        CHECK(group->getLoader("second")->type() == AssetType::TEXT);
        CHECK(group->getFetchwell("rest")->numConnections == 2);
        const Ref<Fetchwell> inner = group->getFetchwell("rest")->getFetchwell("inner");
        CHECK(inner->getLoader("third")->request().address == "parts/c.xml");
    }
    CHECK(thrown([&] {
              groupOf({})->addConfig("<files><file id='a' src='a'/></files>");
          }).starts_with("[FetchwellError] Fetchwell (PrimaryGroup), Could not parse config"));

    const auto group = groupOf({});
    auto listener = make<Listener>();
    listener->listenTo(*group);
    group->addConfig(server.address("/missing.xml"));
    CHECK(waitUntil([&] { return listener->told == "ioError "; }));
}

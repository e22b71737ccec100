#pragma once
#include "engine/components/Display.h"
#include "engine/components/Spatial.h"
#include "game/components/animation/RigAnimation.h"
#include "game/components/character/RigCharacter.h"
#include "game/components/skin/MetaPart.h"
#include "game/components/skin/Skin.h"
#include "game/data/character/PartDefaults.h"
#include "game/group/CharacterGroup.h"
#include "game/managers/VariantLibrary.h"
#include "game/scene/Character.h"
#include "game/util/CharUtils.h"
#include "game/util/SkinUtils.h"
#include "platform/display/Container.h"
#include "support/scenes.h"

#include <doctest/doctest.h>

// A game with the characters' real art and data, in a copy that a test may damage.
struct CharacterGame : SceneGame {
    template <class T> using Ref = platform::Ref<T>;

    CharacterGame() {
        const auto built = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content";
        for (const char* folder : {"data", "assets"}) {
            std::filesystem::create_directories(content / folder);
            std::filesystem::copy(built / folder / "entity", content / folder / "entity",
                                  std::filesystem::copy_options::recursive);
        }
        shell->addManager(platform::make<game::VariantLibrary>());
        shell->island = "test";
        shell->groupManager()->add(world);
        stage->add(floor);
    }
    ~CharacterGame() {
        shell->player = nullptr;
        world->remove();
    }

    std::filesystem::path characterData(const std::string& path) const {
        return content / "data/entity/character" / path;
    }

    // Sets the group up with the elements of an "npcs.xml", and waits until all have loaded.
    void populate(const std::string& npcs, bool addPlayer = false) {
        finish(characters->setupScene(*world, floor, {platform::Xml::read("<npcs>" + npcs + "</npcs>"), addPlayer}));
    }
    game::Character character(std::string_view id) const { return game::Character(game::thing(world, id)); }
    // Returns an npc that has loaded, with the elements of its skin.
    game::Character rita(const std::string& skin = "") {
        populate("<npc id='rita' dynamicParts='true'><position><x>500</x><y>500</y></position><skin>" + skin +
                 "</skin></npc>");
        return character("rita");
    }

    void finish(const platform::Done& done) {
        REQUIRE(waitUntil([&] { return frame(), done.isOver(); }, 20));
    }
    // Runs animation steps of 1/32 s.
    void steps(int count) { TestGame::frames(count, 1. / 32); }

    // Returns the id of the part whose art and metadata are shown.
    static std::string shown(const Ref<vessa::Entity>& entity, std::string_view aspect) {
        const auto data = game::SkinUtils::getSkinPartEntity(entity, aspect)->get<game::MetaPart>()->currentData;
        return data ? data->id : "empty";
    }

    Ref<engine::Group> world = platform::make<engine::Group>();
    Ref<game::CharacterGroup> characters = platform::make<game::CharacterGroup>();
    Ref<platform::Container> floor = platform::make<platform::Container>();
};

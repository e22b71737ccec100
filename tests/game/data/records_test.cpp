/*
 * Short pieces of XML are turned into records, and the fields are compared with what the text
 * says. Most of the input is awkward on purpose: repeated ids, blank or absent elements, words in
 * capitals and lists broken over lines. Text styles go one step further, since they are looked up
 * in a manager by family and id after parsing.
 */
#include "game/data/ConditionalData.h"
#include "game/data/ads/AdData.h"
#include "game/data/ads/CampaignData.h"
#include "game/data/ads/PlayerContext.h"
#include "game/data/text/TextData.h"
#include "game/managers/TextManager.h"

#include <doctest/doctest.h>

using namespace game;

TEST_CASE("conditions and their parameters") {
    // The element other is not a param, so three are counted and index 3 is past the end. Two
    // params share the id "look", and the first of them, fox, is found.
    const ConditionalData condition(Xml::read(R"(<conditional type="inIsland" isTrue="true"><parameters>
        <param>family</param><param id="look">fox</param><other/><param id="look">bear</param></parameters></conditional>)"));
    CHECK(condition.id == "inIsland");
    CHECK(condition.isTrue);
    CHECK(condition.decide == ConditionalData::DECIDE_CREATE);
    REQUIRE(condition.paramList);
    CHECK(condition.paramList->length() == 3);
    CHECK(condition.paramList->byId("look").text() == "fox");
    CHECK(condition.paramList->byIndex(0).text() == "family");
    CHECK(condition.paramList->byIndex(3).none());
    CHECK_FALSE(ConditionalData(Xml::read("<conditional id=''/>")).paramList);
}

TEST_CASE("campaigns") {
    AdData ad;
    // Of the two cap counts the first one, 3, is kept. The color is looked up in others.
    ad.parseLocalXML(Xml::read("<ad><campaign_type>Mobile Billboard</campaign_type><offMain>true</offMain>"
                               "<campaign_cap_count>3</campaign_cap_count><campaign_cap_count>4</campaign_cap_count>"
                               "<color>red</color></ad>"));
    CHECK(ad.isMobileType());
    CHECK(ad.offMain);
    CHECK(ad.campaign_cap_count == 3);
    CHECK(ad.others["color"].text() == "red");
    const CampaignData campaign(Xml::read("<c><cards><card>a</card><card>b</card></cards></c>"));
    CHECK(campaign.cards == std::vector<std::string>{"a", "b"});
    // A list that the XML lacks tests as false.
    CHECK_FALSE(campaign.boycards);
    CHECK(PlayerContext::of(7, "0", "ice").gender == "F");
    CHECK(PlayerContext::of(7, "male", "ice").gender == "M");
}

TEST_CASE("text styles by family and id") {
    auto texts = make<TextManager>();
    // One id attribute names two styles, across a line break. The two groups called "card" are
    // joined: title, adtitle, plain and plain2 make four.
    texts->parse(Xml::read(R"(<css>
        <styles id="card"><style id="title,
                adtitle"><fontfamily>Billy Serif</fontfamily><size>24</size><color>#ffcc00</color><bold>TRUE</bold>
                <align>center</align><leading>-6</leading><size2>3</size2></style>
            <style id="plain"><size/><shadow><alpha>0.4</alpha><color>#FFFFFF</color></shadow></style></styles>
        <styles id="ui"><style id="title"/></styles>
        <styles id="card"><style id="plain2"><fontfamily/></style></styles></css>)"));
    const auto title = texts->getStyleData("card", "title");
    CHECK(title == texts->getStyleData("card", "adtitle"));
    CHECK(title->color == 0xFFCC00);
    CHECK(title->alignment == Align::Center);
    CHECK(title->leading == -6);
    // Capitals do not count as true.
    CHECK_FALSE(title->bold);
    CHECK_FALSE(title->hasShadow);
    const auto plain = texts->getStyleData("card", "plain");
    // An empty size gives NaN, which equals nothing, not even itself, so isnan has to be asked.
    CHECK(std::isnan(plain->size));
    CHECK(plain->shadow.color == 0xFFFFFF);
    CHECK(plain->shadow.offsetX == 0);
    CHECK(texts->getStyleData("ui", "title") != title);
    CHECK(texts->getStylesByType("card").size() == 4);
    CHECK_FALSE(texts->getStyleData("card", "none"));
    CHECK_FALSE(texts->getStyleData("none", "title"));
}

TEST_CASE("a text of a card") {
    const TextData text(Xml::read("<text id='title'><value>A &lt; B</value><x> </x><y>40</y><width/>"
                                  "<textColor>0xFF</textColor><conditional type='inIsland'/></text>"));
    CHECK(text.value == "A < B");
    // A blank x gives NaN, while a size that isn't there at all gives 0.
    CHECK(std::isnan(text.xPos));
    CHECK(text.yPos == 40);
    CHECK(text.size == 0);
    CHECK(text.textColor == 255);
    CHECK(text.conditional->type == "inIsland");
}

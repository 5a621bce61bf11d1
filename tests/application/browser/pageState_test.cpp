#include "application/browser/page/pageState.h"

#include <gtest/gtest.h>

#include "application/browser/deck/readDeck.h"
#include "application/browser/view/history.h"
#include "application/browser/view/snake.h"
#include "core/text/utf8Text.h"
#include "manager/data/setting.h"
#include "tests/support/fuzz.h"
#include "tests/support/temporaryRoot.h"

namespace {

class Page : public testing::Test {
protected:
    Page() { setPhoneRoot(m_root.path()); }

    static PageState pageOf(const std::string& card, const NamedValues& given = {}) {
        auto page = std::make_shared<FetchedPage>();
        page->deck = readDeck("<wml>" + card + "</wml>").deck;
        return PageState(page, given);
    }

    TemporaryRoot m_root;
};

TEST_F(Page, ReplacesReferencesByWhatTheVariablesHold) {
    setSetting<eDATA_NVPHONEXT>("201");
    const PageState page = pageOf("<card/>", {{"a", "1"}, {"a-b", "2"}, {"loop", "$(loop)"}, {"PHONEXT", "no"}});
    constexpr std::pair<const char*, const char*> CASES[] = {
        {"Hello $a!", "Hello 1!"},
        {"$a-b$(a-b)", "1-b2"},
        {"$a/$a\u2026", "1/1\u2026"},
        {"$a $(a", "1 $(a"},
        {"$", ""},
        {"$(none).", "."},
        {"$$5", "$5"},
        {"$loop", "$(loop)"},
        {"$PHONEXT", "201"},
        {"$(a:noesc)$a:escape,$a:escaped", "11,1:escaped"},
    };
    for (const auto& [text, expanded] : CASES) {
        EXPECT_EQ(page.expand(text), expanded);
        EXPECT_EQ(page.variables.expandShown(fromUtf8(text)), fromUtf8(expanded));
    }
}

TEST_F(Page, BoundsWhatVariablesHoldHoweverOftenTheyNameEachOther) {
    constexpr size_t MAX_LENGTH = Variables::MAX_VALUE_LENGTH;
    PageState page = pageOf("<card/>", {{"a", std::string(MAX_LENGTH - 1, 'x') + "\u00e9"}});
    EXPECT_EQ(page.expand("$a"), std::string(MAX_LENGTH - 1, 'x'));  // a multi-byte character is not split
    page.variables.set("b", page.expand("$a$a$a"));
    EXPECT_EQ(page.expand("$b$b$b$b").size(), MAX_LENGTH);
    for (int i = 0; i < 100000; ++i)
        page.variables.set(std::to_string(i), "x");
    EXPECT_EQ(page.expand("$(99999)"), "");
}

TEST_F(Page, KeepsListsAndTheirVariablesInStep) {
    const std::string options = "<option value='a'/><optgroup><option value='b'/></optgroup><option value='c'/>";
    const auto optionOf = [](const PageState& page, int index) {
        for (const CardLine& line : page.card().lines)
            if (const auto* option = std::get_if<Option>(&line.content); option && option->index == index)
                return *option;
        return Option();
    };
    PageState one = pageOf("<card><select name='n' iname='i' ivalue='2'>" + options + "</select></card>");
    EXPECT_TRUE(one.isSelected(optionOf(one, 2)));
    EXPECT_EQ(one.variables.get("n"), "b");
    one.pick(optionOf(one, 3));
    EXPECT_FALSE(one.isSelected(optionOf(one, 2)));
    EXPECT_EQ(one.variables.get("n") + one.variables.get("i"), "c3");

    PageState several =
        pageOf("<card><select name='n' value='a;c' iname='i' multiple='true'>" + options + "</select></card>");
    several.pick(optionOf(several, 1));
    EXPECT_EQ(several.variables.get("n") + several.variables.get("i"), "c3");

    // The page preselects options by value or by index, even if the list has no variable.
    constexpr std::pair<const char*, const char*> CHOSEN[] = {
        {"name='n' ivalue='2'", "b"},           {"name='n' ivalue='1;3' multiple='true'", "a;c"},
        {"iname='n' value='b'", "2"},           {"iname='n' value='a;c' multiple='true'", "1;3"},
        {"name='n' value='c' ivalue='1'", "c"},
    };
    for (const auto& [attributes, chosen] : CHOSEN)
        EXPECT_EQ(pageOf("<card><select " + std::string(attributes) + ">" + options + "</select></card>").expand("$n"),
                  chosen)
            << attributes;
}

TEST_F(Page, BeginsWithWhatThePageBeforeHasSetUnlessTheCardBeginsAnew) {
    const std::string card = "<p><input name='n' value='own'/></p></card>";
    EXPECT_EQ(pageOf("<card>" + card).variables.get("n"), "own");
    PageState page = pageOf("<card>" + card + "<card id='b' newcontext='true'/>", {{"n", "given"}});
    EXPECT_EQ(page.variables.get("n"), "given");
    page.open("b");
    EXPECT_EQ(page.variables.get("n"), "own");
}

TEST(History, ForgetsWhatLiesAheadOnceTheUserTurnsOff) {
    WBHistory history;
    for (const char* url : {"a", "b", "c"})
        history.add(url);
    history.goBack();
    history.goBack();
    EXPECT_EQ(history.next(), "b");
    history.add("d");
    EXPECT_EQ(history.previous() + history.current() + history.next(), "ad");
    for (size_t i = 0; i < WBHistory::MAX_PAGES; ++i)
        history.add("x");
    for (size_t i = 0; i < 2 * WBHistory::MAX_PAGES; ++i)
        history.goBack();
    EXPECT_EQ(history.current(), "x");
}

TEST(SnakeGame, EndsAtTheWallAndBeginsAnew) {
    Snake snake({.stepsPerGrowth = 2}, 1);
    snake.pauseOrPlay();
    int steps = 0;
    while (snake.state() == Snake::State::running) {
        snake.step();
        ++steps;
    }
    EXPECT_EQ(steps, 49);  // from the middle to the right edge
    EXPECT_EQ(snake.score(), 25);
    snake.pauseOrPlay();
    EXPECT_EQ(snake.state(), Snake::State::paused);
    EXPECT_EQ(snake.score(), 1);
    EXPECT_EQ(snake.bestScore(), 25);
    snake.pauseOrPlay();
    for (int i = 0; i < 4; ++i)
        snake.step();
    snake.turn(-1, 0);  // the snake turns into itself
    snake.step();
    EXPECT_EQ(snake.state(), Snake::State::over);
}

TEST(Fuzz, WebPages) {
    TemporaryRoot root;
    setPhoneRoot(root.path());
    const std::string page =
        "<?xml version='1.0'?><wml><head><meta name='title' content='t'/></head><template><do type='prev'><prev/></do>"
        "</template><card id='a' title='$(x)' onenterforward='#b' style='color:red'><timer value='20'/><p "
        "align='right'>"
        "text<a href='x' accesskey='1'>a</a><anchor>b<go href='y'><setvar name='x' value='$y'/></go></anchor><br/><br/>"
        "<img src='i'/><select name='n' value='1;2' multiple='true'><option value='1' onpick='#b'>o</option></select>"
        "<input name='i' format='*N\\:2m'/></p></card><card id='b'><p>&nbsp;b</p></card></wml>";
    fuzz({page, "<wml><card><p>$(a)$b</p></card></wml>"}, 3000, [](std::string_view octets) {
        const auto fetched = std::make_shared<FetchedPage>();
        fetched->deck = readDeck(octets, "iso-8859-1").deck;
        if (!fetched->deck)
            return;
        PageState state(fetched, {});
        for (const Card& card : fetched->deck->cards) {
            state.open(card.id);
            for (const CardLine& line : std::vector<CardLine>(state.card().lines))
                if (const auto* option = std::get_if<Option>(&line.content))
                    state.pick(*option);
        }
    });
}

TEST(Fuzz, WebPictures) {
    const std::string wbmp = {0, 0, 9, 2, 1, 2, 3, 4}, jpeg = "\xff\xd8\xff\xe0 no picture";
    fuzz({wbmp, jpeg}, 3000, [](std::string_view octets) {
        for (const char* type : {"image/vnd.wap.wbmp", "image/jpeg"})
            DeckPicture::read(type, std::string(octets));
    });
}

}  // namespace

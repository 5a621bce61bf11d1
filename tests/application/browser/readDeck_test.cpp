/*
 * Feeds short WML texts to the deck reader and checks what comes back: a deck of cards, or a fault
 * that says why there is none. Most cases are rows of a table, so a helper wraps card content in a
 * deck and another flattens a card into one string to compare. Later tests cover encodings, what a
 * card takes over from its template, and the limits on lines, pictures, entities and keys. The
 * last test turns to input masks, which check typed text against a format and complete it.
 */
#include "application/browser/deck/readDeck.h"

#include <gtest/gtest.h>

#include "application/browser/deck/inputMask.h"
#include "core/text/utf8Text.h"

namespace {

// Formats a line of a card as "text", "<link>target", "{picture}", "[field]", "(option)" or "-group-".
struct Shown {
    std::string operator()(const WBText& text) const { return toUtf8(text.text); }
    std::string operator()(const WBLink& link) const {
        // get_if() yields null if the task is of another kind, and the link then shows its text
        // without a target.
        const WBGo* go = std::get_if<WBGo>(link.task.get());
        return '<' + toUtf8(link.text) + '>' + (go ? go->href : "");
    }
    std::string operator()(const WBImage& image) const { return '{' + toUtf8(image.alt) + '}'; }
    std::string operator()(const Input& input) const { return '[' + input.name + ']'; }
    std::string operator()(const Option& option) const { return '(' + toUtf8(option.text) + ')'; }
    std::string operator()(const OptGroup& group) const { return '-' + toUtf8(group.text) + '-'; }
};

// A bar ends each line, so that an empty line stays visible: "one||two|" is three lines.
std::string linesOf(const Card& card) {
    std::string lines;
    for (const CardLine& line : card.lines)
        lines += std::visit(Shown(), line.content) + '|';
    return lines;
}

DeckReading readCard(const std::string& content) {
    return readDeck("<wml><card>" + content + "</card></wml>");
}

TEST(ReadDeck, MakesLinesOfParagraphs) {
    // The third row shows that a break at the start makes no line, while two breaks with a blank
    // between them make one empty line. In the fifth row a break splits an anchor into two links,
    // and both get the target although it comes last in the markup. The last two rows leave out a
    // link with an access key and an area element with all it contains.
    constexpr struct {
        const char* content;
        const char* lines;
    } CASES[] = {
        {"<p>one <a href='x'>two</a> three</p>", "one|<two>x|three|"},
        {"<p>one<br/>two</p>", "one|two|"},
        {"<p><br/>one<br/> <br/>two</p>", "one||two|"},
        {"between <p>and <b>in <i>side</i></b>&nbsp;too</p>", "between and in side\u00a0too|"},
        {"<p><anchor>a<br/><b>b</b><go href='y'/></anchor></p>", "<a>y|<b>y|"},
        {"<p>a<area/>b<img src='i' alt='c'/></p>", "ab|{c}|"},
        {"<p><input name='n'/><select><optgroup title='g'><option>a</option></optgroup><option>b</option></select></p>",
         "[n]|-g-|(a)|(b)|"},
        {"<p><a href='x' accesskey='1'>one</a>two</p>", "two|"},
        {"<p>no<area><foo>thing</foo></area>!</p>", "no!|"},
    };
    for (const auto& test : CASES) {
        const DeckReading reading = readCard(test.content);
        // Has to be an ASSERT, because the next line dereferences the deck.
        ASSERT_TRUE(reading.deck) << test.content;
        EXPECT_EQ(linesOf(reading.deck->cards[0]), test.lines) << test.content;
    }
}

TEST(ReadDeck, RefusesWhatIsNoPage) {
    // Well-formed markup can still be a syntax fault: a link outside a paragraph, an unknown
    // element, an input without a name, or another root element.
    const struct {
        std::string octets;
        WmlFault fault;
    } CASES[] = {
        {"", WmlFault::notWml},
        {"\xff\xd8\xff\xe0 picture", WmlFault::notWml},
        {"<wml></wml>", WmlFault::noCard},
        {"<wml><card>", WmlFault::syntax},
        {"<wml><p>text</p></wml>", WmlFault::syntax},
        {"<wml><card><a href='x'>text</a></card></wml>", WmlFault::syntax},
        {"<wml><card><div/></card></wml>", WmlFault::syntax},
        {"<wml><card><p><input/></p></card></wml>", WmlFault::syntax},
        {"<html><body/></html>", WmlFault::syntax},
    };
    for (const auto& test : CASES) {
        const DeckReading reading = readDeck(test.octets);
        EXPECT_FALSE(reading.deck) << test.octets;
        EXPECT_EQ(reading.fault, test.fault) << test.octets;
    }
}

TEST(ReadDeck, TakesWhatSurroundsAndEncodesRealPages) {
    const std::string page = "<wml><card title='Caf\xc3\xa9'/></wml>";
    // Starts with the byte order mark of little-endian UTF-16. The declaration inside the text
    // still says utf-8, so the mark has to win over it.
    std::string wide = "\xff\xfe";
    // Writes each unit with its low byte first: é, U+00E9, becomes e9 00.
    for (const char16_t unit : fromUtf8("<?xml version='1.0' encoding='utf-8'?>" + page))
        wide += {static_cast<char>(unit & 0xff), static_cast<char>(unit >> 8)};
    // The deck has to be found behind blanks and a byte order mark, before trailing markup, and
    // behind a document type that names an external DTD.
    for (const std::string& octets :
         {"\n \xef\xbb\xbf" + page, wide, page + " <more>",
          "<?xml version='1.0'?><!DOCTYPE wml PUBLIC '-//W//DTD WML 1.1//EN' 'http://127.0.0.1:1/wml.dtd'>" + page}) {
        const DeckReading reading = readDeck(octets);
        ASSERT_TRUE(reading.deck) << octets;
        EXPECT_EQ(reading.deck->cards[0].title, u"Café");
    }
    // The server's charset is only a fallback here: the first text is valid UTF-8 and is read as
    // such despite the label, while a lone e9 byte is not and is read as Latin-1.
    for (const std::string& octets : {page, std::string("<wml><card title='Caf\xe9'/></wml>")})
        EXPECT_EQ(readDeck(octets, "iso-8859-1").deck->cards.at(0).title, u"Café");
}

TEST(ReadDeck, LetsACardReplaceWhatTheTemplateGives) {
    // A key without a name goes by its type, so the card's "Mine" replaces the template's "Go",
    // while "Stay" has a name of its own and remains. The optional key is left out. For the same
    // event, the card's attribute wins over its onevent element.
    const DeckReading reading = readDeck(
        "<wml><template><do type='accept' label='Go'><go href='a'/></do><do type='accept' name='b' label='Stay'/>"
        "<onevent type='ontimer'><go href='t'/></onevent></template>"
        "<card onenterforward='f'><onevent type='onenterforward'><go href='no'/></onevent><timer value='3'/>"
        "<do type='accept' label='Mine'/><do type='help' optional='true'/></card></wml>");
    ASSERT_TRUE(reading.deck);
    const Card& card = reading.deck->cards[0];
    ASSERT_EQ(card.dos.size(), 2u);
    EXPECT_EQ(card.dos[0]->label, u"Stay");
    EXPECT_EQ(card.dos[1]->label, u"Mine");
    // std::get throws if the event holds another kind of task, which fails the test.
    const auto hrefOf = [&](CardEvent event) { return std::get<WBGo>(*card.events[static_cast<int>(event)]).href; };
    EXPECT_EQ(hrefOf(CardEvent::enteredForward), "f");
    EXPECT_EQ(hrefOf(CardEvent::timer), "t");
    // The card asks for 3 tenths and gets 10, so a timer runs for at least one second.
    EXPECT_EQ(card.timerTenths, 10);
}

TEST(ReadDeck, BoundsWhatAPageMayBringAlong) {
    std::string lines, nested, entities = "<!DOCTYPE wml [<!ENTITY a0 'aaaaaaaaaaaaaaaaaaaa'>";
    // Each paragraph gives a text line and a picture line, 400 lines in all.
    for (int i = 0; i < 200; ++i) {
        lines += "<p>line<img src='i'/></p>";
        nested += "<b>";
    }
    // Each entity repeats the one before ten times, so a11 stands for 10^11 copies of a0 although
    // the text that defines it is short.
    for (int i = 1; i < 12; ++i) {
        const std::string previous = "&a" + std::to_string(i - 1) + ";";
        entities += "<!ENTITY a" + std::to_string(i) + " '";
        for (int copy = 0; copy < 10; ++copy)
            entities += previous;
        entities += "'>";
    }
    const DeckReading reading = readCard(lines);
    ASSERT_TRUE(reading.deck);
    EXPECT_EQ(reading.deck->cards[0].lines.size(), size_t{Card::MAX_LINES});
    EXPECT_EQ(reading.deck->pictures.size(), Wml::MAX_PICTURES);
    EXPECT_EQ(readCard("<p>" + nested).fault, WmlFault::syntax);
    // Expansion has to be limited in text as well as in attributes.
    for (const char* content : {"<card><p>&a11;</p></card>", "<card title='&a11;'/>"})
        EXPECT_EQ(readDeck(entities + "]><wml>" + content + "</wml>").fault, WmlFault::syntax);
    std::string keys, cards;
    // The names differ, so no key replaces another, and 200 cards with 200 template keys each
    // would make 40,000 keys out of less than 5 kilobytes.
    for (int i = 0; i < 200; ++i) {
        keys += "<do name='" + std::to_string(i) + "'/>";
        cards += "<card/>";
    }
    EXPECT_EQ(readDeck("<wml><template>" + keys + "</template>" + cards + "</wml>").fault, WmlFault::syntax);
}

TEST(InputMask, ChecksAndCompletesWhatIsTyped) {
    // A count needs exactly that many characters, a star needs at least one. Characters behind a
    // backslash are filled in if the user left them out: "1230" becomes "12:30". M and m also
    // change the case, so "paUL" becomes "Paul". An empty format takes any text.
    constexpr struct {
        const char* format;
        const char16_t* typed;
        const char16_t* result;  // nullptr if the text is rejected
    } CASES[] = {
        {"NNN", u"12", nullptr},
        {"NNN", u"12a", nullptr},
        {"NNN", u"123", u"123"},
        {"3N", u"12", nullptr},
        {"3N", u"123", u"123"},
        {"*N", u"4711", u"4711"},
        {"*N", u"", nullptr},
        {"M*m", u"paUL", u"Paul"},
        {"\\(NNN\\)", u"555", u"(555)"},
        {"\\(NNN\\)", u"(555)", u"(555)"},
        {"2N\\:2N", u"1230", u"12:30"},
        {"NNN", u"zwölf", u"zwölf"},
        {"", u"anything", u"anything"},
    };
    for (const auto& test : CASES) {
        const auto result = reformatString(test.typed, test.format);
        // A null result has to become nullopt by hand, since a string must not be built from a
        // null pointer.
        EXPECT_EQ(result, test.result ? std::optional<std::u16string>(test.result) : std::nullopt) << test.format;
    }
    // Here a count or star has no code behind it, the count is zero, the backslash ends the
    // format, or a character is no code.
    for (const char* format : {"3", "0N", "N\\", "*", "*q", "N N"})
        EXPECT_FALSE(isValidFormat(format)) << format;
}

}  // namespace

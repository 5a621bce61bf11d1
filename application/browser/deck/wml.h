// A page as its author has written it. In WML, a page is a deck of cards, and the display shows one card at a time. A
// card has lines, soft keys, events and a timer.
//
// These values never change after the page has been read. PageState holds what the user does with the page. Most texts
// and addresses can contain references to variables, such as "$name" (page/variables.h).
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "application/browser/deck/colours.h"
#include "manager/graphics/display/alignment.h"
#include "platform/tables/rowFor.h"

struct NamedValue {
    std::string name;
    std::string value;
    bool operator==(const NamedValue&) const = default;
};
using NamedValues = std::vector<NamedValue>;

// --- Tasks: what a link, a soft key or an event does ---
struct WBNoop {};  // nothing
// Each task first does its steps, in their order. A step sets a variable, or adds a field to the form that is sent.
struct WBStep {
    NamedValue what;
    bool isSent = false;  // true: a field of the form. Only WBGo sends it
};
using WBSteps = std::vector<WBStep>;
struct WBGo {  // goes to an address
    std::string href;
    bool isPost = false;
    bool loadsAnew = false;  // fetches the page even if the browser shows it already
    WBSteps steps = {};
};
struct WBPrev {  // goes back in the history
    WBSteps steps = {};
};
struct WBRefresh {  // loads the present page again
    WBSteps steps = {};
};
using WBTask = std::variant<WBNoop, WBGo, WBPrev, WBRefresh>;
using WBTaskPointer = std::shared_ptr<const WBTask>;  // several lines or cards can share a task

// --- The lines of a card. One of these can take several lines of the display. ---
struct WBText {
    std::u16string text;  // empty: an empty line
};

struct WBLink {
    std::u16string text;   // is shown as it is written, even "$name"
    std::u16string title;  // a hint that the display shows while the user is on this line; also for fields and options
    WBTaskPointer task;    // never null
};

struct WBImage {
    static constexpr int NOT_FETCHED = -1;  // too many pictures on the page, or no usable address

    std::u16string alt;       // the hint for this line, which also replaces a missing picture
    int horizontalSpace = 0;  // on each side of the picture, in pixels
    int verticalSpace = 0;
    int picture = NOT_FETCHED;  // an index into Wml::pictures
    WBTaskPointer task = {};    // null: the picture is no link
};

struct Input {
    enum class Characters { upper, lower, digits, capitalised };
    static constexpr int MAX_LENGTH = 200;

    std::string name;     // the variable that holds the typed text
    std::u16string hint;  // shown in the field while it is empty
    std::u16string title;
    std::string format;    // which characters are allowed (inputMask.h); empty: all
    std::string onSubmit;  // once confirmed: a link to follow, or "#" and the id of a soft key to press; empty: nothing
    int maxLength = 0;     // in characters; 0: as many as the phone can take
    Characters characters = Characters::lower;  // what the dial pad types at first; the user can change it
    bool isPassword = false;
    bool mayBeEmpty = true;
    bool isSelectedFirst = false;  // the user can type here as soon as the card is shown
};

struct Option {
    int select = 0;  // the list to which it belongs: an index into Card::selects
    int tick = 0;    // its number among all options of the page, from 0
    int index = 0;   // its number in its list, from 1
    std::u16string text = {};
    std::u16string title = {};
    std::string value = {};             // what the variable of the list gets
    std::optional<WBTask> onPick = {};  // done when the user picks the option, or unpicks it
};

struct OptGroup {  // a heading among the options of a list
    int select = 0;
    std::u16string text;
};

struct CardLine {
    std::variant<WBText, WBLink, WBImage, Input, Option, OptGroup> content;
    Alignment alignment = ALIGN_LEFT;
    WBColours colours = {};
    bool wraps = true;  // false: a text that is too long is cut
};

// A list of options to choose from. The options themselves are lines of the card.
struct Select {
    std::string name;       // the variable that gets the values of the chosen options; empty: none
    std::string indexName;  // the variable that gets their numbers; empty: none
    std::string value;      // the options chosen at first, by value, unless the task that opens the page sets `name`
    std::string index;      // the same, by number; it counts only if `value` is empty
    std::u16string title;   // no heading, but the hint while the user is on an OptGroup
    bool takesSeveral = false;  // several options can be chosen. Their values are separated by ";".
};

// --- Soft keys ---
struct WBDo {
    // A key with the type "home" opens the home page, "refresh" loads the page again, "stop" ends a load, and "exit"
    // only sounds an error tone. All others do the key's task: there the type only chooses the usual label.
    enum class Type { accept, remove, help, options, prev, reset, home, refresh, stop, exit, testing, unknown };

    std::string id;  // by which Input::onSubmit can name the key
    Type type = Type::unknown;
    std::string name;      // a key of a card replaces the key of the template that has the same name and type
    std::u16string label;  // empty: the usual label of the type
    std::optional<WBTask> task = {};
    std::optional<WBImage> image = {};
    bool isOptional = false;  // such a key is not shown, unless it comes from the template
};

// --- Cards ---
enum class CardEvent {
    enteredBackward,  // the browser has gone back to the card
    enteredForward,   // the browser has opened the card in any other way
    picked,           // the user has picked an option (Option::onPick)
    timer,            // the card has been shown for the time of timerTenths
};
constexpr int CARD_EVENTS = enumeratorCount<CardEvent>();

struct Card {
    static constexpr int MAX_LINES = 96;
    static constexpr int DIAL_KEYS = 12;

    std::string id = "id";
    std::u16string title;
    WBColours colours;
    std::vector<CardLine> lines;
    std::vector<Select> selects;
    std::vector<std::shared_ptr<const WBDo>> dos;
    std::array<WBTaskPointer, CARD_EVENTS> events;    // by CardEvent; null: nothing happens. `picked` is not used here.
    std::array<WBTaskPointer, DIAL_KEYS> accessKeys;  // the tasks of the dial keys: 0 to 9, "*", "#"
    std::optional<int> timerTenths;                   // after so many tenths of a second, the event "timer" happens
    bool hasAccessKeys = false;                       // on hook, the dial keys go to the card
    // Off hook, the dial keys go to the card's access keys and fields, if the user has opened the page.
    bool takesDialKeysOffHook = false;
    bool beginsAnew = false;  // showing the card resets the variables, and forgets the rest of the history
};

// A page can bring a game along, in which a snake must not run into anything.
struct SnakeSettings {
    int hundredthsPerStep = 20;  // the time for a step, in hundredths of a second
    int stepsPerGrowth = 3;      // the snake then grows by one cell
    int blocks = 0;              // obstacles on the board
};

struct Wml {
    static constexpr size_t MAX_PICTURES = 16;

    const Card* findCard(std::string_view id) const;  // null: there is no such card

    std::vector<Card> cards;  // at least one
    std::u16string title;
    std::vector<std::string> pictures;  // the addresses of the pictures
    NamedValues variables;              // the first values of the fields and lists
    int options = 0;                    // how many options all lists have together
};

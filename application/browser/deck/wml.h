// A parsed page. In WML, a page is a deck of cards, and the display shows one card at a time. A card has lines, soft
// keys, events and a timer.
//
// These structs are not modified after parsing; PageState holds what the user does with the page. Most texts and URLs
// can contain references to variables, such as "$name" (page/variables.h).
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

// --- Tasks: the actions of links, soft keys and events ---
struct WBNoop {};
// An element inside a task: <setvar> sets a variable, <postfield> adds a field to the form that WBGo submits. A task
// first executes all its steps, in order.
struct WBStep {
    NamedValue assignment;
    bool isPostField = false;
};
using WBSteps = std::vector<WBStep>;
struct WBGo {  // opens a URL
    std::string href;
    bool isPost = false;
    bool alwaysReloads = false;  // reloads the page even if it is the current one
    WBSteps steps = {};
};
struct WBPrev {  // goes back in the history
    WBSteps steps = {};
};
struct WBRefresh {  // reloads the current page
    WBSteps steps = {};
};
using WBTask = std::variant<WBNoop, WBGo, WBPrev, WBRefresh>;
using WBTaskPointer = std::shared_ptr<const WBTask>;  // several lines or cards can share a task

// --- The lines of a card. Each can cover several lines of the display. ---
struct WBText {
    std::u16string text;  // if empty, the line is empty
};

struct WBLink {
    std::u16string text;   // shown verbatim, without expanding "$name"
    std::u16string title;  // a hint, shown while this line is selected; also for fields and options
    WBTaskPointer task;    // never nullptr
};

struct WBImage {
    static constexpr int NOT_FETCHED = -1;  // too many pictures on the page, or no usable URL

    std::u16string alt;       // the hint for this line, also shown instead of a missing picture
    int horizontalSpace = 0;  // on each side of the picture, in pixels
    int verticalSpace = 0;
    int picture = NOT_FETCHED;  // an index into Wml::pictures
    WBTaskPointer task = {};    // nullptr if the picture is not a link
};

struct Input {
    enum class Characters { upper, lower, digits, capitalised };
    static constexpr int MAX_LENGTH = 200;

    std::string name;     // the variable for the typed text
    std::u16string hint;  // placeholder while the field is empty
    std::u16string title;
    std::string format;  // allowed characters (inputMask.h); empty allows all
    // Followed after the text has been confirmed: a link, or "#" and the id of a soft key. Empty for none.
    std::string onSubmit;
    int maxLength = 0;                          // in characters; 0 for the limit of the phone
    Characters characters = Characters::lower;  // initial input mode of the dial pad
    bool isPassword = false;
    bool mayBeEmpty = true;
    bool isAutoselected = false;  // selected when the card is shown, so that the user can type at once
};

struct Option {
    int select = 0;     // its list: an index into Card::selects
    int pageIndex = 0;  // index among all options of the page, from 0
    int index = 0;      // index in its list, from 1
    std::u16string text = {};
    std::u16string title = {};
    std::string value = {};             // value for the variable of the list
    std::optional<WBTask> onPick = {};  // executed when the user selects or deselects the option
};

struct OptGroup {  // a heading within a list
    int select = 0;
    std::u16string text;
};

struct CardLine {
    std::variant<WBText, WBLink, WBImage, Input, Option, OptGroup> content;
    Alignment alignment = ALIGN_LEFT;
    WBColours colours = {};
    bool wraps = true;  // if false, long text is truncated
};

// A selection list. Its options are lines of the card.
struct Select {
    std::string name;       // variable for the values of the selected options; may be empty
    std::string indexName;  // variable for their indexes; may be empty
    // The options selected initially, by value, unless the task that opens the page sets `name`.
    std::string value;
    std::string index;        // the same by index; ignored unless `value` is empty
    std::u16string title;     // the hint while an OptGroup is selected; not a heading
    bool isMultiple = false;  // several options can be selected; their values are separated by ";"
};

// --- Soft keys ---
struct WBDo {
    // "home" opens the home page, "refresh" reloads the page, "stop" stops loading, and "exit" only plays an error
    // tone. All other types execute the key's task, and only determine the default label.
    enum class Type { accept, remove, help, options, prev, reset, home, refresh, stop, exit, testing, unknown };

    std::string id;  // for Input::onSubmit
    Type type = Type::unknown;
    std::string name;      // a card's key replaces the template's key with the same name and type
    std::u16string label;  // if empty, the default label of the type
    std::optional<WBTask> task = {};
    std::optional<WBImage> image = {};
    bool isOptional = false;  // the key is hidden, unless it comes from the template
};

// --- Cards ---
enum class CardEvent {
    enteredBackward,  // the user has gone back to the card
    enteredForward,   // the browser has opened the card in any other way
    picked,           // the user has selected or deselected an option (Option::onPick)
    timer,            // the card has been shown for timerTenths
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
    std::array<WBTaskPointer, CARD_EVENTS> events;    // indexed by CardEvent; nullptr for none, and always for `picked`
    std::array<WBTaskPointer, DIAL_KEYS> accessKeys;  // the tasks of the keys 0 to 9, "*" and "#"
    std::optional<int> timerTenths;                   // the event "timer" occurs after this time, in tenths of a second
    bool hasAccessKeys = false;  // accessKeys has a task: the card gets the dial keys while the phone is on hook
    // If the user has opened the page, the access keys and fields of the card get the dial keys even off hook.
    bool acceptsDialKeysOffHook = false;
    bool startsNewContext = false;  // showing the card resets the variables, and clears the rest of the history
};

// Settings of the snake game, which a page can request.
struct SnakeSettings {
    int hundredthsPerStep = 20;  // duration of a step, in hundredths of a second
    int stepsPerGrowth = 3;      // the snake grows by one cell after this many steps
    int blocks = 0;              // number of obstacles on the board
};

struct Wml {
    static constexpr size_t MAX_PICTURES = 16;

    const Card* findCard(std::string_view id) const;  // returns nullptr if there is no such card

    std::vector<Card> cards;  // at least one
    std::u16string title;
    std::vector<std::string> pictures;  // the URLs of the pictures
    NamedValues variables;              // the initial values of fields and lists
    int optionCount = 0;                // number of options in all lists together
};

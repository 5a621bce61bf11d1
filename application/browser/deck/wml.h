// A page as its author wrote it: a deck of cards, each a list of lines with soft keys, events and a timer.
//
// Nothing of it changes once it is read; what the user does with it is kept in PageState. References to variables still
// stand in all texts and addresses.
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

// --- What a link, a soft key or an event does ---
struct WBNoop {};
struct WBStep {
    NamedValue what;
    bool isSent = false;  // with the form; else a variable is set
};
using WBSteps = std::vector<WBStep>;  // taken in this order, before the phone goes anywhere
struct WBGo {
    std::string href;
    bool isPost = false;
    bool loadsAnew = false;  // also the page that is shown
    WBSteps steps = {};
};
struct WBPrev {
    WBSteps steps = {};
};
struct WBRefresh {
    WBSteps steps = {};
};
using WBTask = std::variant<WBNoop, WBGo, WBPrev, WBRefresh>;
using WBTaskPointer = std::shared_ptr<const WBTask>;  // the lines of one link share it, and the cards of a template

// --- The lines of a card. Each takes as many on the display as it needs. ---
struct WBText {
    std::u16string text;  // without any it is an empty line
};

struct WBLink {
    std::u16string text;
    std::u16string title;
    WBTaskPointer task;
};

struct WBImage {
    static constexpr int NOT_FETCHED = -1;

    std::u16string alt;
    int horizontalSpace = 0;
    int verticalSpace = 0;
    int picture = NOT_FETCHED;  // its place in Wml::pictures
    WBTaskPointer task = {};    // none: no link
};

struct Input {
    enum class Characters { upper, lower, digits, capitalised };
    static constexpr int LONGEST = 200;

    std::string name;     // of the variable that holds what was typed
    std::u16string hint;  // stands in the field while that is empty
    std::u16string title;
    std::string format;  // see inputMask.h; empty: anything
    std::string onSubmit;
    int maxLength = 0;  // 0: LONGEST
    Characters characters = Characters::lower;
    bool isPassword = false;
    bool mayBeEmpty = true;
    bool isSelectedFirst = false;
};

struct Option {
    int select = 0;  // its place in Card::selects
    int tick = 0;    // its number among all options of the page
    int index = 0;   // from 1, among the options of its list
    std::u16string text = {};
    std::u16string title = {};
    std::string value = {};
    std::optional<WBTask> onPick = {};
};

struct OptGroup {
    int select = 0;
    std::u16string text;
};

struct CardLine {
    std::variant<WBText, WBLink, WBImage, Input, Option, OptGroup> content;
    Alignment alignment = ALIGN_LEFT;
    WBColours colours = {};
    bool wraps = true;
};

// A list to choose from. Its options are lines of their own.
struct Select {
    std::string name;       // of the variable with the chosen values
    std::string indexName;  // of that with their places
    std::string value;      // what is chosen to begin with, if no variable says so
    std::string index;
    std::u16string title;
    bool takesSeveral = false;
};

// --- Soft keys ---
struct WBDo {
    enum class Type { accept, remove, help, options, prev, reset, home, refresh, stop, exit, testing, unknown };

    std::string id;
    Type type = Type::unknown;
    std::string name;      // a card's key replaces that of the template with the same name and type
    std::u16string label;  // empty: that of the type
    std::optional<WBTask> task = {};
    std::optional<WBImage> image = {};
    bool isOptional = false;
};

// --- Cards ---
enum class CardEvent { enteredBackward, enteredForward, picked, timer };
constexpr int CARD_EVENTS = enumeratorCount<CardEvent>();

struct Card {
    static constexpr int MOST_LINES = 96;
    static constexpr int DIAL_KEYS = 12;

    std::string id = "id";
    std::u16string title;
    WBColours colours;
    std::vector<CardLine> lines;
    std::vector<Select> selects;
    std::vector<std::shared_ptr<const WBDo>> dos;
    std::array<WBTaskPointer, CARD_EVENTS> events;
    std::array<WBTaskPointer, DIAL_KEYS> accessKeys;
    std::optional<int> timerTenths;
    bool hasAccessKeys = false;
    bool dialPadSelects = false;  // also while the phone is off hook
    bool beginsAnew = false;      // variables and history of earlier pages are forgotten
};

struct SnakeSettings {
    int speed = 20;  // hundredths of a second for a step
    int growth = 3;  // steps until it is longer by one
    int blocks = 0;
};

struct Wml {
    static constexpr size_t MOST_PICTURES = 16;

    const Card* findCard(std::string_view id) const;  // null when there is none

    std::vector<Card> cards;  // one at least
    std::u16string title;
    std::vector<std::string> pictures;  // their addresses
    NamedValues variables;              // as the fields and lists of the page begin
    int options = 0;                    // of all its lists
};

#include "application/browser/deck/readDeck.h"

#define XML_DTD  // required for the entity limits in the header of expat
#include <expat.h>

#include <algorithm>
#include <charconv>

#include "application/browser/deck/inputMask.h"
#include "application/browser/pageUrl.h"
#include "core/text/characterClass.h"
#include "core/text/utf8Text.h"

namespace {

constexpr size_t MAX_NESTING = 64;
constexpr int MAX_ELEMENTS = 20000;
constexpr size_t MAX_TEXT_LENGTH = 512 << 10;  // of a page with its entities expanded, in bytes

// Tags that are handled alike share an enumerator.
enum Element : uint32_t {
    NOTHING = 1 << 0,  // outside the root element
    WML = 1 << 1,
    HEAD = 1 << 2,
    META = 1 << 3,
    TEMPLATE = 1 << 4,
    CARD = 1 << 5,
    PARAGRAPH = 1 << 6,
    STYLED = 1 << 7,  // "b", "table" and others whose text belongs to the paragraph
    BREAK = 1 << 8,
    IMAGE = 1 << 9,
    LINK = 1 << 10,
    ANCHOR = 1 << 11,
    INPUT = 1 << 12,
    SELECT = 1 << 13,
    OPTION_GROUP = 1 << 14,
    OPTION = 1 << 15,
    DO = 1 << 16,
    EVENT = 1 << 17,
    GO = 1 << 18,
    PREV = 1 << 19,
    REFRESH = 1 << 20,
    NOOP = 1 << 21,
    SET_VARIABLE = 1 << 22,
    POST_FIELD = 1 << 23,
    TIMER = 1 << 24,
    IGNORED = 1 << 25,  // including everything inside it

    ANYWHERE = ~NOTHING,
    TEXT_HOLDERS = PARAGRAPH | STYLED | LINK | ANCHOR,
    TASK_HOLDERS = EVENT | ANCHOR | DO,
};

class Attributes {
public:
    explicit Attributes(const char** pairs) : m_pairs(pairs) {}

    std::string_view find(std::string_view name) const {
        for (const char** pair = m_pairs; pair[0]; pair += 2)
            if (name == pair[0])
                return pair[1];
        return {};
    }
    std::string text(std::string_view name) const { return std::string(find(name)); }
    std::u16string shownText(std::string_view name) const { return fromUtf8(find(name)); }
    bool is(std::string_view name, std::string_view value) const { return find(name) == value; }
    int number(std::string_view name, int fallback = 0) const {
        const std::string_view digits = find(name);
        int number = fallback;
        std::from_chars(digits.data(), digits.data() + digits.size(), number);
        return number;
    }

private:
    const char** const m_pairs;
};

template <typename Value, size_t size>
Value valueOf(std::string_view name, const std::pair<std::string_view, Value> (&table)[size], Value fallback) {
    const auto row = std::ranges::find(table, name, &std::pair<std::string_view, Value>::first);
    return row == std::end(table) ? fallback : row->second;
}

constexpr std::pair<std::string_view, Alignment> ALIGNMENTS[] = {{"center", ALIGN_CENTRE}, {"right", ALIGN_RIGHT}};

constexpr std::pair<std::string_view, Input::Characters> CHARACTERS[] = {{"ALPHA", Input::Characters::upper},
                                                                         {"alpha", Input::Characters::lower},
                                                                         {"Num", Input::Characters::digits},
                                                                         {"Alpha", Input::Characters::capitalised}};

constexpr std::pair<std::string_view, std::optional<CardEvent>> EVENTS[] = {
    {"onenterbackward", CardEvent::enteredBackward},
    {"onenterforward", CardEvent::enteredForward},
    {"onpick", CardEvent::picked},
    {"ontimer", CardEvent::timer}};

constexpr std::pair<std::string_view, WBDo::Type> DO_TYPES[] = {
    {"accept", WBDo::Type::accept},   {"delete", WBDo::Type::remove},   {"help", WBDo::Type::help},
    {"options", WBDo::Type::options}, {"prev", WBDo::Type::prev},       {"reset", WBDo::Type::reset},
    {"home", WBDo::Type::home},       {"refresh", WBDo::Type::refresh}, {"stop", WBDo::Type::stop},
    {"exit", WBDo::Type::exit},       {"X-*n", WBDo::Type::testing},    {"x-*n", WBDo::Type::testing}};

// Returns pixels. `text` can also be a percentage of `whole`, the width or height for which pages are written.
int spaceOf(std::string_view text, int whole) {
    int space = 0;
    std::from_chars(text.data(), text.data() + text.size(), space);
    space = std::clamp(space, 0, 1000);
    return text.ends_with('%') ? space * whole / 100 : space;
}

std::optional<size_t> dialKeyOf(std::string_view accessKey) {
    const size_t index = std::string_view("0123456789*#").find(accessKey);
    return accessKey.size() == 1 && index != std::string_view::npos ? std::optional(index) : std::nullopt;
}

class DeckReader {
public:
    // An empty charset selects the one of the page.
    DeckReading read(std::string_view octets, const std::string& charset);

private:
    struct OpenElement {
        Element element = NOTHING;
        WBColours colours = {};
        bool wraps = true;
        std::u16string title = {};
        std::string accessKey = {};
        std::shared_ptr<WBTask> linkTask = {};  // shared by all lines of the link
        std::optional<CardEvent> event = {};
        WBTask task = {};
        size_t select = 0;
    };
    struct Tag {
        std::string_view name;
        Element element;
        uint32_t parents;
        void (DeckReader::*open)(OpenElement& opened, const Attributes& attributes);
    };
    static const Tag TAGS[];

    // --- Parser callbacks ---
    void startElement(std::string_view name, const Attributes& attributes);
    void endElement();
    void onCharacters(std::string_view text);
    void reject();
    static int readBuiltInEntities(XML_Parser parser, const XML_Char* context, const XML_Char*, const XML_Char*,
                                   const XML_Char*);

    // --- Start tags ---
    void openNothing(OpenElement&, const Attributes&) {}
    void openDeck(OpenElement&, const Attributes& attributes);
    void openMeta(OpenElement&, const Attributes& attributes);
    void openTemplate(OpenElement&, const Attributes&) { m_template = {}; }
    void openCard(OpenElement& opened, const Attributes& attributes);
    void openParagraph(OpenElement& opened, const Attributes& attributes);
    void openStyled(OpenElement&, const Attributes&) { m_breaks = 0; }
    void openBreak(OpenElement& opened, const Attributes&);
    void openImage(OpenElement& opened, const Attributes& attributes);
    void openLink(OpenElement& opened, const Attributes& attributes);
    void openInput(OpenElement& opened, const Attributes& attributes);
    void openSelect(OpenElement& opened, const Attributes& attributes);
    void openOptionGroup(OpenElement& opened, const Attributes& attributes);
    void openOption(OpenElement& opened, const Attributes& attributes);
    void openDo(OpenElement&, const Attributes& attributes);
    void openEvent(OpenElement& opened, const Attributes& attributes);
    void openGo(OpenElement& opened, const Attributes& attributes);
    void openPrev(OpenElement& opened, const Attributes&) { opened.task = WBPrev{}; }
    void openRefresh(OpenElement& opened, const Attributes&) { opened.task = WBRefresh{}; }
    void openStep(OpenElement& opened, const Attributes& attributes);
    void openTimer(OpenElement&, const Attributes& attributes);

    // --- End tags ---
    void closeLink(const OpenElement& link);
    void closeOption();
    void closeDo();
    void closeTask(const OpenElement& closed);

    OpenElement& top() { return m_openElements.back(); }
    OpenElement* innermost(uint32_t elements);
    std::u16string takeText();
    void endRun();
    bool addLine(const OpenElement& from, decltype(CardLine::content) content);
    void addDo(std::vector<std::shared_ptr<const WBDo>>& dos);
    void setEvent(CardEvent event, const WBTask& task);

    struct Template {
        std::vector<std::shared_ptr<const WBDo>> dos;
        std::array<WBTaskPointer, CARD_EVENTS> events;
    };

    Wml m_deck;
    std::optional<SnakeSettings> m_game;
    Template m_template;
    Card* m_card = nullptr;  // the card that is being parsed; nullptr between cards
    // The events of m_card that are set by its attributes. Tags do not change them.
    std::array<bool, CARD_EVENTS> m_hasEventUrl{};
    WBDo m_do;
    Option m_option;
    std::vector<int> m_optionCounts;  // number of options in each list of m_card
    std::vector<OpenElement> m_openElements{{}};
    Alignment m_alignment = ALIGN_LEFT;
    std::string m_text;  // text that is not part of a line yet
    int m_breaks = 0;    // line breaks since the last text, link, picture or paragraph
    int m_elements = 0;
    bool m_hasRoot = false;
    bool m_isRejected = false;
    XML_Parser m_parser = nullptr;
};

// clang-format off
const DeckReader::Tag DeckReader::TAGS[] = {
    {"wml",       WML,          NOTHING,                           &DeckReader::openDeck},
    {"card",      CARD,         WML,                               &DeckReader::openCard},
    {"head",      HEAD,         WML,                               &DeckReader::openNothing},
    {"meta",      META,         HEAD,                              &DeckReader::openMeta},
    {"template",  TEMPLATE,     WML,                               &DeckReader::openTemplate},
    {"p",         PARAGRAPH,    CARD,                              &DeckReader::openParagraph},
    {"i",         STYLED,       ANYWHERE,                          &DeckReader::openStyled},
    {"em",        STYLED,       ANYWHERE,                          &DeckReader::openStyled},
    {"strong",    STYLED,       ANYWHERE,                          &DeckReader::openStyled},
    {"b",         STYLED,       ANYWHERE,                          &DeckReader::openStyled},
    {"u",         STYLED,       ANYWHERE,                          &DeckReader::openStyled},
    {"big",       STYLED,       ANYWHERE,                          &DeckReader::openStyled},
    {"small",     STYLED,       ANYWHERE,                          &DeckReader::openStyled},
    {"tr",        STYLED,       ANYWHERE,                          &DeckReader::openStyled},
    {"td",        STYLED,       ANYWHERE,                          &DeckReader::openStyled},
    {"table",     STYLED,       ANYWHERE,                          &DeckReader::openStyled},
    {"access",    STYLED,       ANYWHERE,                          &DeckReader::openStyled},
    {"pre",       STYLED,       ANYWHERE,                          &DeckReader::openStyled},
    {"fieldset",  STYLED,       ANYWHERE,                          &DeckReader::openStyled},
    {"br",        BREAK,        TEXT_HOLDERS,                      &DeckReader::openBreak},
    {"img",       IMAGE,        PARAGRAPH | DO | LINK | ANCHOR,    &DeckReader::openImage},
    {"area",      IGNORED,      ANYWHERE,                          &DeckReader::openNothing},
    {"a",         LINK,         PARAGRAPH | STYLED,                &DeckReader::openLink},
    {"anchor",    ANCHOR,       PARAGRAPH | STYLED,                &DeckReader::openLink},
    {"input",     INPUT,        ANYWHERE,                          &DeckReader::openInput},
    {"select",    SELECT,       ANYWHERE,                          &DeckReader::openSelect},
    {"optgroup",  OPTION_GROUP, SELECT | OPTION_GROUP,             &DeckReader::openOptionGroup},
    {"option",    OPTION,       SELECT | OPTION_GROUP,             &DeckReader::openOption},
    {"do",        DO,           TEMPLATE | PARAGRAPH | CARD,       &DeckReader::openDo},
    {"onevent",   EVENT,        TEMPLATE | OPTION | CARD,          &DeckReader::openEvent},
    {"go",        GO,           TASK_HOLDERS,                      &DeckReader::openGo},
    {"prev",      PREV,         TASK_HOLDERS,                      &DeckReader::openPrev},
    {"refresh",   REFRESH,      TASK_HOLDERS,                      &DeckReader::openRefresh},
    {"noop",      NOOP,         DO | EVENT,                        &DeckReader::openNothing},
    {"setvar",    SET_VARIABLE, GO | PREV | REFRESH,               &DeckReader::openStep},
    {"postfield", POST_FIELD,   GO,                                &DeckReader::openStep},
    {"timer",     TIMER,        CARD,                              &DeckReader::openTimer},
};
// clang-format on

// --- Parsing ---

DeckReading DeckReader::read(std::string_view octets, const std::string& charset) {
    const size_t start = octets.find_first_not_of(" \t\r\n");
    octets.remove_prefix(std::min(start, octets.size()));
    // A UTF-16 byte order mark takes precedence over the encoding that the page declares.
    const bool isWide = octets.starts_with("\xff\xfe") || octets.starts_with("\xfe\xff");
    const char* encoding = isWide ? "UTF-16" : charset.empty() ? nullptr : charset.c_str();
    const std::unique_ptr<XML_ParserStruct, decltype(&XML_ParserFree)> parser(XML_ParserCreate(encoding),
                                                                              XML_ParserFree);
    if (!parser)
        return {nullptr, WmlFault::notWml};
    m_parser = parser.get();
    XML_SetBillionLaughsAttackProtectionActivationThreshold(m_parser, MAX_TEXT_LENGTH);
    XML_SetBillionLaughsAttackProtectionMaximumAmplification(m_parser, 1);
    XML_SetUserData(m_parser, this);
    XML_SetElementHandler(
        m_parser,
        [](void* self, const char* name, const char** attributes) {
            static_cast<DeckReader*>(self)->startElement(name, Attributes(attributes));
        },
        [](void* self, const char*) { static_cast<DeckReader*>(self)->endElement(); });
    XML_SetCharacterDataHandler(m_parser, [](void* self, const char* text, int length) {
        static_cast<DeckReader*>(self)->onCharacters({text, static_cast<size_t>(length)});
    });
    XML_SetParamEntityParsing(m_parser, XML_PARAM_ENTITY_PARSING_ALWAYS);
    XML_UseForeignDTD(m_parser, XML_TRUE);
    XML_SetExternalEntityRefHandler(m_parser, readBuiltInEntities);
    XML_Parse(m_parser, octets.data(), static_cast<int>(octets.size()), true);

    // Errors after the end of the page do not matter.
    if (!m_hasRoot && !m_isRejected)
        return {nullptr, WmlFault::notWml};
    if (m_isRejected || m_openElements.size() > 1)
        return {nullptr, WmlFault::syntax, m_game};
    if (m_deck.cards.empty())
        return {nullptr, WmlFault::noCard, m_game};
    return {std::make_shared<const Wml>(std::move(m_deck)), WmlFault::none, m_game};
}

// Called for the DTD of each page. The phone does not fetch the one that a page names, but uses these entities instead.
int DeckReader::readBuiltInEntities(XML_Parser parser, const XML_Char* context, const XML_Char*, const XML_Char*,
                                    const XML_Char*) {
    static constexpr std::string_view ENTITIES = "<!ENTITY nbsp \"&#160;\"><!ENTITY shy \"&#173;\">";
    if (context)  // an external entity, which is skipped
        return XML_STATUS_OK;
    const std::unique_ptr<XML_ParserStruct, decltype(&XML_ParserFree)> reader(
        XML_ExternalEntityParserCreate(parser, context, "UTF-8"), XML_ParserFree);
    return reader ? XML_Parse(reader.get(), ENTITIES.data(), ENTITIES.size(), true) : XML_STATUS_ERROR;
}

void DeckReader::startElement(std::string_view name, const Attributes& attributes) {
    if (m_isRejected)
        return;
    OpenElement opened = {.colours = top().colours, .wraps = top().wraps};
    const Tag* tag = std::ranges::find(TAGS, name, &Tag::name);
    if (top().element == IGNORED)
        opened.element = IGNORED;
    else if (tag == std::end(TAGS) || !(tag->parents & top().element))
        return reject();
    else
        opened.element = tag->element;
    if (m_openElements.size() > MAX_NESTING || ++m_elements > MAX_ELEMENTS)
        return reject();
    if (opened.element != IGNORED) {
        opened.colours = parseColours(attributes.find("style"), opened.colours);
        (this->*tag->open)(opened, attributes);
    }
    m_openElements.push_back(std::move(opened));
}

void DeckReader::endElement() {
    if (m_isRejected)
        return;
    switch (top().element) {
        case PARAGRAPH:
            endRun();
            m_alignment = ALIGN_LEFT;
            break;
        case LINK:
        case ANCHOR:
            closeLink(top());
            break;
        case OPTION:
            closeOption();
            break;
        case TEMPLATE:
            m_text.clear();
            break;
        case CARD:
            m_card = nullptr;
            break;
        default:
            break;
    }
    const OpenElement closed = std::move(top());
    m_openElements.pop_back();
    if (closed.element == DO)
        closeDo();
    else if (closed.element & (GO | PREV | REFRESH | NOOP))
        closeTask(closed);
}

void DeckReader::onCharacters(std::string_view text) {
    if (m_isRejected || top().element == IGNORED)
        return;
    m_text += text;
    const bool isBlank = std::ranges::all_of(text, [](unsigned char each) { return isAsciiSpace(each); });
    if (!isBlank && top().element & TEXT_HOLDERS)
        m_breaks = 0;
}

void DeckReader::reject() {
    m_isRejected = true;
    XML_StopParser(m_parser, XML_FALSE);
}

// --- Lines ---

DeckReader::OpenElement* DeckReader::innermost(uint32_t elements) {
    const auto found = std::find_if(m_openElements.rbegin(), m_openElements.rend(),
                                    [&](const OpenElement& open) { return open.element & elements; });
    return found == m_openElements.rend() ? nullptr : &*found;
}

// Returns and clears m_text, with whitespace collapsed, and trimmed at both ends.
std::u16string DeckReader::takeText() {
    std::string text;
    for (const unsigned char character : m_text) {
        if (!isAsciiSpace(character))
            text += static_cast<char>(character);
        else if (!text.empty() && text.back() != ' ')
            text += ' ';
    }
    m_text.clear();
    if (text.ends_with(' '))
        text.pop_back();
    return fromUtf8(text);
}

bool DeckReader::addLine(const OpenElement& from, decltype(CardLine::content) content) {
    if (!m_card || m_card->lines.size() >= Card::MAX_LINES)
        return false;
    m_card->lines.push_back({std::move(content), m_alignment, from.colours, from.wraps});
    return true;
}

// Adds the text so far as a line of its paragraph or link. Clears the access key, since the link now has a line of its
// own.
void DeckReader::endRun() {
    const std::u16string text = takeText();
    OpenElement* holder = innermost(PARAGRAPH | LINK | ANCHOR | OPTION);
    if (text.empty() || !holder || holder->element == OPTION)
        return;
    if (holder->element == PARAGRAPH)
        addLine(*holder, WBText{text});
    else
        addLine(*holder, WBLink{text, holder->title, holder->linkTask});
    holder->accessKey.clear();
}

void DeckReader::openParagraph(OpenElement& opened, const Attributes& attributes) {
    m_breaks = 0;
    m_alignment = valueOf(attributes.find("align"), ALIGNMENTS, ALIGN_LEFT);
    opened.wraps = !attributes.is("mode", "nowrap");
}

// The first of several line breaks only ends the line; each further one adds an empty line.
void DeckReader::openBreak(OpenElement& opened, const Attributes&) {
    if (++m_breaks == 1)
        return endRun();
    addLine(opened, WBText{});
    m_text.clear();
}

void DeckReader::openLink(OpenElement& opened, const Attributes& attributes) {
    m_breaks = 0;
    endRun();
    opened.title = attributes.shownText("title");
    opened.linkTask = std::make_shared<WBTask>();
    if (opened.element == LINK) {
        *opened.linkTask = WBGo{.href = attributes.text("href")};
        opened.accessKey = attributes.text("accesskey");
    }
}

// A link with an access key gets no line of its own: the text of the page tells the user which key to press.
void DeckReader::closeLink(const OpenElement& link) {
    const auto key = dialKeyOf(link.accessKey);
    if (!key || !m_card)
        return endRun();
    if (takeText().empty() && link.element == LINK)
        return;
    m_card->accessKeys[*key] = link.linkTask;
    m_card->hasAccessKeys = true;
}

void DeckReader::openImage(OpenElement& opened, const Attributes& attributes) {
    constexpr int PAGE_WIDTH = 153, PAGE_HEIGHT = 96;
    m_breaks = 0;
    endRun();
    WBImage image = {.alt = attributes.shownText("alt"),
                     .horizontalSpace = spaceOf(attributes.find("hspace"), PAGE_WIDTH),
                     .verticalSpace = spaceOf(attributes.find("vspace"), PAGE_HEIGHT),
                     .task = top().linkTask};
    const std::string source = attributes.text("src");
    const bool isUsable = !source.empty() && (!url_isAbsolute(source) || is_supported_absolute_url(source));
    if (isUsable && m_deck.pictures.size() < Wml::MAX_PICTURES)
        image.picture = static_cast<int>(m_deck.pictures.size());
    const bool isSoftKey = top().element == DO;
    const bool isShown = isSoftKey || (!dialKeyOf(top().accessKey) && addLine(opened, image));
    if (isSoftKey)
        m_do.image = image;
    if (!isShown)
        opened.element = IGNORED;
    else if (image.picture != WBImage::NOT_FETCHED)
        m_deck.pictures.push_back(source);
}

void DeckReader::openInput(OpenElement& opened, const Attributes& attributes) {
    endRun();
    Input input = {.name = attributes.text("name"),
                   .hint = attributes.shownText("ivalue"),
                   .title = attributes.shownText("title"),
                   .format = attributes.text("format"),
                   .onSubmit = attributes.text("onsubmit"),
                   .maxLength = std::clamp(attributes.number("maxlength"), 0, Input::MAX_LENGTH),
                   .characters = valueOf(attributes.find("inputformat"), CHARACTERS, Input::Characters::lower),
                   .isPassword = attributes.is("type", "password"),
                   .mayBeEmpty = !attributes.is("emptyok", "false"),
                   .isAutoselected = attributes.is("autoselect", "true") || attributes.is("autoselect", "TRUE")};
    if (input.name.empty())
        return reject();
    if (!isValidFormat(input.format))
        input.format.clear();
    const std::string name = input.name;
    if (addLine(opened, std::move(input)))
        m_deck.variables.push_back({name, attributes.text("value")});
    else
        opened.element = IGNORED;
}

// --- Selection lists ---

void DeckReader::openSelect(OpenElement& opened, const Attributes& attributes) {
    endRun();
    if (!m_card) {
        opened.element = IGNORED;
        return;
    }
    const Select select = {.name = attributes.text("name"),
                           .indexName = attributes.text("iname"),
                           .value = attributes.text("value"),
                           .index = attributes.text("ivalue"),
                           .title = attributes.shownText("title"),
                           .isMultiple = attributes.is("multiple", "true")};
    opened.select = m_card->selects.size();
    m_card->selects.push_back(select);
    m_optionCounts.push_back(0);
    if (!select.name.empty())
        m_deck.variables.push_back({select.name, select.value});
    if (!select.indexName.empty())
        m_deck.variables.push_back({select.indexName, select.index.empty() ? "0" : select.index});
}

void DeckReader::openOptionGroup(OpenElement& opened, const Attributes& attributes) {
    opened.select = top().select;
    const OptGroup group = {static_cast<int>(opened.select), attributes.shownText("title")};
    if (!addLine(opened, group))
        opened.element = IGNORED;
}

void DeckReader::openOption(OpenElement& opened, const Attributes& attributes) {
    m_text.clear();
    opened.select = top().select;
    m_option = {.select = static_cast<int>(opened.select),
                .pageIndex = m_deck.optionCount++,
                .index = ++m_optionCounts[opened.select],
                .title = attributes.shownText("title"),
                .value = attributes.text("value")};
    if (const std::string url = attributes.text("onpick"); !url.empty())
        m_option.onPick = WBGo{.href = url};
}

void DeckReader::closeOption() {
    m_option.text = takeText();
    addLine(top(), std::move(m_option));
}

// --- Soft keys, events and tasks ---

void DeckReader::openDo(OpenElement&, const Attributes& attributes) {
    m_do = {.id = attributes.text("id"),
            .type = valueOf(attributes.find("type"), DO_TYPES, WBDo::Type::unknown),
            .name = attributes.text("name"),
            .label = attributes.shownText("label"),
            .isOptional = attributes.is("optional", "true")};
}

void DeckReader::closeDo() {
    if (top().element == TEMPLATE)
        addDo(m_template.dos);
    else if (m_card && !m_do.isOptional)
        addDo(m_card->dos);
}

void DeckReader::addDo(std::vector<std::shared_ptr<const WBDo>>& dos) {
    std::erase_if(dos, [&](const auto& each) { return each->type == m_do.type && each->name == m_do.name; });
    dos.push_back(std::make_shared<const WBDo>(std::move(m_do)));
}

void DeckReader::openEvent(OpenElement& opened, const Attributes& attributes) {
    opened.event = valueOf(attributes.find("type"), EVENTS, std::optional<CardEvent>());
}

void DeckReader::setEvent(CardEvent event, const WBTask& task) {
    const int index = static_cast<int>(event);
    const uint32_t holder = m_openElements[m_openElements.size() - 2].element;
    if (holder == TEMPLATE)
        m_template.events[index] = std::make_shared<const WBTask>(task);
    else if (holder == OPTION && event == CardEvent::picked && !m_option.onPick)
        m_option.onPick = task;
    else if (holder == CARD && !m_hasEventUrl[index])
        m_card->events[index] = std::make_shared<const WBTask>(task);
}

void DeckReader::openGo(OpenElement& opened, const Attributes& attributes) {
    opened.task = WBGo{.href = attributes.text("href"), .isPost = attributes.is("method", "post")};
    if (top().element == ANCHOR)
        top().accessKey = attributes.text("accesskey");
}

void DeckReader::closeTask(const OpenElement& closed) {
    if (top().element == ANCHOR)
        *top().linkTask = closed.task;
    else if (top().element == DO)
        m_do.task = closed.task;
    else if (top().event)
        setEvent(*top().event, closed.task);
}

void DeckReader::openStep(OpenElement& opened, const Attributes& attributes) {
    constexpr size_t MAX_STEPS = 500;
    if (attributes.find("name").empty())
        return;
    const auto add = [&](auto& task) {
        if constexpr (requires { task.steps; }) {
            if (task.steps.size() == MAX_STEPS)
                return reject();
            task.steps.push_back({{attributes.text("name"), attributes.text("value")}, opened.element == POST_FIELD});
        }
    };
    std::visit(add, top().task);
}

// --- Decks and cards ---

void DeckReader::openDeck(OpenElement&, const Attributes& attributes) {
    m_hasRoot = true;
    const SnakeSettings defaults;
    if (!attributes.find("serpent").empty())
        m_game = {.hundredthsPerStep = std::clamp(attributes.number("speed", defaults.hundredthsPerStep), 1, 1000),
                  .stepsPerGrowth = std::clamp(attributes.number("growth", defaults.stepsPerGrowth), 1, 1000),
                  .blocks = std::clamp(attributes.number("blocks"), 0, 1000)};
}

void DeckReader::openMeta(OpenElement&, const Attributes& attributes) {
    constexpr size_t MAX_TITLE_LENGTH = 20;
    if (attributes.is("name", "title"))
        m_deck.title = attributes.shownText("content").substr(0, MAX_TITLE_LENGTH);
}

void DeckReader::openCard(OpenElement& opened, const Attributes& attributes) {
    m_text.clear();
    m_breaks = 0;
    m_optionCounts.clear();
    m_hasEventUrl = {};
    m_deck.cards.emplace_back();
    m_card = &m_deck.cards.back();
    if (const std::string id = attributes.text("id"); !id.empty())
        m_card->id = id;
    m_card->title = attributes.shownText("title");
    m_card->colours = opened.colours;
    m_card->startsNewContext = attributes.is("newcontext", "true");
    m_card->acceptsDialKeysOffHook = attributes.is("dialpad", "accesskey");
    m_card->dos = m_template.dos;
    m_elements += static_cast<int>(m_template.dos.size());
    m_card->events = m_template.events;
    for (const auto& [name, event] : EVENTS) {
        const std::string url = attributes.text(name);
        if (url.empty() || event == CardEvent::picked)
            continue;
        const int index = static_cast<int>(*event);
        m_hasEventUrl[index] = true;
        m_card->events[index] = std::make_shared<const WBTask>(
            WBGo{.href = url, .alwaysReloads = event == CardEvent::timer && !url.starts_with('#')});
    }
}

void DeckReader::openTimer(OpenElement&, const Attributes& attributes) {
    constexpr int MIN_LENGTH = 10;
    m_card->timerTenths = std::max(attributes.number("value"), MIN_LENGTH);
}

}  // namespace

const Card* Wml::findCard(std::string_view id) const {
    const auto found = std::ranges::find(cards, id, &Card::id);
    return found == cards.end() ? nullptr : &*found;
}

DeckReading readDeck(std::string_view octets, const std::string& charsetOfServer) {
    const DeckReading reading = DeckReader().read(octets, "");
    if (reading.deck || charsetOfServer.empty())
        return reading;
    const DeckReading withServerCharset = DeckReader().read(octets, charsetOfServer);
    return withServerCharset.deck ? withServerCharset : reading;
}

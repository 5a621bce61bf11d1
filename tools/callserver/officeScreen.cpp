/*
 * Keeps a phone's screen in step with the state of a small-office user. The handle() methods
 * change just the selection, the search and the form flags; takeChanges() then builds the complete
 * page for the list or the call and returns the frames that differ from m_shown, the page sent
 * last. The search form is an exception: it lies over the page, and a further line would close it,
 * so updates pause while it is open.
 */
#include "tools/callserver/officeScreen.h"

#include <algorithm>
#include <utility>

namespace {

enum Line { TOP = 1, TITLE = 2, SUB_TITLE = 3, FIRST_ROW = 4 };
constexpr size_t ROWS = 4;  // on every model

// The phone's key codes.
enum Key : uint8_t { CALL_KEY = 4, SEARCH_KEY = 6, DROP_KEY = 36, DOWN = 14, UP = 18, OK = 20 };

struct Field {
    int width;  // in percent, an even number; the last field gets the rest
    std::string text;
};

std::string lowerCase(std::string text) {
    // The parameter is unsigned because std::tolower() is undefined for negative values, which a
    // plain char can have.
    std::ranges::transform(text, text.begin(), [](unsigned char each) { return std::tolower(each); });
    return text;
}

// The second octet packs the mark into bit 7, the number of fields into the bits from 4 up, and
// the line into the low four bits. Then come the halved widths of all fields but the last, the
// flags, and the texts, each ended by a zero octet. For example, the title with "Users" (80%) and
// a position (20%) starts with 'F', 0x22, 40, 0.
Stimuli lineOf(int line, const std::vector<Field>& fields, int flags = 0, bool marked = false) {
    std::string definition{'F', static_cast<char>(marked << 7 | fields.size() << 4 | line)};
    for (size_t i = 0; i + 1 < fields.size(); ++i)
        definition += static_cast<char>(fields[i].width / 2);
    definition += static_cast<char>(flags);
    for (const Field& field : fields)
        definition += field.text + '\0';
    return Stimuli().screenCommand(definition);
}

Stimuli softKey(int number, const std::string& label) {
    return Stimuli().screenCommand(std::string{'S', static_cast<char>(number)} + label + '\0');
}

}  // namespace

OfficeScreen::OfficeScreen(const Configuration& configuration, const User& user)
    : m_configuration(configuration), m_ownExtension(user.extension), m_ownName(user.name) {}

// An empty search matches every other user, as find() returns 0 for it. m_selected is an index
// into this result, so drawing and key handling must both use this order.
std::vector<const User*> OfficeScreen::matchingUsers() const {
    std::vector<const User*> users;
    for (const auto& [extension, user] : m_configuration.users)
        if (extension != m_ownExtension && lowerCase(user.name).find(lowerCase(m_search)) != std::string::npos)
            users.push_back(&user);
    return users;
}

// With nothing in m_shown, each line of the next page counts as changed.
void OfficeScreen::resetShown() {
    m_shown.clear();
    m_formIsOpen = false;
}

std::vector<Stimuli> OfficeScreen::takeChanges(const Call& call) {
    if (m_formIsOpen && !m_needsForm && call == m_call)
        return {};  // sending a line would close the form on the phone
    m_call = call;
    const std::vector<Stimuli> wanted = page(call);
    std::vector<Stimuli> frames;
    // Frames are compared by position. This works across a change of page because the list and the
    // call both consist of 11 frames in the same order: seven lines and four soft keys.
    for (size_t i = 0; i < wanted.size(); ++i)
        if (i >= m_shown.size() || !(wanted[i] == m_shown[i]))
            frames.push_back(wanted[i]);
    m_shown = wanted;
    // Consumes the request, so the form is sent once. If the call changed while a form was open,
    // the flag becomes false here and the page replaces the form.
    m_formIsOpen = std::exchange(m_needsForm, false);
    if (!m_formIsOpen)
        return frames;
    constexpr uint8_t FORM = 1;
    // The form must come last, since a line after it would close it.
    frames.push_back(lineOf(TITLE, {{100, "Search"}}));
    frames.push_back(Stimuli().form(FORM, "Name", m_search));
    // The next page after the form is then sent in full.
    m_shown.clear();
    return frames;
}

std::vector<Stimuli> OfficeScreen::page(const Call& call) const {
    return call.party.empty() ? listPage() : callPage(call);
}

std::vector<Stimuli> OfficeScreen::listPage() const {
    const std::vector<const User*> users = matchingUsers();
    // Scrolls just far enough to keep the selection visible. With m_selected = 5, first is 5 - 4 +
    // 1 = 2, so the rows show users 2 to 5 and the selected one is at the bottom.
    const size_t first = m_selected < ROWS ? 0 : m_selected - ROWS + 1;
    const std::string position =
        users.empty() ? "" : std::to_string(m_selected + 1) + "/" + std::to_string(users.size());
    std::vector<Stimuli> lines{lineOf(TOP, {{100, m_ownName + "  " + m_ownExtension}}),
                               lineOf(TITLE, {{80, "Users"}, {20, position}}),
                               lineOf(SUB_TITLE, {{100, m_search.empty() ? "" : "with \"" + m_search + '"'}})};
    for (size_t row = 0; row < ROWS; ++row) {
        const size_t index = first + row;
        const User* user = index < users.size() ? users[index] : nullptr;
        lines.push_back(lineOf(FIRST_ROW + static_cast<int>(row),
                               {{70, user ? user->name : ""}, {30, user ? user->extension : ""}}, 0,
                               user && index == m_selected));
    }
    lines.insert(lines.end(),
                 {softKey(1, users.empty() ? "" : "Call"), softKey(2, "Search"), softKey(3, ""), softKey(4, "")});
    return lines;
}

std::vector<Stimuli> OfficeScreen::callPage(const Call& call) const {
    constexpr int HAS_TIMER = 0xC0;
    std::vector<Stimuli> lines{lineOf(TOP, {{100, m_ownName + "  " + m_ownExtension}}), lineOf(TITLE, {{100, "Call"}}),
                               lineOf(SUB_TITLE, {{100, ""}}),
                               call.isTalking ? lineOf(FIRST_ROW, {{70, call.party}, {30, "0:00:00"}}, HAS_TIMER, true)
                                              : lineOf(FIRST_ROW, {{100, call.party}}, 0, true)};
    // Empty lines overwrite the rows that the user list may have left on the phone.
    for (size_t row = 1; row < ROWS; ++row)
        lines.push_back(lineOf(FIRST_ROW + static_cast<int>(row), {{100, ""}}));
    lines.insert(lines.end(), {softKey(1, ""), softKey(2, ""), softKey(3, ""), softKey(4, "Drop")});
    return lines;
}

// During a call, the drop key alone has an effect. Whether there is a call depends on the last
// takeChanges(). The test for DOWN adds 1 to the selection instead of subtracting from the size,
// which would wrap around for an empty list.
OfficeScreen::Request OfficeScreen::handle(const RemoteKey& key) {
    if (!m_call.party.empty())
        return {.endsCall = key.value == DROP_KEY};
    const std::vector<const User*> users = matchingUsers();
    if (key.value == SEARCH_KEY)
        m_needsForm = true;
    else if (key.value == UP && m_selected > 0)
        --m_selected;
    else if (key.value == DOWN && m_selected + 1 < users.size())
        ++m_selected;
    else if ((key.value == CALL_KEY || key.value == OK) && !users.empty())
        return {.number = users[m_selected]->extension};
    return {};
}

// A long text arrives in pieces: "An" with MORE_FOLLOWS and "na" with COMPLETE give the search
// "Anna". The selection returns to the top because the old index belongs to another list. Any
// status but these two discards the pieces, and the previous search stays.
void OfficeScreen::handle(const FormInput& input) {
    enum Status { MORE_FOLLOWS = 1, COMPLETE = 5, SEND_AGAIN = 6 };
    if (input.status == MORE_FOLLOWS || input.status == COMPLETE)
        m_formText += input.piece;
    if (input.status == COMPLETE) {
        m_search = m_formText;
        m_selected = 0;
    }
    m_needsForm = input.status == SEND_AGAIN;
    // Closing the form here lets the next takeChanges() past its early return, so it sends the
    // page again, or the form again after SEND_AGAIN.
    if (input.status != MORE_FOLLOWS) {
        m_formIsOpen = false;
        m_formText.clear();
    }
}

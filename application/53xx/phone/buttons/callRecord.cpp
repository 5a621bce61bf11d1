/*
 * Builds the log data of a call from display text, dialled digits, and a name and number given
 * explicitly. Display text is split into words, from which readName() and then readNumber() extend
 * what is known, until LogEscTinfo() sets both. m_nameUnitsInDisplay carries the length of the
 * displayed name over to replaceName(). SetCallLogInfo() has to come before takeEntry(), which
 * chooses between dialled and displayed number and then clears the far end, but not the digits.
 */
#include "application/53xx/phone/buttons/callRecord.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace {

constexpr size_t MIN_NUMBER_LENGTH = 3;  // shorter ones are part of the name, such as "Room 12"
constexpr size_t MIN_NAME_LENGTH = 3;
constexpr char16_t FORWARDING_MARK = u'►';

struct Word {
    std::u16string_view text;
    bool endsField;  // followed by two spaces or the end of the text

    bool isNumber() const {
        return text.size() >= MIN_NUMBER_LENGTH && text.find_first_not_of(u"0123456789#()*+,-.") == text.npos;
    }
};

std::vector<Word> wordsOf(std::u16string_view line) {
    std::vector<Word> words;
    for (size_t start = line.find_first_not_of(u' '); start != line.npos;) {
        const size_t end = std::min(line.find(u' ', start), line.size());
        const size_t next = line.find_first_not_of(u' ', end);
        // In "Ann  5551", `end` is 3 and `next` is 5, so the word ends a field. After the last
        // word `next` is npos, which also differs from end + 1.
        words.push_back({line.substr(start, end - start), next != end + 1});
        start = next;
    }
    return words;
}

std::u16string onlyDigits(std::u16string_view number) {
    std::u16string digits(number);
    std::erase_if(digits, [](char16_t unit) { return unit < u'0' || unit > u'9'; });
    return digits;
}

// The lengths include punctuation, but only digits are compared: "555-12" continues "5551", since
// "55512" starts with "5551".
bool continues(std::u16string_view longer, std::u16string_view number) {
    return longer.size() > number.size() && onlyDigits(longer).starts_with(onlyDigits(number));
}

}  // namespace

void CallRecord::readDisplay(std::u16string_view display, bool merged) {
    // With a private number, readName() still runs after LogEscTinfo(), because replaceName()
    // needs the length of the name in the new text.
    if (m_namedByServer && !flags.privateNumber)
        return;
    readName(display, merged);
    if (!m_namedByServer)
        readNumber(display, merged);
}

// Later text is used only if its name starts with the known one. Otherwise it is about something else.
void CallRecord::readName(std::u16string_view display, bool merged) {
    std::u16string name;
    for (const Word& word : wordsOf(display)) {
        if (word.isNumber())
            break;
        name += name.empty() ? u"" : u" ";
        name += word.text;
        // A wide gap ends the name, but unless `merged` is set, not while it has fewer than three
        // units: "J  Smith" becomes "J Smith".
        if (word.endsField && (merged || name.size() >= MIN_NAME_LENGTH))
            break;
    }
    name = name.substr(0, NAME_UNITS);
    // Set even if the name is rejected below, since replaceName() changes the displayed text,
    // whatever m_name contains.
    m_nameUnitsInDisplay = name.size();
    if (!m_namedByServer && name.starts_with(m_name))
        m_name = name;
    if (merged)
        m_name = m_name.substr(0, m_name.find(FORWARDING_MARK));
}

// If the known number is followed by another one, the server has redirected the call.
void CallRecord::readNumber(std::u16string_view display, bool merged) {
    std::vector<Word> numbers = wordsOf(display);
    std::erase_if(numbers, [](const Word& word) { return !word.isNumber(); });
    if (numbers.empty())
        return;
    std::u16string_view number = numbers[0].text.substr(0, MAX_DIGITS);
    // With "5551" known, the text "5551 7002" has a first number of 4 characters, whose last one
    // equals m_number[3], so "7002" takes over. The comparison of sizes also keeps the index
    // within m_number.
    if (numbers.size() > 1 && number.size() <= m_number.size() && number.back() == m_number[number.size() - 1]) {
        number = numbers[1].text.substr(0, MAX_DIGITS);
        m_number.clear();
    }
    // Follows the latest text even if m_number keeps another number. UpdateCallerName() compares
    // the two before it changes the name.
    m_numberToLookUp = number;
    if (m_number.empty() || continues(number, m_number))
        m_number = number;
    if (merged && m_number.ends_with(u'#'))
        m_number.pop_back();
}

void CallRecord::LogEscTinfo(std::u16string_view name, std::u16string_view number) {
    m_namedByServer = true;
    m_name = name.substr(0, NAME_UNITS);
    m_number = number.substr(0, NUMBER_UNITS);
    m_nameUnitsInDisplay = (m_name.empty() ? m_number : m_name).size();
    if (m_number.empty())
        return;
    m_numberToLookUp = m_number;
    pairingTag = 0;
}

void CallRecord::replaceName(std::u16string& display, std::u16string_view contactName) {
    const std::u16string name = std::u16string(contactName) + u' ';
    // Replaces as many units as the old name had, and stores the new length in the same step, so
    // that a second contact name replaces the first one completely. With "Ann Lee", the new length
    // is 8, including the space.
    display.replace(0, std::exchange(m_nameUnitsInDisplay, name.size()), name);
}

void CallRecord::UpdateCallerName(std::u16string_view contactName) {
    // readNumber() may have removed a final '#' from m_number but not from m_numberToLookUp, so
    // "5551#" must also match "5551".
    if (m_numberToLookUp == m_number || m_numberToLookUp == m_number + u'#')
        m_name = contactName.substr(0, NAME_UNITS);
}

void CallRecord::clearParty() {
    m_name.clear();
    m_number.clear();
    m_numberToLookUp.clear();
    m_nameUnitsInDisplay = 0;
    m_namedByServer = false;
}

void CallRecord::StoreDigit(char16_t digit) {
    if (m_digits.size() < MAX_DIGITS)
        m_digits += digit;
}

void CallRecord::StoreDialedName(std::u16string_view name) {
    if (m_dialledName.empty())
        m_dialledName = name.substr(0, NAME_UNITS);
}

void CallRecord::dropAuthorisationCode() {
    const size_t last = m_digits.rfind(u'#');
    // A '#' at index 0 has nothing before it, and last - 1 would wrap round to npos, which makes
    // rfind() search the whole text.
    if (last == m_digits.npos || last == 0)
        return;
    // In "9#1234#5551", `last` is 6 and `first` is 1, so five characters from index 2 are erased:
    // the code and its '#'. With a single '#', nothing changes.
    if (const size_t first = m_digits.rfind(u'#', last - 1); first != m_digits.npos)
        m_digits.erase(first + 1, last - first);
}

void CallRecord::clearDialling() {
    m_digits.clear();
    m_dialledName.clear();
}

void CallRecord::SetCallLogInfo(CallKind kind, const CallTime& time) {
    m_kind = kind;
    m_time = time;
    if (kind == CallKind::outgoing && !m_digits.empty() && !m_dialledName.empty())
        m_name = std::exchange(m_dialledName, {});
}

// For an outgoing call, the log gets the dialled digits, which can be dialled again. If the server shows the same
// digits with a prefix, the log gets the server's number instead.
CallLogEntryMsg CallRecord::takeEntry() {
    const bool dialled = !m_namedByServer && m_kind == CallKind::outgoing && !m_digits.empty();
    // If "5551" was dialled and the server shows "95551", the entry gets "95551". If it shows
    // "7002", the entry gets "5551".
    const bool serverShowsIt = m_number.size() > 1 && onlyDigits(m_number).ends_with(onlyDigits(m_digits));
    CallLogEntryMsg entry{.kind = m_kind,
                          .name = m_name,
                          .number = dialled && !serverShowsIt ? m_digits : m_number,
                          .time = m_time,
                          .flags = std::exchange(flags, {})};
    // Must follow the construction of the entry, which copies the name and number that are cleared
    // here.
    clearParty();
    return entry;
}

// What the phone learns about a call while it lasts, for the entry in the call log: the other party, and the digits
// that were dialled. The server names the other party only in its display text, which may come in several pieces.
#pragma once

#include <string>
#include <string_view>

#include "core/messages/to/callLog.h"

class CallRecord {
public:
    // What is longer is cut off.
    static constexpr size_t NAME_UNITS = 27;
    static constexpr size_t NUMBER_UNITS = 31;
    static constexpr size_t MAX_DIGITS = 30;

    // --- The other party ---
    const std::u16string& name() const { return m_name; }
    const std::u16string& number() const { return m_number; }

    // Looks for name and number in the display text. A later text can complete them; one about somebody else changes
    // neither. If a second number follows the known one, the call was redirected, and number() becomes the second.
    // `merged`: several call servers share one directory (the setting DBMERGESTAT).
    void readDisplay(std::u16string_view display, bool merged);
    // Takes name and number from a server that says where they stand. readDisplay() then changes them no more.
    void LogEscTinfo(std::u16string_view name, std::u16string_view number);

    // The latest number that the server has shown, to be looked up in the contacts. Empty: there is none.
    const std::u16string& numberToLookUp() const { return m_numberToLookUp; }
    // For a contact with that number: these put the contact's name in place of the other party's, the first into the
    // text `display`, and the second into name(). The second does nothing if number() is another number.
    void replaceName(std::u16string& display, std::u16string_view contactName);
    void UpdateCallerName(std::u16string_view contactName);
    void clearParty();

    // --- What the user dials ---
    const std::u16string& digits() const { return m_digits; }
    void StoreDigit(char16_t digit);
    void StoreDialedName(std::u16string_view name);  // of a dialled contact or log entry; a second name is ignored
    void dropAuthorisationCode();                    // "9#1234#5551" becomes "9#5551"
    void clearDialling();                            // forgets the digits and the name, but not the two fields below

    int pairingTag = 0;  // the index of the contact that the user has dialled; also 0 for other numbers
    // False: digits from now on are not part of the number, and StoreDigit() must not be called for them.
    bool collectsDigits = true;

    // --- The entry for the call log ---
    // `time`: when the call began, or was missed. For an outgoing call, the dialled name replaces name().
    void SetCallLogInfo(CallKind kind, const CallTime& time);
    CallLogEntryMsg takeEntry();  // also forgets the other party and the marks

    CallMarks marks;  // more that the entry says: forwarded, picked up, and the like

private:
    void readName(std::u16string_view display, bool merged);
    void readNumber(std::u16string_view display, bool merged);

    std::u16string m_name, m_number, m_numberToLookUp;
    size_t m_nameUnitsInDisplay = 0;  // the text that was last read begins with a name of this length
    bool m_namedByServer = false;     // by LogEscTinfo()
    std::u16string m_digits, m_dialledName;
    CallKind m_kind = CallKind::missed;
    CallTime m_time;
};

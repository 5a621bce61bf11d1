// What is learnt about one call while it lasts, for its entry in the call log: who is at the other end, and what was
// dialled. The server names the other party only in its display text, and that may come in pieces.
#pragma once

#include <string>
#include <string_view>

#include "core/messages/to/callLog.h"

class CallRecord {
public:
    static constexpr size_t NAME_UNITS = 27;
    static constexpr size_t NUMBER_UNITS = 31;
    static constexpr size_t MAX_DIGITS = 30;

    const std::u16string& name() const { return m_name; }
    const std::u16string& number() const { return m_number; }
    const std::u16string& digits() const { return m_digits; }

    // --- The other party ---
    // "merged": the display comes from a directory that joins several texts (DBMERGESTAT).
    void readDisplay(std::u16string_view display, bool merged);
    void LogEscTinfo(std::u16string_view name, std::u16string_view number);      // the server says where they stand
    const std::u16string& numberToLookUp() const { return m_numberToLookUp; }    // among the contacts
    void replaceName(std::u16string& display, std::u16string_view contactName);  // in the text last read
    void UpdateCallerName(std::u16string_view contactName);
    void forgetParty();

    // --- What is dialled ---
    void StoreDigit(char16_t digit);
    void StoreDialedName(std::u16string_view name);
    void dropAuthorisationCode();  // the last digits between two "#"
    void forgetDialling();

    // --- The entry ---
    void SetCallLogInfo(CallKind kind, const CallTime& time);
    CallLogEntryMsg takeEntry();  // and forgets the party and the marks

    CallMarks marks;
    int pairingTag = 0;           // of the contact that was dialled
    bool digitCollection = true;  // off once the number is complete: later digits are none of the log's business

private:
    void readName(std::u16string_view display, bool merged);
    void readNumber(std::u16string_view display, bool merged);

    std::u16string m_name, m_number, m_numberToLookUp;
    size_t m_nameUnitsInDisplay = 0;
    bool m_namedByServer = false;
    std::u16string m_digits, m_dialledName;
    CallKind m_kind = CallKind::missed;
    CallTime m_time;
};

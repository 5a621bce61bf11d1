// Collects the data of a call for its entry in the call log: the far end, and the dialled digits. The server sends the
// name and number of the far end only as display text, which may arrive in several pieces.
#pragma once

#include <string>
#include <string_view>

#include "core/messages/to/callLog.h"

class CallRecord {
public:
    // Longer values are truncated.
    static constexpr size_t NAME_UNITS = 27;
    static constexpr size_t NUMBER_UNITS = 31;
    static constexpr size_t MAX_DIGITS = 30;

    // --- The far end ---
    const std::u16string& name() const { return m_name; }
    const std::u16string& number() const { return m_number; }

    // Parses name and number from the display text. Later text can complete them, but is ignored if it names another
    // party. If the known number is followed by a second one, the call was redirected, and number() becomes the second.
    // `merged`: several call servers share one directory (the setting DBMERGESTAT).
    void readDisplay(std::u16string_view display, bool merged);
    // Sets name and number if the server has marked them in its text. readDisplay() then no longer changes them.
    void LogEscTinfo(std::u16string_view name, std::u16string_view number);

    // The latest number in the server's text, to be looked up in the contacts. Empty if there is none.
    const std::u16string& numberToLookUp() const { return m_numberToLookUp; }
    // Call both when a contact with that number has been found. replaceName() puts the contact's name into the text
    // `display`, UpdateCallerName() into name(), unless number() is a different number.
    void replaceName(std::u16string& display, std::u16string_view contactName);
    void UpdateCallerName(std::u16string_view contactName);
    void clearParty();

    // --- Dialling ---
    const std::u16string& digits() const { return m_digits; }
    void StoreDigit(char16_t digit);
    void StoreDialedName(std::u16string_view name);  // of a dialled contact or log entry. Only the first name is stored
    void dropAuthorisationCode();                    // changes "9#1234#5551" to "9#5551"
    void clearDialling();                            // clears the digits and the name, but not the two members below

    // The index of the dialled contact, or 0 for other numbers. The search for the name of numberToLookUp() starts at
    // this contact, since several contacts may have the same number.
    int pairingTag = 0;
    // Whether further digits are part of the number. If not, StoreDigit() must not be called for them.
    bool collectsDigits = true;

    // --- The entry for the call log ---
    // `time`: when the call began, or was missed. For an outgoing call, the dialled name replaces name().
    void SetCallLogInfo(CallKind kind, const CallTime& time);
    CallLogEntryMsg takeEntry();  // also clears the far end and `flags`

    CallFlags flags;  // further properties of the call: forwarded, picked up, and so on

private:
    void readName(std::u16string_view display, bool merged);
    void readNumber(std::u16string_view display, bool merged);

    std::u16string m_name, m_number, m_numberToLookUp;
    size_t m_nameUnitsInDisplay = 0;  // the length of the name at the start of the last text
    bool m_namedByServer = false;     // LogEscTinfo() has set name and number
    std::u16string m_digits, m_dialledName;
    CallKind m_kind = CallKind::missed;
    CallTime m_time;
};

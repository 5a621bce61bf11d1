// The function and the label that the call server has assigned to each programmable button of the phone and its button
// modules. Such a button is a line key (call appearance) or switches a feature. Registration receives the table, and
// passes it to the call manager.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <vector>

namespace nsd {
struct ButtonRecord;
}

class ButtonTable {
public:
    static constexpr size_t PHONE_BUTTONS = 24;
    static constexpr size_t BUTTONS_PER_MODULE = 24;
    static constexpr size_t MODULE_BUTTONS = 3 * BUTTONS_PER_MODULE;

    struct Button {
        uint16_t type = 0;       // the server's code for the function; 0 if none
        uint8_t labelFlags = 0;  // LabelFlags, such as LABEL_IN_UTF8
        std::vector<uint8_t> label;
    };

    // Returns true for newer servers. Older ones number the buttons differently, and always send all of them.
    static bool hasNativeLayout();

    // Replaces the complete table with the buttons from a LoginAccepted or a LoginInfoUpdate.
    void ReceivedButtonInfo(const std::vector<nsd::ButtonRecord>& records);
    void clearButtonTable() { *this = {}; }
    // Stores the types from a SwitchInfoResponse, for buttons on the phone and on its first module. Call
    // clearButtonTable() before the first of several responses.
    void addTypes(const std::vector<nsd::ButtonRecord>& records);

    const std::array<Button, PHONE_BUTTONS>& phoneButtons() const { return m_phone; }
    const std::array<Button, MODULE_BUTTONS>& moduleButtons() const { return m_modules; }
    // The highest index of a button that the server has sent, plus 1.
    size_t phoneButtonsInUse() const { return m_phoneInUse; }
    size_t moduleButtonsInUse() const { return m_modulesInUse; }

private:
    // Return nullptr if there is no such button; otherwise mark it as in use.
    Button* phoneButton(int number);  // the server's number, from 7
    Button* moduleButton(int index);  // counted over all modules, from 0
    Button* buttonInNativeLayout(const nsd::ButtonRecord& record);
    Button* buttonInLegacyLayout(const nsd::ButtonRecord& record);

    std::array<Button, PHONE_BUTTONS> m_phone;
    std::array<Button, MODULE_BUTTONS> m_modules;
    size_t m_phoneInUse = 0;
    size_t m_modulesInUse = 0;
};

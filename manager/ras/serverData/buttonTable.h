// The function and the label that the call server has assigned to each programmable button of the phone and its button
// modules. Such a button is a line key (call appearance) or switches a feature. Registration receives the table, and
// passes it to the call manager.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <vector>

namespace nsd {  // non-standard data: the server's proprietary messages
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

    // Newer servers name the module of each button, and send only the buttons that are in use ("native layout"). Older
    // ones always send all buttons of the phone and of its first module ("legacy layout").
    static bool serverUsesNativeLayout();

    // Replaces the complete table with the buttons from a LoginAccepted or a LoginInfoUpdate.
    void ReceivedButtonInfo(const std::vector<nsd::ButtonRecord>& records);
    void clearButtonTable() { *this = {}; }
    // Stores the types from a SwitchInfoResponse, for buttons on the phone and on its first module. Call
    // clearButtonTable() before the first of several responses.
    void addTypes(const std::vector<nsd::ButtonRecord>& records);

    const std::array<Button, PHONE_BUTTONS>& phoneButtons() const { return m_phone; }
    const std::array<Button, MODULE_BUTTONS>& moduleButtons() const { return m_modules; }
    // The number of buttons up to the last button that the server has sent.
    size_t phoneButtonCount() const { return m_phoneButtonCount; }
    size_t moduleButtonCount() const { return m_moduleButtonCount; }

private:
    // Extend phoneButtonCount() or moduleButtonCount() to this button, and return it. Return nullptr if the phone has
    // no such button.
    Button* addPhoneButton(int number);  // the server's number, from 7
    Button* addModuleButton(int index);  // counted over all modules, from 0
    Button* addInNativeLayout(const nsd::ButtonRecord& record);
    Button* addInLegacyLayout(const nsd::ButtonRecord& record);

    std::array<Button, PHONE_BUTTONS> m_phone;
    std::array<Button, MODULE_BUTTONS> m_modules;
    size_t m_phoneButtonCount = 0;
    size_t m_moduleButtonCount = 0;
};

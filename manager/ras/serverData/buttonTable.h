// The buttons of the phone and of its button modules, as the call server has described them.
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
        uint16_t type = 0;       // the server's number for its feature; 0: none
        uint8_t labelFlags = 0;  // LabelFlags, such as LABEL_IN_UTF8
        std::vector<uint8_t> label;
    };

    // True for a newer server. An older one numbers the buttons in another way, and always sends all of them.
    static bool hasNativeLayout();

    // Replaces the whole table by the buttons in a LoginAccepted or a LoginInfoUpdate.
    void ReceivedButtonInfo(const std::vector<nsd::ButtonRecord>& records);
    void clearButtonTable() { *this = {}; }
    // Takes the types in a SwitchInfoResponse, for buttons on the phone and on its first module. Call
    // clearButtonTable() before the first of several responses.
    void addTypes(const std::vector<nsd::ButtonRecord>& records);

    const std::array<Button, PHONE_BUTTONS>& phoneButtons() const { return m_phone; }
    const std::array<Button, MODULE_BUTTONS>& moduleButtons() const { return m_modules; }
    // The highest index of a button that the server has described, plus 1.
    size_t phoneButtonsInUse() const { return m_phoneInUse; }
    size_t moduleButtonsInUse() const { return m_modulesInUse; }

private:
    // Each of these returns a button, which then counts as in use. Null: the phone has none there.
    Button* phoneButton(int number);  // the server's number, from 7
    Button* moduleButton(int index);  // from 0
    Button* buttonInNativeLayout(const nsd::ButtonRecord& record);
    Button* buttonInLegacyLayout(const nsd::ButtonRecord& record);

    std::array<Button, PHONE_BUTTONS> m_phone;
    std::array<Button, MODULE_BUTTONS> m_modules;
    size_t m_phoneInUse = 0;
    size_t m_modulesInUse = 0;
};

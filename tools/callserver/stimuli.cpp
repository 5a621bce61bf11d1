/*
 * Translates between the phone's binary messages and the server's terms. Towards the phone, each
 * builder appends one message to a buffer and returns the object, so calls can be chained, and
 * frame() puts a header before the whole buffer. From the phone, readUserAction() chooses a reader
 * by the first octet after the header. Input that is too short or not recognised gives an empty
 * UserAction.
 */
#include "tools/callserver/stimuli.h"

namespace {

constexpr int LAMP = 0x60;
constexpr size_t UPLINK_HEADER = 2, SHORT_MESSAGE = 3;

// After the type follow a count, two zeros, the kind of dialling, the digits and a zero.
UserAction readEnblocNumber(std::span<const uint8_t> message) {
    constexpr size_t KIND = 4;
    constexpr uint8_t BASIC = 3, SMART = 4;
    // Six octets are the least that hold the kind and the final zero, and then the digits are
    // empty. The digits are bounded by the end of the message, not by its count, so eight octets
    // give two digits.
    if (message.size() < KIND + 2 || message[KIND - 1] != 0 || (message[KIND] != BASIC && message[KIND] != SMART))
        return {};
    return Dialled{{message.begin() + KIND + 1, message.end() - 1}};
}

UserAction readShortMessage(uint8_t kind, uint8_t value) {
    constexpr uint8_t DIGIT = 0x7F, HOOK = 0x80, HOOK_REPLY = 0x81, OFF_HOOK = 2, BUTTON = 0x60, GROUP = 0x0F;
    // The space fills index 0, so that a code is its own index: 1 is '1', 10 is '0' and 12 is '#'.
    constexpr std::string_view DIGITS = " 1234567890*#";  // codes above these are for the release of a key
    if (kind == HOOK || kind == HOOK_REPLY)
        return HookReport{value == OFF_HOOK, kind == HOOK_REPLY};
    if (kind == DIGIT && value > 0 && value < DIGITS.size())
        return Dialled{{DIGITS[value]}};
    // The low four bits carry the button group, so 0x61 is a button in group 1.
    if ((kind & ~GROUP) == BUTTON)
        return ButtonPress{{kind & GROUP, value}};
    return {};
}

// These messages have a fixed length, padded with zeros.
UserAction readScreenMessage(std::span<const uint8_t> message) {
    constexpr uint8_t KEY = 0x83, FORM = 0xE9;
    constexpr size_t LENGTH = 8, PIECE = 5;
    if (message.size() < LENGTH)
        return {};
    if (message[2] == KEY)
        return RemoteKey{message[4]};
    if (message[2] != FORM)
        return {};
    const std::string piece(message.begin() + PIECE, message.begin() + LENGTH);
    // Without a zero, find() returns npos and substr() keeps all three characters.
    return FormInput{message[4], piece.substr(0, piece.find('\0'))};
}

}  // namespace

Stimuli& Stimuli::add(std::span<const uint8_t> messages) {
    m_messages.insert(m_messages.end(), messages.begin(), messages.end());
    return *this;
}

// Takes int so that callers can mix constants and sums without casts. Only the low eight bits are
// stored, so callers must keep values within 255.
Stimuli& Stimuli::add(std::initializer_list<int> octets) {
    m_messages.insert(m_messages.end(), octets.begin(), octets.end());
    return *this;
}

Stimuli& Stimuli::addText(std::string_view text) {
    m_messages.insert(m_messages.end(), text.begin(), text.end());
    return *this;
}

Stimuli& Stimuli::callState(ButtonKey button, uint8_t state) {
    return add({0xA4, 0x80 | button.group, 0x13, 2 * button.number, state});
}

Stimuli& Stimuli::statusLamp(ButtonKey button, LampRate rate) {
    return add({LAMP | static_cast<int>(rate), button.group, 2 * button.number});
}

Stimuli& Stimuli::selectLamp(ButtonKey button, bool lit) {
    // A button has two lamp numbers: button 3 has 6 for its status lamp and 7 for its select lamp.
    return add({LAMP | static_cast<int>(lit ? LampRate::Steady : LampRate::Off), button.group, 2 * button.number + 1});
}

Stimuli& Stimuli::text(std::string_view line) {
    constexpr std::string_view ERASE_LINE = "\x1B[\x02K";
    // The count covers all that follows it: one octet, four to erase the line, and the text.
    // "a=Bob" gives 10, and more than 250 characters would not fit.
    return add({0xBF, static_cast<int>(1 + ERASE_LINE.size() + line.size()), 0xE7}).addText(ERASE_LINE).addText(line);
}

Stimuli& Stimuli::screenCommand(std::string_view command) {
    return add({0xBF, static_cast<int>(2 + command.size()), 0xE7, 0x1B}).addText(command);
}

Stimuli& Stimuli::form(uint8_t number, std::string_view label, std::string_view value) {
    constexpr int LINE_1_OF_1_WITH_VALUE_AND_LAST = 0x17, MAX_VALUE_LENGTH = 20;
    // The 5 stands for the four fixed octets after the count and the separator between label and
    // value.
    return add({0xBF, static_cast<int>(5 + label.size() + value.size()), 0xE8, number, LINE_1_OF_1_WITH_VALUE_AND_LAST,
                MAX_VALUE_LENGTH << 2})
        .addText(label)
        .add({0x1F})
        .addText(value);
}

Stimuli& Stimuli::timeOfDay(std::time_t time) {
    constexpr int HOURS_24 = 0x01;
    std::tm local{};
    localtime_r(&time, &local);
    // tm_mon starts at 0 and tm_year counts from 1900, so 124 is sent as 24.
    return add({0xA9, 0xE0, 0x07, HOURS_24, local.tm_hour, local.tm_min, local.tm_sec, local.tm_mday, local.tm_mon + 1,
                local.tm_year % 100});
}

Stimuli& Stimuli::missedCall(std::string_view number, std::string_view name) {
    return add({0x01, 0x01}).addText(number).add({0x1F}).addText(name).add({0x00});
}

Octets Stimuli::frame() const {
    constexpr int HEADER = 4;
    // The first octet is the total length including the header, so a single lamp message gives 7,
    // and the buffer may hold at most 251 octets.
    return Stimuli().add({HEADER + static_cast<int>(m_messages.size()), 0x00, 0x11, 0x00}).add(*this).m_messages;
}

UserAction readUserAction(std::span<const uint8_t> frame) {
    constexpr uint8_t ENBLOC_NUMBER = 0x37, FROM_SCREEN = 0x44;
    // This minimum makes the first three octets of the message readable for the choices below; the
    // longer kinds check their own length.
    if (frame.size() < UPLINK_HEADER + SHORT_MESSAGE)
        return {};
    const auto message = frame.subspan(UPLINK_HEADER);
    if (message[0] == ENBLOC_NUMBER)
        return readEnblocNumber(message);
    if (message[0] == FROM_SCREEN)
        return readScreenMessage(message);
    return message[0] == 0 ? readShortMessage(message[1], message[2]) : UserAction{};
}

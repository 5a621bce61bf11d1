#include "manager/ras/uplink/ccmsUplink.h"

#include <algorithm>
#include <atomic>
#include <string>
#include <vector>

#include "core/log/moduleLogger.h"
#include "core/log/rateLimitedLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/tunnel.h"
#include "core/product/modelType.h"
#include "manager/data/setting.h"

namespace {

using Octets = std::vector<uint8_t>;

constexpr uint8_t UPLINK = 0x38;
constexpr uint8_t COUNTED = 0x40;  // with the length in the low bits
constexpr uint8_t LENGTH_FOLLOWS = 0x37;
constexpr size_t MAX_SHORT_LENGTH = 0x1F;
constexpr size_t MAX_EXTENDED_LENGTH = 0xFF - 4;

constexpr uint8_t KEY_OF_GROUP = 0x60;
constexpr uint8_t DIAL_PAD = 0x7F;
constexpr uint8_t HOOK = 0x80;
constexpr uint8_t PROGRAMMING = 0xE1;
constexpr uint8_t FIRST_TEXT_PIECE = 0xB1;

Octets operator+(Octets octets, std::string_view text) {
    octets.insert(octets.end(), text.begin(), text.end());
    return octets;
}

std::atomic<KeyPress> keyForServer;

// `name` is written to the trace, so it must not contain anything that a user has typed.
void sendFrame(const std::string& name, Octets head, const Octets& content = {}) {
    LMM_Log(LMM_RAS_ID, LMM_PRIO_WIRE, "phone: %s", name.c_str());
    head.insert(head.end(), content.begin(), content.end());
    head.insert(head.begin(), {static_cast<uint8_t>(head.size() + 2), UPLINK});
    if (causingKeyPress.isRecent())
        keyForServer = causingKeyPress;
    static RateLimitedLog log;  // a server may continue to send requests without reading the replies
    const int queue = getTaskMsgQId(TASK_PTUNNEL);
    if (queue != 0 && !TaskMessage(FRAME_FOR_SERVER, std::move(head)).send(queue))
        log.warn("A frame for the call server is lost: too many are waiting");
}

void sendStimulus(const std::string& name, int kind, int value) {
    sendFrame(name, {0, static_cast<uint8_t>(kind), static_cast<uint8_t>(value)});
}

void sendCounted(const char* name, Octets content) {
    content.resize(std::min(content.size(), MAX_SHORT_LENGTH));
    sendFrame(name, {static_cast<uint8_t>(COUNTED | content.size())}, content);
}

void sendTerminated(const char* name, Octets content) {
    content.resize(std::min(content.size(), MAX_EXTENDED_LENGTH - 1));
    content.push_back(0);
    sendFrame(name, {LENGTH_FOLLOWS, static_cast<uint8_t>(content.size())}, content);
}

// These stimuli have a fixed length. The length of the frame includes their last three octets, that of the stimulus
// does not.
void sendToSmallOffice(const char* name, Octets content) {
    constexpr uint8_t STIMULUS_OCTETS = 4;
    constexpr size_t CONTENT_OCTETS = 6;
    content.resize(CONTENT_OCTETS);
    content.insert(content.begin(), 0);
    sendFrame(name, {COUNTED | STIMULUS_OCTETS}, content);
}

uint8_t buttonCode(int button) {
    constexpr int ON_THE_PHONE = 24;
    constexpr uint8_t ON_A_MODULE = 0x80;
    return button <= ON_THE_PHONE ? button : ON_A_MODULE | (button - ON_THE_PHONE);
}

// Returns the call server's number for the model, or 0 if it has none.
uint8_t terminalNumber(std::string_view model) {
    struct Row {
        std::string_view prefix;
        uint8_t number;
    };
    constexpr Row ROWS[] = {{"5311", 0x17}, {"5321", 0x18}, {"5341", 0x19}, {"530", 0x13}, {"531", 0x14}, {"532", 0x10},
                            {"533", 0x11},  {"534", 0x15},  {"535", 0x12},  {"537", 0x16}, {"538", 0x1D}};
    if (eModelType == MODELTYPE5311)
        model = "5311";
    const auto row = std::ranges::find_if(ROWS, [&](const Row& each) { return model.starts_with(each.prefix); });
    return row == std::end(ROWS) ? 0 : row->number;
}

}  // namespace

KeyPress lastKeyForServer() {
    return keyForServer;
}

void ccms_send_hook(bool offHook, HookReport report) {
    constexpr int ON_HOOK = 1, OFF_HOOK = 2;
    sendStimulus(offHook ? "off hook" : "on hook", HOOK | static_cast<uint8_t>(report), offHook ? OFF_HOOK : ON_HOOK);
}

void ccms_send_button(int group, int button) {
    sendStimulus("button " + std::to_string(group) + "/" + std::to_string(button), KEY_OF_GROUP | group, button);
}

void ccms_send_dial_digit(int index, bool pressed) {
    constexpr uint8_t CODES[] = {10, 1, 2, 3, 4, 5, 6, 7, 8, 9, 11, 12};
    constexpr uint8_t RELEASED = 0x80;
    if (index >= 0 && index < std::ssize(CODES))
        sendStimulus(pressed ? "dial pad" : "dial pad released", DIAL_PAD, CODES[index] | (pressed ? 0 : RELEASED));
}

void ccms_send_dial_string(std::string_view digits, bool smart) {
    constexpr uint8_t BASIC = 3, SMART = 4;
    sendTerminated("number", Octets{0, 0, smart ? SMART : BASIC} + digits);
}

void ccms_send_program_status(ProgramStatus status) {
    constexpr uint8_t STATUS = 0x33;
    sendCounted("program status", {0, PROGRAMMING, STATUS, static_cast<uint8_t>(status)});
}

void ccms_send_terminal_type() {
    constexpr uint8_t ANSWER = 0xC0, TERMINAL_TYPE = 0x0B, OF_THIS_FAMILY = 0x60;
    constexpr uint8_t SMALL_DISPLAY = 8, LARGE_DISPLAY = 10;
    const std::string model = settingAsText(eDATA_MODEL);
    const uint8_t number = terminalNumber(model);
    const bool small = model.size() >= 4 && model.substr(2, 2) == "10";
    sendCounted("model", {0, ANSWER, TERMINAL_TYPE, static_cast<uint8_t>(2 * number),
                          number ? OF_THIS_FAMILY : uint8_t{0}, small ? SMALL_DISPLAY : LARGE_DISPLAY,
                          static_cast<uint8_t>((setting<eDATA_PERSONALRING>() & 0x0F) << 3)});
}

void ccms_send_agent_id_inquiry() {
    constexpr uint8_t REQUEST = 0xA0, AGENT_ID = 0x13;
    sendCounted("asks for the agent", {0, REQUEST, AGENT_ID});
}

void ccms_send_key_event(uint8_t value, std::string_view text) {
    sendCounted("key event", Octets{0, PROGRAMMING, FIRST_TEXT_PIECE, value} + text);
}

void ccms_send_remote_key(uint8_t key) {
    constexpr uint8_t REMOTE_KEY = 0x83, OF_THE_PHONE = 0x20;
    sendToSmallOffice("screen key", {REMOTE_KEY, OF_THE_PHONE, key});
}

void ccms_send_label_key() {
    constexpr uint8_t LABEL_KEY = 0x60;
    ccms_send_remote_key(LABEL_KEY);
}

void ccms_send_form_answer(uint8_t form, FormStatus status, std::string_view piece) {
    constexpr uint8_t FORM_ANSWER = 0xE9;
    sendToSmallOffice("form", Octets{FORM_ANSWER, form, static_cast<uint8_t>(status)} + piece);
}

// Sends the button's code and the label in pieces of four octets. A shorter piece ends the label, so an empty one
// follows if the last piece is full.
void ccms_send_display_text(int button, std::string_view label) {
    constexpr size_t PIECE = 4, MAX_PIECES = 4;
    const std::string whole =
        (static_cast<char>(buttonCode(button)) + std::string(label)).substr(0, MAX_PIECES * PIECE);
    for (size_t piece = 0; piece * PIECE <= whole.size(); ++piece) {
        const auto number = static_cast<uint8_t>(FIRST_TEXT_PIECE + std::min(piece, MAX_PIECES - 1));
        sendCounted("label", Octets{0, PROGRAMMING, number} + whole.substr(piece * PIECE, PIECE));
    }
}

void ccms_send_text_reply(int button, std::string_view label) {
    constexpr uint8_t REPLY = 0x20, LABEL = 0x05;
    sendTerminated("label", Octets{0, REPLY, LABEL, buttonCode(button)} + label);
}

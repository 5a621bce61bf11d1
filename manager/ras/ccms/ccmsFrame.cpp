#include "manager/ras/ccms/ccmsFrame.h"

#include <algorithm>
#include <optional>

namespace ccms {
namespace {

constexpr size_t HEADER_LENGTH = 4;
constexpr uint8_t DOWNLINK = 0x11;

constexpr uint8_t LOW_4_BITS = 0x0F;
constexpr uint8_t LOW_5_BITS = 0x1F;

// The top three bits of the first octet of a message, and of an element.
enum MessageClass { CALL_LOG = 0, RINGER = 2, SHORT_LAMP = 3, TERMINAL_CONTROL = 4, ELEMENTS = 5 };
enum ElementClass { CONTROL = 4, TERMINAL_REQUEST = 5, RESERVED = 6, OF_A_GROUP = 7 };

enum Group { TIME = 0, PHONE = 0, PROGRAMMING = 1, DISPLAY = 3, UTF8_DISPLAY = 7, REMOTE_APP = 8, AGENT = 10 };

int classOf(uint8_t octet) {
    return octet >> 5;
}

int buttonOf(uint8_t octet) {
    return octet >> 1 & 0x3F;
}

bool isComplement(uint8_t check, uint8_t value) {
    return (check ^ value) == 0xFF;
}

struct CommandRow {
    int code;
    std::optional<Command> command;  // std::nullopt: the code is known, but has no effect
};
constexpr CommandRow TERMINAL_CONTROLS[] = {
    {0, {}}, {4, Command::speakerOff}, {8, Command::reportHook}, {9, Command::speakerOn}};
constexpr CommandRow TERMINAL_REQUESTS[] = {{1, {}}, {11, Command::reportTerminalType}};
constexpr CommandRow PHONE_CONTROLS[] = {{5, Command::localTonesOn}, {6, Command::localTonesOff}, {14, {}}, {15, {}}};
constexpr CommandRow CONTROL_CODES[] = {
    {'A', {}},
    {'B', {}},
    {'C', {}},
    {'D', {}},
    {'E', {}},
    {'F', {}},
    {'I', Command::lockStation},
    {'J', Command::unlockStation},
};

// What to parse next.
enum class Next { element, message, nothing };

class FrameReader {
public:
    Frame read(OctetView messages) && {
        OctetReader frame(messages);
        while (!frame.atEnd() && readMessage(frame) != Next::nothing) {
        }
        return std::move(m_frame);
    }

private:
    // Adds the stimulus unless the reader has reached the end of the data too early.
    Next add(const OctetReader& from, Stimulus stimulus) {
        if (from.failed())
            return reject("a stimulus that is cut short", Next::message);
        m_frame.stimuli.push_back(stimulus);
        return Next::element;
    }

    Next addCommand(std::span<const CommandRow> rows, int code) {
        const auto row = std::ranges::find(rows, code, &CommandRow::code);
        if (row == rows.end())
            return reject("an unknown command", Next::message);
        if (row->command)
            m_frame.stimuli.emplace_back(*row->command);
        return Next::element;
    }

    Next reject(const char* error, Next next) {
        m_frame.error = error;
        return next;
    }

    Next readMessage(OctetReader& frame) {
        const uint8_t first = frame.u8();
        switch (classOf(first)) {
            case CALL_LOG:
                return readCallLogEntry(first & LOW_4_BITS, frame);
            case RINGER:
                return add(frame, Ringer{first & LOW_4_BITS});
            case SHORT_LAMP: {
                const uint8_t group = frame.u8(), button = frame.u8();
                return add(frame, Lamp{group, buttonOf(button), first & LOW_4_BITS, !(button & 1)});
            }
            case TERMINAL_CONTROL:
                return addCommand(TERMINAL_CONTROLS, first & LOW_4_BITS);
            case ELEMENTS: {
                const bool isLong = (first & LOW_5_BITS) == LOW_5_BITS;
                const size_t length = isLong ? frame.u8() : first & LOW_5_BITS;
                return readElements(frame.take(std::min(length, frame.remaining())), isLong);
            }
        }
        return reject("a message of an unknown class", Next::nothing);
    }

    Next readCallLogEntry(int kind, OctetReader& frame) {
        enum { MISSED = 1, OFFLINE = 2 };
        const OctetView entry = frame.rest();
        if (kind == MISSED)
            return add(frame, MissedCall{entry});
        if (kind == OFFLINE)
            return add(frame, OfflineCall{entry});
        return reject("an unknown kind of call log entry", Next::nothing);
    }

    Next readElements(OctetView octets, bool inLongMessage) {
        OctetReader message(octets);
        Next next = Next::element;
        while (next == Next::element && !message.atEnd())
            next = readElement(message, inLongMessage);
        return next;
    }

    Next readElement(OctetReader& message, bool inLongMessage) {
        constexpr uint8_t BEGINS_ELEMENT = 0x80, IS_LAMP = 0x20;
        const uint8_t first = message.u8();
        const int group = first & LOW_4_BITS;
        if (classOf(first) == OF_A_GROUP)
            return readGroupElement(group, message.rest(), inLongMessage);
        const uint8_t second = message.u8();
        if (!(first & BEGINS_ELEMENT) || second & BEGINS_ELEMENT)
            return reject("a format error", Next::nothing);
        if (second & IS_LAMP) {
            const uint8_t button = message.u8();
            const Lamp lamp{group, buttonOf(button), second & LOW_4_BITS, (button & 1) != 0};
            return classOf(first) == CONTROL ? add(message, lamp) : Next::element;
        }
        if (classOf(first) == RESERVED)
            return Next::message;
        if (classOf(first) == TERMINAL_REQUEST)
            return addCommand(TERMINAL_REQUESTS, second & LOW_5_BITS);
        return readControl(group, second & LOW_5_BITS, message);
    }

    Next readControl(int group, int code, OctetReader& message) {
        enum { DISPLAY_CONTROL = 4, CALL_STATE = 19, CONTROL_CODE = 26, AUDIO_EVENT = 31 };
        switch (code) {
            case CONTROL_CODE:
                return addCommand(CONTROL_CODES, message.u8());
            case CALL_STATE:
                return add(message, CallState{group, buttonOf(message.u8()), message.u8()});
            case AUDIO_EVENT:
                message.skip(1);
                return add(message, Command::mute);
        }
        if (group == DISPLAY && code == DISPLAY_CONTROL)
            return add(message, DisplayControl{message.u8()});
        return group == PHONE ? readPhoneControl(code, message) : reject("an unknown control", Next::message);
    }

    Next readPhoneControl(int code, OctetReader& message) {
        enum { RING_PATTERN = 9, LABEL_UPLOAD = 17, WITHOUT_EFFECT = 24 };
        switch (code) {
            case RING_PATTERN:
                return add(message, RingPattern{message.u8() & 7});
            case LABEL_UPLOAD:
                return add(message, LabelUpload{(message.u8() & 2) != 0});
            case WITHOUT_EFFECT: {
                const uint8_t value = message.u8();
                return value == 0x40 || value == 0x08 ? Next::element : Next::message;
            }
        }
        return addCommand(PHONE_CONTROLS, code);
    }

    Next readGroupElement(int group, OctetView octets, bool inLongMessage) {
        OctetReader element(octets);
        const uint8_t kind = element.u8();
        switch (group) {
            case TIME:
                return add(element, TimeOfDay{octets});
            case PROGRAMMING:
                return readProgramming(kind, element, inLongMessage);
            case DISPLAY:
            case UTF8_DISPLAY: {
                constexpr uint8_t ESCAPE = 0x1B;
                constexpr std::string_view OF_SOFT_KEYS = "+-AFS";
                const DisplayText text{octets, group == UTF8_DISPLAY, inLongMessage};
                const bool ofSoftKeys = kind == ESCAPE && OF_SOFT_KEYS.find(element.peek()) != OF_SOFT_KEYS.npos;
                return ofSoftKeys ? add(element, SoftKeyText{text}) : add(element, text);
            }
            case REMOTE_APP:
                return add(element, RemoteAppScreen{octets});
            case AGENT:
                enum { NO_AGENT = 0, AN_AGENT = 1 };
                return kind > AN_AGENT ? Next::message
                                       : add(element, AgentId{kind == NO_AGENT ? OctetView() : element.rest()});
        }
        return Next::message;
    }

    Next readProgramming(uint8_t kind, OctetReader& element, bool inLongMessage) {
        enum { OPTIONS = 0x27, LABEL = 0x45, ALTERNATE_LABEL = 0x46, FLAGS = 0x50, ENABLE = 0xA3, ENABLE_KEY = 0xC500 };
        constexpr uint8_t LONG_LABEL = 0x80;
        if ((kind & ~LOW_4_BITS) == FLAGS)
            return add(element,
                       ProgramFlags{static_cast<uint8_t>(kind & LOW_4_BITS), isComplement(element.u8(), kind)});
        if (kind == OPTIONS) {
            const uint8_t bits = element.u8(), mask = element.u8();
            return add(element, GenericOptions{bits, mask, isComplement(element.u8(), bits ^ mask)});
        }
        if (kind == ENABLE && element.u16() == ENABLE_KEY)
            return add(element, Command::enableProgramming);
        if (kind != LABEL && kind != ALTERNATE_LABEL)
            return Next::message;
        const LabelElement label{kind == ALTERNATE_LABEL, element.u8(), element.u8(), element.rest()};
        if (inLongMessage && !(label.flags & LONG_LABEL))
            return reject("a format error", Next::nothing);
        return add(element, label);
    }

    Frame m_frame;
};

}  // namespace

Frame ParseFrame(OctetView octets) {
    if (octets.size() < HEADER_LENGTH || octets[2] != DOWNLINK)
        return {.error = "a header error"};
    const size_t length = std::clamp<size_t>(octets[0], HEADER_LENGTH, octets.size());
    return FrameReader().read(octets.first(length).subspan(HEADER_LENGTH));
}

}  // namespace ccms

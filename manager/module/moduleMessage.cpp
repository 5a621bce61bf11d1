#include "manager/module/moduleMessage.h"

#include <algorithm>

#include "core/text/characterClass.h"
#include "manager/module/wireFrame.h"
#include "platform/octets/octetWriter.h"

namespace {

constexpr uint8_t LONG_COMMANDS = 0x80;

std::optional<OctetReader> propertyIn(const ModuleMessage& answer, ModuleProperty property) {
    OctetReader reader(answer.payload);
    if (answer.type != TO_MODULE || answer.command != QUERY_RESPONSE || reader.u8() != property)
        return std::nullopt;
    return reader;
}

}  // namespace

std::vector<uint8_t> encodeModuleMessage(const ModuleMessage& message, uint8_t toggle) {
    OctetWriter writer;
    writer.u8(message.type | toggle).u8(message.command);
    writer.number(message.payload.size(), message.command >= LONG_COMMANDS ? 2 : 1).append(message.payload);
    return writer.u8(moduleChecksum(writer.view())).take();
}

std::optional<ModuleMessage> readModuleMessage(OctetView octets) {
    OctetReader reader(octets);
    ModuleMessage message{.type = static_cast<uint8_t>(reader.u8() & ~MODULE_TOGGLE), .command = reader.u8()};
    const size_t length = reader.number(message.command >= LONG_COMMANDS ? 2 : 1);
    const OctetView payload = reader.take(length);
    const uint8_t checksum = reader.u8();
    if (reader.failed() || !reader.atEnd() || checksum != moduleChecksum(octets.first(octets.size() - 1)))
        return std::nullopt;
    message.payload.assign(payload.begin(), payload.end());
    return message;
}

std::vector<uint8_t> encodeModuleAck(const ModuleAck& ack) {
    const uint8_t first = ack.code | ack.toggle;
    return {first, static_cast<uint8_t>(~first)};
}

std::optional<ModuleAck> readModuleAck(OctetView octets) {
    if (octets.size() != 2 || octets[1] != static_cast<uint8_t>(~octets[0]))
        return std::nullopt;
    const uint8_t code = octets[0] & ~MODULE_TOGGLE;
    if (code < ModuleAck::ack || code > ModuleAck::busyPoll)
        return std::nullopt;
    return ModuleAck{static_cast<ModuleAck::Code>(code), static_cast<uint8_t>(octets[0] & MODULE_TOGGLE)};
}

// The response lists up to four values, each as its kind and four digits.
std::optional<int> readModulePower(const ModuleMessage& answer) {
    constexpr uint8_t MAXIMUM = 1;
    constexpr int MAX_NEEDS = 4;
    auto reader = propertyIn(answer, PROPERTY_POWER);
    if (!reader)
        return std::nullopt;
    int maximum = 0;
    reader->skip(1);
    for (int left = std::min<int>(reader->u8(), MAX_NEEDS); left > 0; --left) {
        const uint8_t kind = reader->u8();
        const std::string digits(reader->text(4));
        if (kind == MAXIMUM && !reader->failed() && std::ranges::all_of(digits, isDecDigit))
            maximum = std::stoi(digits);
    }
    return maximum;
}

std::optional<std::string> readModuleName(const ModuleMessage& answer) {
    constexpr size_t MAX_NAME_LENGTH = 39;
    auto reader = propertyIn(answer, PROPERTY_NAME);
    if (!reader)
        return std::nullopt;
    const size_t length = reader->u8();
    return std::string(reader->text(std::min({length, reader->remaining(), MAX_NAME_LENGTH})));
}

std::optional<std::string> readModuleVersion(const ModuleMessage& answer) {
    constexpr size_t MAX_OCTETS = 3;
    auto reader = propertyIn(answer, PROPERTY_VERSION);
    if (!reader)
        return std::nullopt;
    const size_t length = reader->u8();
    return std::to_string(reader->littleEndian(std::min({length, reader->remaining(), MAX_OCTETS})));
}

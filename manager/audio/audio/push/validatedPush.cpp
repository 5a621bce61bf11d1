/*
 * Turns the text parameters of a push into typed values. A wrong codec, packet size, address or
 * port refuses the push, while a wrong tone count, silence time or barge flag is replaced by a
 * default.
 */
#include "manager/audio/audio/push/validatedPush.h"

#include <charconv>

#include "core/log/eventLog.h"

namespace {

constexpr int MAX_ALERTS = 3, DEFAULT_SILENCE_SECONDS = 20;
constexpr size_t MAX_PROMPT_LENGTH = 255;

// Empty text counts as 0, so the range decides whether a parameter may be left out: "" passes for
// 0 to 3 but not for 5 to 30. Trailing characters are refused, as in "12x", where `rest` stops
// before `end`.
std::optional<int> numberWithin(const std::string& text, int lowest, int highest) {
    int number = 0;
    const char* end = text.data() + text.size();
    const auto [rest, error] = std::from_chars(text.data(), end, number);
    const bool isNumber = text.empty() || (error == std::errc() && rest == end);
    return isNumber && number >= lowest && number <= highest ? std::optional(number) : std::nullopt;
}

std::optional<int> portOf(const std::string& text) {
    return numberWithin(text, 10000, UINT16_MAX);
}

bool readAddresses(const PushParams& params, ValidatedPush& push) {
    push.transmits = params.mode == "SEND" || params.mode == "send";
    // A duplex push needs a valid remote end too, but then goes on to the local port like an
    // announcement. Any other mode is treated as receiving only.
    if (push.transmits || params.mode == "DUPLEX" || params.mode == "duplex") {
        const std::optional<uint32_t> address = parseIPv4(params.remoteAddr);
        const std::optional<int> port = portOf(params.remotePort);
        if (!address || !port) {
            logWarning("CAudioPush :: remote ip address[%s] or port[%s] is incorrect", params.remoteAddr.c_str(),
                       params.remotePort.c_str());
            return false;
        }
        push.remote = {ipv4Text(*address), static_cast<uint16_t>(*port)};
    }
    if (push.transmits)
        return true;
    // 0 can stand for failure, since portOf() accepts nothing below 10000.
    push.localPort = portOf(params.localPort).value_or(0);
    push.multicastGroup = params.multicastGroup;
    if (push.localPort == 0)
        logWarning("CAudioPush :: local port[%s] is incorrect", params.localPort.c_str());
    return push.localPort != 0;
}

std::optional<AudioFormat> formatOf(const PushParams& params) {
    if (params.codec != "PCMA" && params.codec != "PCMU") {
        logWarning("Only PCMA and PCMU are supported, invalid Codec [%s]", params.codec.c_str());
        return std::nullopt;
    }
    const auto format = findAudioFormat(params.codec == "PCMA" ? CodecFormat::g711ALaw : CodecFormat::g711MuLaw,
                                        numberWithin(params.codecSize, 10, 60).value_or(0));
    if (!format)
        logWarning("invalid Codec size[%s], codecsize must be in 10-60 range", params.codecSize.c_str());
    return format;
}

}  // namespace

std::optional<ValidatedPush> validatePushParams(const PushParams& params) {
    ValidatedPush push;
    const std::optional<AudioFormat> format = formatOf(params);
    if (!format || !readAddresses(params, push))
        return std::nullopt;
    push.format = *format;
    // "2" gives 2 tones and "" gives none, but "7" or "x" gives 3.
    push.alertTimes = numberWithin(params.alertTimes, 0, MAX_ALERTS).value_or(MAX_ALERTS);
    // "30" gives 30 s, whereas "", "4" and "31" all give 20 s.
    push.maxSilence = std::chrono::seconds(numberWithin(params.timerValue, 5, 30).value_or(DEFAULT_SILENCE_SECONDS));
    push.isBarge = numberWithin(params.isBarge, 0, 1).value_or(0);
    push.prompt = params.prompt.substr(0, MAX_PROMPT_LENGTH);
    return push;
}

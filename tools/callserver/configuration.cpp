/*
 * Holds the commands that fill the configuration, and two lookups in it. Configuration::execute()
 * finds the handler in a table, and the handler takes its arguments from the words in order, so
 * the order of the reads is the syntax of the command. Handlers throw BadCommand for arguments
 * that they reject. Where a handler casts the result of oneOf() to an enumeration, the list of
 * words must have the order of the enumerators.
 */
#include "tools/callserver/configuration.h"

#include <algorithm>
#include <tuple>

#include "core/net/ipv6Address.h"
#include "tools/callserver/addresses.h"
#include "tools/callserver/mediaPath.h"

namespace {

using h245::AudioCapability;

constexpr uint16_t SEND_ALL_CALLS = 35;
constexpr uint16_t LABEL_IS_UTF8 = 0x80, IS_APPEARANCE = 0x08, OWN_LABEL_MAY_STAY = 0x04;

// Two flags are added to those of the caller: IS_APPEARANCE (0x08) becomes 0x8C, and 0 becomes
// 0x84.
nsd::ButtonRecord phoneButton(int number, uint16_t type, const std::string& label, uint16_t flags) {
    return {.buttonIndex = static_cast<uint16_t>(number),
            .buttonType = type,
            .buttonLabel = label,
            .buttonFlags = flags | LABEL_IS_UTF8 | OWN_LABEL_MAY_STAY};
}

void addUser(Configuration& configuration, Words& words) {
    // The braces guarantee evaluation from left to right, so the words are read in this order.
    // Parentheses would not.
    User user{words.word(), words.word(), words.rest()};
    for (int appearance = 0; appearance < Configuration::APPEARANCES; appearance++)
        user.buttons.push_back(phoneButton(Configuration::FIRST_APPEARANCE_BUTTON + appearance,
                                           Configuration::CALL_APPEARANCE, user.extension, IS_APPEARANCE));
    user.buttons.push_back(phoneButton(Configuration::SEND_ALL_BUTTON, SEND_ALL_CALLS, "Send All", 0));
    // Replaces an existing user with this extension, including the buttons added to it.
    configuration.users[user.extension] = user;
}

void addButton(Configuration& configuration, Words& words) {
    const auto user = configuration.users.find(words.word());
    if (user == configuration.users.end())
        throw BadCommand("no such user");
    nsd::ButtonRecord button;
    button.buttonModule = static_cast<nsd::ButtonModule>(words.number());
    button.buttonIndex = words.number();
    button.buttonType = words.number();
    // The flags are read as hexadecimal, unlike the other numbers.
    button.buttonFlags = words.number(16);
    button.buttonLabel = words.rest();

    // Buttons are ordered by module, then by index. A new button replaces the one at its position,
    // and upper_bound() needs the list to be sorted this way. Between indices 2 and 4 of one
    // module, index 3 is inserted before 4.
    const auto position = [](const nsd::ButtonRecord& record) {
        return std::tuple(record.buttonModule, record.buttonIndex);
    };
    auto& buttons = user->second.buttons;
    std::erase_if(buttons, [&](const auto& old) { return position(old) == position(button); });
    buttons.insert(std::ranges::upper_bound(buttons, position(button), {}, position), button);
}

// A template, so that each service gets a function with the signature that the table needs.
template <Service service>
void addService(Configuration& configuration, Words& words) {
    configuration.services[words.word()] = service;
}

void addOutsideParty(Configuration& configuration, Words& words) {
    constexpr size_t KEY_OCTETS = MediaPath::KEY_OCTETS + MediaPath::SALT_OCTETS;
    const std::string number = words.word(), host = words.word();
    const auto address = SocketAddress::of(host, words.number());
    // Without a key in the command, a random one of the required length is used.
    const Octets key = words.empty() ? randomOctets(KEY_OCTETS) : words.hexadecimal();
    if (!address || key.size() != KEY_OCTETS)
        throw BadCommand(address ? "not a key with its salt" : "not an address");
    // Stored after the checks, so a rejected command changes nothing. There is one address and key
    // for all outside numbers, and a later command replaces them.
    configuration.services[number] = Service::Outside;
    configuration.outside = {*address, key};
}

void chooseProfile(Configuration& configuration, Words& words) {
    configuration.profile = static_cast<Profile>(words.oneOf({"password", "exchange", "tls"}));
    // The other profiles take no file names. For tls, CallServer::execute() loads the files after
    // this handler has returned.
    if (configuration.profile != Profile::Tls)
        return;
    configuration.certificateFile = words.word();
    configuration.keyFile = words.word();
}

void chooseOpener(Configuration& configuration, Words& words) {
    configuration.opener = static_cast<ChannelOpener>(words.oneOf({"off", "on", "wait"}));
}

void chooseFeatures(Configuration& configuration, Words& words) {
    // The list is cleared first, so the command without numbers leaves it empty.
    for (configuration.features.clear(); !words.empty();)
        configuration.features.push_back(words.number());
}

// The word is a name, the number of a server, or "KIND.CLUSTER".
std::u16string identifierOf(std::string word) {
    // "3.1" is split into the numbers 3 and 1, which become two code units with these values, not
    // the characters of the digits. A name is copied character by character.
    if (!std::isdigit(word[0]))
        return {word.begin(), word.end()};
    std::ranges::replace(word, '.', ' ');
    std::u16string units;
    for (Words numbers(word); !numbers.empty();)
        units += static_cast<char16_t>(numbers.number());
    return units;
}

void chooseIdentifier(Configuration& configuration, Words& words) {
    configuration.identifier = identifierOf(words.word());
}

// Overwrites the features and the identifier, so commands that set them have an effect only after
// this one.
void setSmallOffice(Configuration& configuration, Words&) {
    constexpr uint32_t REMOTE_APPLICATION = 14;
    configuration.isSmallOffice = true;
    configuration.features = {Configuration::NATIVE_CALL_STATES, REMOTE_APPLICATION};
    configuration.identifier = u"QLRD";
}

void chooseTimeToLive(Configuration& configuration, Words& words) {
    configuration.timeToLive = words.number();
}

void addAlternate(Configuration& configuration, Words& words) {
    const auto address = SocketAddress::of(words.word(), RAS_PORT);
    if (!address)
        throw BadCommand("not an address");
    // The priority is the number of alternates already in the list: 0 for the first, 1 for the
    // second.
    configuration.alternates.push_back({.rasAddress = h225Address(*address),
                                        .gatekeeperIdentifier = identifierOf(words.word()),
                                        .needToRegister = true,
                                        .priority = static_cast<uint8_t>(configuration.alternates.size())});
}

void chooseMedia(Configuration& configuration, Words& words) {
    configuration.media = static_cast<MediaProtection>(words.oneOf({"plain", "srtp", "aes"}));
}

void chooseCodec(Configuration& configuration, Words& words) {
    // In the order of the names below, which select by position: "g722" is at 2 and gives
    // g722_64k. The number after the name is read second, as the braces guarantee.
    constexpr uint16_t CAPABILITIES[] = {AudioCapability::g711Ulaw64k, AudioCapability::g711Alaw64k,
                                         AudioCapability::g722_64k,    AudioCapability::genericAudioCapability,
                                         AudioCapability::g729AnnexA,  AudioCapability::g729AnnexAwAnnexB};
    configuration.codec = {CAPABILITIES[words.oneOf({"g711u", "g711a", "g722", "g726", "g729", "g729b"})],
                           words.number()};
}

void chooseReports(Configuration& configuration, Words& words) {
    const uint16_t seconds = words.number();
    // Starts from a fresh record, so a monitor from an earlier command is forgotten. With 0
    // seconds the reports are off and the period keeps its default.
    configuration.rtcp = {.rtcpEnable = seconds > 0};
    if (seconds > 0)
        configuration.rtcp.reportPeriod = seconds;
    // The monitor is optional. An address that cannot be parsed is stored as 0.
    if (!words.empty())
        configuration.rtcp.monitor = {parseIPv4(words.word()).value_or(0), static_cast<uint16_t>(words.number())};
}

const std::map<std::string, void (*)(Configuration&, Words&)> COMMANDS{
    {"user", addUser},
    {"button", addButton},
    {"echo", addService<Service::Echo>},
    {"tone", addService<Service::Tone>},
    {"callback", addService<Service::Callback>},
    {"outside", addOutsideParty},
    {"profile", chooseProfile},
    {"tts", chooseOpener},
    {"features", chooseFeatures},
    {"identifier", chooseIdentifier},
    {"smalloffice", setSmallOffice},
    {"ttl", chooseTimeToLive},
    {"alternate", addAlternate},
    {"media", chooseMedia},
    {"codec", chooseCodec},
    {"rtcp", chooseReports},
};

}  // namespace

// `command` has already been taken from the words. If it is unknown, they are left untouched and
// the caller reports the error.
bool Configuration::execute(const std::string& command, Words& words) {
    const auto found = COMMANDS.find(command);
    if (found == COMMANDS.end())
        return false;
    found->second(*this, words);
    return true;
}

// A name that no user has is returned unchanged, so callers can also pass an extension.
std::string Configuration::extensionOf(const std::string& name) const {
    for (const auto& [extension, user] : users)
        if (user.name == name)
            return extension;
    return name;
}

// If several numbers have the service, the first in the order of the container is returned, and an
// empty string if there is none.
std::string Configuration::numberOf(Service service) const {
    const auto found = std::ranges::find(services, service, [](const auto& entry) { return entry.second; });
    return found == services.end() ? "" : found->first;
}

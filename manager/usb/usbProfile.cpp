#include "manager/usb/usbProfile.h"

#include <openssl/evp.h>

#include <algorithm>
#include <array>
#include <memory>
#include <vector>

#include "core/messages/to/parser.h"
#include "core/net/ipv6Address.h"
#include "core/text/characterClass.h"
#include "core/xml/xmlReader.h"

namespace {

constexpr size_t MAX_ENTRY_LENGTH = 13;  // of extension and password
constexpr std::string_view ENCRYPTED = "ENC_";

void apply(UsbProfile& profile, std::string_view name, std::string_view value) {
    const std::pair<std::string_view, std::string UsbProfile::*> VALUES[] = {
        {"extension", &UsbProfile::extension},     {"password", &UsbProfile::password},
        {"callserver", &UsbProfile::callServer},   {"timer", &UsbProfile::pictureSeconds},
        {"directory", &UsbProfile::pictureFolder},
    };
    for (const auto& [known, member] : VALUES)
        if (name == known)
            profile.*member = value;
}

struct ProfileReader {
    UsbProfile profile;
    std::vector<std::string> path;
    bool isValid = true;

    void startElement(std::string_view element, const XmlAttributes& attributes) {
        isValid &= isAllowedHere(element);
        profile.hasLogin |= element == "usblogin";
        for (size_t i = 1; element == "set" && i < attributes.size(); ++i)
            if (attributes[i - 1].first == "name" && attributes[i].first == "value")
                apply(profile, attributes[i - 1].second, attributes[i].second);
        path.emplace_back(element);
    }

    // Each known element is valid only in its own place. Unknown elements are allowed anywhere.
    bool isAllowedHere(std::string_view element) const {
        if (element == "usbprofile")
            return path.empty();
        if (element == "usblogin" || element == "screensaver")
            return path.size() == 1 && path.back() == "usbprofile";
        return element != "set" || (path.size() == 2 && (path.back() == "usblogin" || path.back() == "screensaver"));
    }
};

using Block = std::array<uint8_t, 16>;

std::optional<Block> blockOf(const std::string& base64) {
    constexpr size_t BASE64_LENGTH = 24;
    std::array<uint8_t, 18> bytes;
    if (base64.size() != BASE64_LENGTH ||
        EVP_DecodeBlock(bytes.data(), reinterpret_cast<const uint8_t*>(base64.data()), BASE64_LENGTH) < 0)
        return std::nullopt;
    Block block;
    std::copy_n(bytes.begin(), block.size(), block.begin());
    return block;
}

// Do not change SALT and IV (initialisation vector): the passwords on existing drives were encrypted with them.
std::optional<Block> decrypt(const Block& block, const std::string& serialNumber) {
    constexpr std::string_view SALT = "oak plum", IV = "k7#Rm2Wq!Zp9&Ld4";
    constexpr int ITERATIONS = 1024;
    Block key, plain;
    int length = 0;
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                                 EVP_CIPHER_CTX_free);
    const auto bytes = [](std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); };
    const bool isDone = PKCS5_PBKDF2_HMAC_SHA1(serialNumber.data(), static_cast<int>(serialNumber.size()), bytes(SALT),
                                               SALT.size(), ITERATIONS, key.size(), key.data()) == 1 &&
                        EVP_DecryptInit(cipher.get(), EVP_aes_128_cbc(), key.data(), bytes(IV)) == 1 &&
                        EVP_CIPHER_CTX_set_padding(cipher.get(), 0) == 1 &&
                        EVP_DecryptUpdate(cipher.get(), plain.data(), &length, block.data(), block.size()) == 1;
    return isDone ? std::optional(plain) : std::nullopt;
}

// Returns std::nullopt if the padding is invalid, because the password was encrypted for another drive.
std::optional<std::string> withoutPadding(const Block& plain) {
    const size_t padding = plain.back();
    if (padding > plain.size() ||
        !std::all_of(plain.end() - padding, plain.end(), [=](uint8_t b) { return b == padding; }))
        return std::nullopt;
    return std::string(plain.begin(), plain.end() - padding);
}

std::optional<std::string> passwordOf(const std::string& text, const std::string& serialNumber) {
    if (!text.starts_with(ENCRYPTED))
        return text.substr(0, MAX_ENTRY_LENGTH);
    const auto block = blockOf(text.substr(ENCRYPTED.size()));
    const auto plain = block ? decrypt(*block, serialNumber) : std::nullopt;
    return plain ? withoutPadding(*plain) : std::nullopt;
}

bool isValidEntry(const std::string& text) {
    return !text.empty() && text.size() <= MAX_ENTRY_LENGTH;
}

}  // namespace

std::optional<UsbProfile> parseUsbProfile(std::string_view text) {
    ProfileReader reader;
    const XmlResult result = readXml(
        text, {.startElement = [&](auto element, const auto& attributes) { reader.startElement(element, attributes); },
               .endElement = [&] { reader.path.pop_back(); }});
    if (result != XmlResult::done || !reader.isValid)
        return std::nullopt;
    return reader.profile;
}

std::optional<UsbLoginProfile> loginOf(const UsbProfile& profile, std::string serialNumber) {
    for (char& character : serialNumber)
        character = static_cast<char>(toAsciiUpper(character));
    const auto password = passwordOf(profile.password, serialNumber);
    const auto server = profile.callServer.empty() ? std::optional<uint32_t>(0) : parseIPv4(profile.callServer);
    if (!isValidEntry(profile.extension) || !isDialable(profile.extension) || !password || !isValidEntry(*password) ||
        !server)
        return std::nullopt;
    return UsbLoginProfile{profile.extension, *password, *server};
}

#include "manager/vpn/ike/certificates/distinguishedName.h"

#include <algorithm>

#include "core/text/characterClass.h"
#include "manager/digcert/certificateRequest.h"
#include "manager/digcert/openSsl.h"

namespace {

std::string upperCase(std::string text) {
    std::ranges::transform(text, text.begin(), toAsciiUpper);
    return text;
}

// Returns the value after "key=" or "KEY=".
std::optional<std::string> valueOf(const std::string& text, const std::string& key) {
    for (const std::string& label : {key + "=", upperCase(key) + "="})
        for (size_t position = text.find(label); position != std::string::npos;
             position = text.find(label, position + 1))
            if (position == 0 || text[position - 1] == ' ' || text[position - 1] == ',') {
                const size_t begin = position + label.size();
                return text.substr(begin, text.find(',', begin) - begin);
            }
    return std::nullopt;
}

std::string escaped(const std::string& value) {
    std::string result;
    for (const char character : value) {
        if (character == '/' || character == '\\')
            result += '\\';
        result += character;
    }
    return result;
}

}  // namespace

std::optional<Octets> pkiASCIItoDER(const std::string& text) {
    std::string subject;
    for (const char* key : {"uid", "cn", "o", "ou", "l", "c", "st"}) {
        auto value = valueOf(text, key);
        if (!value && std::string_view(key) == "c")
            value = "us";
        if (value)
            subject += "/" + upperCase(key) + "=" + escaped(*value);
    }
    const bool namesSomebody = valueOf(text, "cn") || valueOf(text, "uid");
    const auto name = extractSubject(namesSomebody ? subject : "/");
    const std::string der = name ? toDer(i2d_X509_NAME, name.get()) : "";
    return der.empty() ? std::nullopt : std::optional(Octets(der.begin(), der.end()));
}

#include "manager/config/link/dot1x/serverChain.h"

#include <charconv>

#include "core/log/eventLog.h"
#include "core/process/directories.h"
#include "manager/digcert/encoding.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"

namespace {

std::string decodeHex(std::string_view digits) {
    std::string bytes;
    for (uint8_t byte = 0; digits.size() >= 2; digits.remove_prefix(2)) {
        if (std::from_chars(digits.data(), digits.data() + 2, byte, 16).ptr != digits.data() + 2)
            break;
        bytes += static_cast<char>(byte);
    }
    return bytes;
}

}  // namespace

ServerChain::ServerChain() {
    remove_tree(DOT1X_SERVER_CHAIN);
}

// An event is "<3>CTRL-EVENT-EAP-PEER-CERT depth=1 subject='...' hash=... cert=3082...". Only the part after the last
// "cert=" is parsed, since the server controls the text of the subject.
void ServerChain::handle(const std::string& event) {
    constexpr std::string_view CERTIFICATE_EVENT = "CTRL-EVENT-EAP-PEER-CERT depth=", CERTIFICATE_FIELD = " cert=";
    const std::string_view text = std::string_view(event).substr(event.find('>') + 1);
    if (text.starts_with("CTRL-EVENT-EAP-METHOD"))
        m_byDepth.clear();
    const size_t field = text.rfind(CERTIFICATE_FIELD);
    if (!text.starts_with(CERTIFICATE_EVENT) || field == std::string_view::npos)
        return;
    const Certificate certificate = DER_to_X509(decodeHex(text.substr(field + CERTIFICATE_FIELD.size())));
    if (!certificate)
        return;
    int depth = 0;
    std::from_chars(text.begin() + CERTIFICATE_EVENT.size(), text.end(), depth);
    m_byDepth[depth] = certificate;

    Certificates chain;
    for (const auto& [ignored, one] : m_byDepth)
        chain.push_back(one);
    if (!atomicWrite(phonePath(DOT1X_SERVER_CHAIN), dc_x509_to_pem(chain)))
        logFailure("802.1X: the server's certificates cannot be kept");
}

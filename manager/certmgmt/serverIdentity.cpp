/*
 * Decides whether a TLS server is the one that the phone meant to reach. IsServerValid() accepts
 * it by the setting, by the manufacturer's root or by CheckMatchingCertName(), tried in this
 * order. Host names are compared label by label from the left, and addresses as bytes. No state is
 * kept between calls.
 */
#include "manager/certmgmt/serverIdentity.h"

#include <arpa/inet.h>
#include <openssl/x509v3.h>

#include <algorithm>

#include "manager/certmgmt/store/productRoot.h"
#include "manager/data/setting.h"
#include "manager/digcert/certLog.h"
#include "manager/digcert/certificateFacts.h"
#include "manager/digcert/openSsl.h"

namespace {

// Labels that differ in more than case still match if a "*" stands at the first difference; what
// follows in both labels is then ignored. The "*" needs a character to stand for, so "ab*" does
// not match "ab".
bool labelsMatch(std::string_view one, std::string_view other) {
    if (std::ranges::equal(one, other, [](uint8_t a, uint8_t b) { return std::tolower(a) == std::tolower(b); }))
        return true;
    const auto [inOne, inOther] = std::ranges::mismatch(one, other);
    return inOne != one.end() && inOther != other.end() && (*inOne == '*' || *inOther == '*');
}

// Each call removes one label from both names, so a "*" cannot cover a dot: "*.example.com"
// matches "a.example.com", but not "a.b.example.com", where "example" meets "b".
bool hostsMatch(std::string_view one, std::string_view other) {
    const size_t dot = one.find('.'), otherDot = other.find('.');
    if (!labelsMatch(one.substr(0, dot), other.substr(0, otherDot)))
        return false;
    // Both names must end with the same label, or "example.com" would match "example.com.au".
    if (dot == std::string_view::npos || otherDot == std::string_view::npos)
        return dot == otherDot;
    return hostsMatch(one.substr(dot + 1), other.substr(otherDot + 1));
}

// A string in a certificate has its own length and may contain a NUL character; such a name is
// refused.
bool namesHost(std::string_view pattern, std::string_view host) {
    return !pattern.empty() && pattern.find('\0') == std::string_view::npos && hostsMatch(pattern, host);
}

// Compares the parsed bytes, so that "::1" and "0:0:0:0:0:0:0:1" are the same address. A host name
// cannot be parsed and gives false.
bool isAddress(std::string_view octets, const std::string& name) {
    std::string address(octets.size(), '\0');
    // Must come before inet_pton(), which writes 4 or 16 bytes into the buffer, depending on the
    // family.
    if (octets.size() != sizeof(in_addr) && octets.size() != sizeof(in6_addr))
        return false;
    const int family = octets.size() == sizeof(in_addr) ? AF_INET : AF_INET6;
    return inet_pton(family, name.c_str(), address.data()) == 1 && address == octets;
}

bool hasAlternativeName(const X509* certificate, const std::string& name) {
    const Owned<GENERAL_NAMES, GENERAL_NAMES_free> names(
        static_cast<GENERAL_NAMES*>(X509_get_ext_d2i(certificate, NID_subject_alt_name, nullptr, nullptr)));
    // Without the extension, `names` is null and its count is -1, so the loop does not run.
    for (int index = 0; index < sk_GENERAL_NAME_num(names.get()); index++) {
        const GENERAL_NAME& entry = *sk_GENERAL_NAME_value(names.get(), index);
        if ((entry.type == GEN_DNS && namesHost(bytesOf(entry.d.dNSName), name)) ||
            (entry.type == GEN_IPADD && isAddress(bytesOf(entry.d.iPAddress), name)))
            return true;
    }
    return false;
}

}  // namespace

bool IsServerValid(std::span<X509* const> verifiedChain, const std::string& name) {
    if (verifiedChain.empty())
        return false;
    if (setting<eDATA_TLSSRVRVERIFYID>() == 0 || isVelorServerCert(verifiedChain) ||
        CheckMatchingCertName(verifiedChain.front(), name))
        return true;
    cmt_log("%s :: No MATCH, Not a Valid TLS Server!!!", name.c_str());
    return false;
}

bool IsServerValid(X509_STORE_CTX* check, const std::string& name) {
    std::vector<X509*> chain;
    for (const Certificate& certificate : certificatesOf(X509_STORE_CTX_get0_chain(check)))
        chain.push_back(certificate.get());
    // If the callback has accepted a chain without a trusted certificate, the name of its root proves nothing.
    if (X509_STORE_CTX_get_num_untrusted(check) >= std::ssize(chain) && !chain.empty())
        return setting<eDATA_TLSSRVRVERIFYID>() == 0 || CheckMatchingCertName(chain.front(), name);
    return IsServerValid(chain, name);
}

// An empty name matches no certificate. The common names are tried whenever no alternative name
// matches.
bool CheckMatchingCertName(const X509* certificate, const std::string& name) {
    const auto matches = [&](const std::string& commonName) { return namesHost(commonName, name); };
    return !name.empty() && (hasAlternativeName(certificate, name) ||
                             std::ranges::any_of(commonNames(X509_get_subject_name(certificate)), matches));
}

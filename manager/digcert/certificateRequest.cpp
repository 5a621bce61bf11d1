#include "manager/digcert/certificateRequest.h"

#include <openssl/x509v3.h>

#include <array>

#include "core/text/utf8Text.h"
#include "manager/digcert/certLog.h"
#include "manager/digcert/openSsl.h"
#include "platform/board/phoneClock.h"
#include "platform/octets/hexDigits.h"

namespace {

const unsigned char* octetsOf(const std::string& text) {
    return reinterpret_cast<const unsigned char*>(text.c_str());
}

// Removes the text before the character `end` and returns it without escapes. Returns std::nullopt if the text ends
// with a backslash.
std::optional<std::string> takeUntil(std::string_view& text, char end) {
    std::string taken;
    for (; !text.empty() && text.front() != end; text.remove_prefix(1)) {
        if (text.front() == '\\')
            text.remove_prefix(1);
        if (text.empty())
            return cmt_fail("Escape character at the end of subject string");
        taken += text.front();
    }
    return taken;
}

// Settings should be UTF-8. A text that is not valid UTF-8 is treated as Latin-1.
int encodingOf(const std::string& text) {
    return toUtf8(fromUtf8(text)) == text ? MBSTRING_UTF8 : MBSTRING_ASC;
}

bool addElement(X509_NAME* name, std::string_view& text) {
    const auto type = takeUntil(text, '=');
    if (!type || text.size() <= 1)
        return false;
    text.remove_prefix(1);
    const auto value = takeUntil(text, '/');
    if (!value)
        return false;
    const int known = OBJ_txt2nid(type->c_str());
    if (known == NID_undef)
        cmt_log("Subject Attribute %s has no known NID, skipped", type->c_str());
    else if (value->empty())
        cmt_log("No value provided for Subject Attribute %s, skipped", type->c_str());
    else
        return X509_NAME_add_entry_by_NID(name, known, encodingOf(*value), octetsOf(*value), -1, -1, 0) == 1;
    return true;
}

void freeExtensions(STACK_OF(X509_EXTENSION) * extensions) {
    sk_X509_EXTENSION_pop_free(extensions, X509_EXTENSION_free);
}

bool addExtensions(X509_REQ* request, const RequestDetails& details) {
    const Owned<STACK_OF(X509_EXTENSION), freeExtensions> extensions(sk_X509_EXTENSION_new_null());
    const auto add = [&](int kind, const std::string& text) {
        X509_EXTENSION* extension = X509V3_EXT_conf_nid(nullptr, nullptr, kind, text.c_str());
        return extension && sk_X509_EXTENSION_push(extensions.get(), extension) > 0;
    };
    if (details.keyUsage.empty() && details.email.empty())
        return true;
    return (details.keyUsage.empty() || add(NID_key_usage, details.keyUsage)) &&
           (details.email.empty() || add(NID_subject_alt_name, "email:" + details.email)) &&
           X509_REQ_add_extensions(request, extensions.get()) == 1;
}

bool addChallenge(X509_REQ* request, const std::string& challenge) {
    return challenge.empty() || X509_REQ_add1_attr_by_NID(request, NID_pkcs9_challengePassword, V_ASN1_PRINTABLESTRING,
                                                          octetsOf(challenge), static_cast<int>(challenge.size())) == 1;
}

}  // namespace

std::shared_ptr<X509_NAME> extractSubject(std::string_view text) {
    if (!text.starts_with('/')) {
        cmt_log("Invalid Subject format");
        return nullptr;
    }
    std::shared_ptr<X509_NAME> name(X509_NAME_new(), X509_NAME_free);
    for (int number = 0; text.size() > 1; number++) {
        text.remove_prefix(1);
        if (!addElement(name.get(), text)) {
            cmt_log("Syntax error in subject #%d", number);
            return nullptr;
        }
    }
    return name;
}

CertificateRequest createCSR(const PrivateKey& key, const RequestDetails& details) {
    const auto subject = extractSubject(details.subject);
    const CertificateRequest request(X509_REQ_new(), X509_REQ_free);
    const bool made = subject && request && X509_REQ_set_version(request.get(), X509_REQ_VERSION_1) == 1 &&
                      X509_REQ_set_pubkey(request.get(), key.get()) == 1 &&
                      X509_REQ_set_subject_name(request.get(), subject.get()) == 1 &&
                      addChallenge(request.get(), details.challenge) && addExtensions(request.get(), details) &&
                      X509_REQ_sign(request.get(), key.get(), EVP_sha256()) > 0;
    return made ? request : nullptr;
}

std::string fingerprint(const CertificateRequest& request) {
    const std::string key = toDer(i2d_PUBKEY, X509_REQ_get0_pubkey(request.get()));
    std::array<unsigned char, SHA_DIGEST_LENGTH> digest;
    if (key.empty() || EVP_Digest(key.data(), key.size(), digest.data(), nullptr, EVP_sha1(), nullptr) != 1)
        return "";
    return hexDigits(digest);
}

Certificate selfSignRequest(const CertificateRequest& request, const PrivateKey& key, SelfSignedValidity validity) {
    constexpr long SECONDS_BEFORE = 86400, SECONDS_AFTER = 525600;
    constexpr size_t SERIAL_OCTETS = 20;
    constexpr char NO_END[] = "99991231235959Z";  // RFC 5280, section 4.1.2.5
    const std::string serial = fingerprint(request).substr(0, SERIAL_OCTETS);
    const X509_NAME* subject = X509_REQ_get_subject_name(request.get());
    std::time_t now = phoneTime();
    const Certificate certificate = owned(X509_new());
    X509* const x509 = certificate.get();
    const bool isComplete =
        x509 && X509_set_version(x509, X509_VERSION_3) == 1 &&
        ASN1_STRING_set(X509_get_serialNumber(x509), serial.data(), std::ssize(serial)) == 1 &&
        X509_set_subject_name(x509, subject) == 1 && X509_set_issuer_name(x509, subject) == 1 &&
        X509_set_pubkey(x509, key.get()) == 1 && X509_time_adj(X509_getm_notBefore(x509), -SECONDS_BEFORE, &now) &&
        X509_time_adj(X509_getm_notAfter(x509), SECONDS_AFTER, &now) &&
        (validity == SelfSignedValidity::sixDays || ASN1_TIME_set_string_X509(X509_getm_notAfter(x509), NO_END) == 1) &&
        X509_sign(x509, key.get(), digestForOldServers()) > 0;
    return isComplete ? certificate : nullptr;
}

#include "manager/digcert/certificateFacts.h"

#include <openssl/x509v3.h>

#include <array>
#include <ctime>

#include "manager/digcert/openSsl.h"

namespace {

// Copies a string that OpenSSL has allocated, and frees it.
std::string copyAndFree(char* text) {
    std::string copy = text ? text : "";
    OPENSSL_free(text);
    return copy;
}

std::string firstOf(const std::vector<std::string>& names) {
    return names.empty() ? "" : names.front();
}

// Returns whether the text after a slash is like "CN=" or "O=". Otherwise the slash is part of a value.
bool beginsElement(std::string_view text) {
    const size_t capitals = text.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ");
    return (capitals == 1 || capitals == 2) && text[capitals] == '=';
}

}  // namespace

std::string oneLine(const X509_NAME* name) {
    return copyAndFree(X509_NAME_oneline(name, nullptr, 0));
}

std::string cmt_name_to_text(const X509_NAME* name) {
    std::string text = oneLine(name).erase(0, 1);
    for (size_t slash = text.find('/'); slash != std::string::npos; slash = text.find('/', slash + 1))
        if (beginsElement(std::string_view(text).substr(slash + 1)))
            text.replace(slash, 1, ", ");
    return text;
}

std::vector<std::string> commonNames(const X509_NAME* name) {
    std::vector<std::string> names;
    for (int index = -1; (index = X509_NAME_get_index_by_NID(name, NID_commonName, index)) >= 0;) {
        unsigned char* utf8 = nullptr;
        const int length = ASN1_STRING_to_UTF8(&utf8, X509_NAME_ENTRY_get_data(X509_NAME_get_entry(name, index)));
        if (std::string text = copyAndFree(reinterpret_cast<char*>(utf8)); std::ssize(text) == length)
            names.push_back(std::move(text));
    }
    return names;
}

std::string subjectName(const X509* certificate) {
    return firstOf(commonNames(X509_get_subject_name(certificate)));
}

std::string issuerName(const X509* certificate) {
    return firstOf(commonNames(X509_get_issuer_name(certificate)));
}

bool isSelfIssued(const X509* certificate) {
    return X509_NAME_cmp(X509_get_subject_name(certificate), X509_get_issuer_name(certificate)) == 0;
}

std::string serialNumber(const X509* certificate) {
    const Owned<BIGNUM, BN_free> number(ASN1_INTEGER_to_BN(X509_get0_serialNumber(certificate), nullptr));
    if (!number)
        return "";
    return BN_is_zero(number.get()) ? "00" : copyAndFree(BN_bn2hex(number.get()));
}

std::string cmt_cert_digest(const X509* certificate) {
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
    unsigned length = 0;
    if (X509_digest(certificate, EVP_sha1(), digest.data(), &length) != 1)
        return "";
    return copyAndFree(OPENSSL_buf2hexstr(digest.data(), length));
}

int64_t ASN1_TIME2tm(const ASN1_TIME* time) {
    if (!time)
        return 0;
    std::tm fields{};
    return ASN1_TIME_to_tm(time, &fields) == 1 ? timegm(&fields) : -1;
}

int64_t validFrom(const X509* certificate) {
    return ASN1_TIME2tm(X509_get0_notBefore(certificate));
}

int64_t validUntil(const X509* certificate) {
    return ASN1_TIME2tm(X509_get0_notAfter(certificate));
}

std::string cmt_asn1_time_to_text(const ASN1_TIME* time) {
    std::tm fields{};
    if (!time || ASN1_TIME_to_tm(time, &fields) != 1)
        return "Bad time value";
    std::array<char, 32> text;
    return {text.data(), std::strftime(text.data(), text.size(), "%b %e %H:%M %Y GMT", &fields)};
}

bool hasKeyUsage(const X509* certificate, KeyUsage usage) {
    const Owned<ASN1_BIT_STRING, ASN1_BIT_STRING_free> bits(
        static_cast<ASN1_BIT_STRING*>(X509_get_ext_d2i(certificate, NID_key_usage, nullptr, nullptr)));
    return bits && ASN1_BIT_STRING_get_bit(bits.get(), static_cast<int>(usage));
}

bool matchesKey(const X509* certificate, const EVP_PKEY* key) {
    const EVP_PKEY* own = X509_get0_pubkey(certificate);
    return own && key && EVP_PKEY_eq(own, key) == 1;
}

int keyBits(const X509* certificate) {
    return EVP_PKEY_get_bits(X509_get0_pubkey(certificate));
}

bool sameCert(const Certificate& one, const Certificate& other) {
    return X509_cmp(one.get(), other.get()) == 0;
}

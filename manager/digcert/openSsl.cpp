#include "manager/digcert/openSsl.h"
#include "core/process/isFipsMode.h"

#include <openssl/provider.h>

namespace {

// Never freed, since keys that were loaded with it still need it.
OSSL_LIB_CTX* legacyContext() {
    static OSSL_LIB_CTX* const context = [] {
        OSSL_LIB_CTX* made = OSSL_LIB_CTX_new();
        OSSL_PROVIDER_load(made, "default");
        OSSL_PROVIDER_load(made, "legacy");
        return made;
    }();
    return context;
}

}  // namespace

Bio readerOf(std::string_view bytes) {
    return Bio(BIO_new_mem_buf(bytes.empty() ? "" : bytes.data(), static_cast<int>(bytes.size())));
}

Bio newWriter() {
    return Bio(BIO_new(BIO_s_mem()));
}

std::string contentOf(const Bio& writer) {
    char* bytes = nullptr;
    const long length = BIO_get_mem_data(writer.get(), &bytes);
    return length > 0 ? std::string(bytes, length) : "";
}

std::string_view bytesOf(const ASN1_STRING* text) {
    if (!text)
        return {};
    return {reinterpret_cast<const char*>(ASN1_STRING_get0_data(text)), static_cast<size_t>(ASN1_STRING_length(text))};
}

Owned<STACK_OF(X509), freeStackOnly> stackOf(const Certificates& certificates) {
    Owned<STACK_OF(X509), freeStackOnly> stack(sk_X509_new_null());
    for (const Certificate& certificate : certificates)
        sk_X509_push(stack.get(), certificate.get());
    return stack;
}

Certificates certificatesOf(const STACK_OF(X509) * stack) {
    Certificates certificates;
    for (int index = 0; index < sk_X509_num(stack); index++)
        certificates.push_back(shared(sk_X509_value(stack, index)));
    return certificates;
}

const EVP_MD* digestForOldServers() {
    return isFipsMode() ? EVP_sha256() : EVP_sha1();
}

LegacyCiphers::LegacyCiphers(InFipsMode inFipsMode)
    : m_previous(OSSL_LIB_CTX_set0_default(isFipsMode() && inFipsMode == InFipsMode::no ? nullptr : legacyContext())) {}

LegacyCiphers::~LegacyCiphers() {
    OSSL_LIB_CTX_set0_default(m_previous);
}

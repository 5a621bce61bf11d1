#include "manager/digcert/chainCheck.h"

#include <algorithm>

#include "manager/digcert/openSsl.h"
#include "platform/board/phoneClock.h"

bool loadCerts2X509Store(X509_STORE* store, const Certificates& trusted) {
    if (IsSystemTimeSet())
        X509_VERIFY_PARAM_set_time(X509_STORE_get0_param(store), phoneTime());
    return std::ranges::all_of(trusted, [=](const Certificate& one) { return X509_STORE_add_cert(store, one.get()); });
}

// It is not enough to ignore date errors afterwards: OpenSSL would stop at a wrong date of the root, and check no
// signature below it.
std::shared_ptr<X509_STORE> storeOf(const Certificates& trusted) {
    const std::shared_ptr<X509_STORE> store(X509_STORE_new(), X509_STORE_free);
    if (!store || !loadCerts2X509Store(store.get(), trusted))
        return nullptr;
    if (!IsSystemTimeSet())
        X509_STORE_set_flags(store.get(), X509_V_FLAG_NO_CHECK_TIME);
    return store;
}

Certificates verifiedChain(const Certificate& certificate, const Certificates& untrusted, const Certificates& trusted) {
    const auto store = storeOf(trusted);
    const auto intermediates = stackOf(untrusted);
    const Owned<X509_STORE_CTX, X509_STORE_CTX_free> check(X509_STORE_CTX_new());
    if (!store || !check ||
        X509_STORE_CTX_init(check.get(), store.get(), certificate.get(), intermediates.get()) != 1 ||
        X509_verify_cert(check.get()) != 1)
        return {};
    return certificatesOf(X509_STORE_CTX_get0_chain(check.get()));
}

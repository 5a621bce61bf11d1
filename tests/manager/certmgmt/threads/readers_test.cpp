#include <openssl/ssl.h>

#include <thread>

#include "manager/certmgmt/tlsTrust.h"
#include "manager/digcert/certificateFacts.h"
#include "tests/manager/certmgmt/emptyStore.h"

namespace {

using CertificateReaders = EmptyStore;

TEST_F(CertificateReaders, AlwaysFindAWholeListAndACertificateWithItsKey) {
    const auto replaceAll = [] {
        const Identity authority = newAuthority(), own = issue({}, &authority);
        store_trustcerts(TrustList::authorities, {authority.certificate, own.certificate}, {"ca.pem"});
        setMyCertInMemory(MyCertEntry{own.key, own.certificate});
    };
    replaceAll();
    std::vector<std::jthread> readers;
    for (int reader = 0; reader < 3; reader++)
        readers.emplace_back([](std::stop_token stop) {
            while (!stop.stop_requested()) {
                EXPECT_EQ(cmt_get_trustcerts_list(TrustList::authorities).size(), 2u);
                const Owned<SSL_CTX, SSL_CTX_free> context(SSL_CTX_new(TLS_client_method()));
                EXPECT_TRUE(cmt_add_trustcerts_to_ctx(context.get()) && addDeviceCertificate(context.get()));
            }
        });
    for (int round = 0; round < 30; round++)
        replaceAll();
}

}  // namespace

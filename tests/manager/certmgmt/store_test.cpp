#include <sys/stat.h>

#include "manager/certmgmt/store/certificateFiles.h"
#include "manager/certmgmt/store/pendingRequests.h"
#include "manager/certmgmt/store/productRoot.h"
#include "manager/digcert/certificateFacts.h"
#include "manager/digcert/encoding.h"
#include "tests/manager/certmgmt/emptyStore.h"
#include "tests/support/ownNamespaces.h"

namespace {

using CertificateStore = EmptyStore;

std::string trustedNames() {
    std::string names;
    for (const Certificate& certificate : cmt_get_trustcerts_list(TrustList::authorities))
        names += isProductRoot(certificate.get()) ? "maker" : subjectName(certificate.get());
    return names;
}

TEST_F(CertificateStore, TrustsTheMakerUntilTheAdministratorNamesUpToSixOthers) {
    EXPECT_EQ(trustedNames(), "maker");
    Certificates certificates;
    for (const char name : std::string("1234567"))
        certificates.insert(certificates.end(), 2, newAuthority({std::string("/CN=") + name}).certificate);
    ASSERT_TRUE(store_trustcerts(TrustList::authorities, certificates, {"a.pem", "b.pem"}));
    restart();
    EXPECT_EQ(trustedNames(), "123456");
    EXPECT_EQ(retrieve_tc_fnames(TrustList::authorities), (FileNames{"a.pem", "b.pem"}));
    removeCertificateFile("tcfname.txt");  // as after a power failure before the file was written
    restart();
    EXPECT_EQ(trustedNames(), "123456");
    cmt_clear_trustcerts(TrustList::authorities);
    EXPECT_EQ(trustedNames(), "maker");
}

TEST_F(CertificateStore, AFullFlashCostsNeitherTheOldCertificateNorItsFile) {
    if (rerunInOwnNamespaces())
        return;
    const Identity authority = newAuthority(), old = issue({}, &authority), other = issue({}, &authority);
    setSetting<eDATA_MYCERTURL>("http://ca/a,b");
    std::filesystem::create_directories(cmt_make_path("").c_str());
    TinyFileSystem flash(cmt_make_path("").c_str());
    ASSERT_TRUE(store_mycerts({old.key, old.certificate, {authority.certificate}, "http://ca/a,b", "id"}));
    flash.fill();
    EXPECT_FALSE(store_mycerts({other.key, other.certificate, {}, "http://other/"}));
    EXPECT_TRUE(sameCert(cmt_get_mycert()->certificate, old.certificate));
    restart();
    const auto own = cmt_get_mycert();
    ASSERT_TRUE(own);
    EXPECT_TRUE(matchesKey(old.get(), own->key.get()));
    EXPECT_EQ(own->url + " " + own->caIdentifier + " " + subjectName(own->chain.at(0).get()),
              "http://ca/a,b id Test CA");
}

TEST_F(CertificateStore, APendingRequestIsKeptWithItsKeyEncryptedAndOlderFilesAreRead) {
    const Identity first = issue({}, nullptr), second = issue({}, nullptr);
    writeCertificateFile("pending.txt", dc_pkey_to_pem(first.key) + "URL = http://old/\r\nSUBJECT=/CN=a\nRENEW=1\n\n");
    ASSERT_TRUE(add_pendreq({second.key, "http://ca/", "proxy:1", "/CN=b", "id", "keyAgreement"}));
    EXPECT_FALSE(add_pendreq({second.key, "http://third/", "", "/CN=c"}));

    const PendingRequests requests = retrieve_pendreqs();
    ASSERT_EQ(requests.size(), 2u);
    EXPECT_TRUE(requests[0].renews && requests[0].url == "http://old/" &&
                matchesKey(first.get(), requests[0].key.get()));
    const auto& [key, url, proxy, subject, identifier, usage, renews] = requests[1];
    EXPECT_EQ(url + proxy + subject + identifier + usage, "http://ca/proxy:1/CN=bidkeyAgreement");
    EXPECT_TRUE(!renews && matchesKey(second.get(), key.get()));
    EXPECT_EQ(readCertificateFile("pending.txt")->find("BEGIN PRIVATE KEY"), std::string::npos);
    struct stat directory {};
    stat(cmt_make_path("").c_str(), &directory);
    EXPECT_EQ(directory.st_mode & 0777, 0700u);
}

}  // namespace

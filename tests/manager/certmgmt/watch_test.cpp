#include "manager/certmgmt/watch/certExpireAlert.h"
#include "manager/certmgmt/watch/certVerify.h"
#include "manager/digcert/certificateFacts.h"
#include "tests/manager/certmgmt/emptyStore.h"

namespace {

using CertificateWatch = EmptyStore;

TEST_F(CertificateWatch, WarnsOnceAWeekFromSixtyDaysBeforeTheEnd) {
    const Identity soon = newAuthority({.subject = "/CN=soon", .untilDay = 62}), late = newAuthority({.untilDay = 200});
    store_trustcerts(TrustList::authorities, {soon.certificate, late.certificate}, {"ca.pem"});
    CertExpireAlert alert;
    alert.watchStore();
    std::string warnings;
    for (int day = 0; day < 20; day++)
        for (const auto& watched : alert.expireAlert(std::time(nullptr) + day * DAY))
            warnings += subjectName(watched.certificate.get()) + std::to_string(day) + " ";
    EXPECT_EQ(warnings, "soon2 soon9 soon16 ");
}

TEST_F(CertificateWatch, AnExpiredServerLosesItsConnectionOnceAndItsSuccessorDoesNot) {
    const Identity authority = newAuthority(), expiring = issue({.untilDay = 5}, &authority),
                   good = issue({}, &authority);
    CertVerify verify;
    std::string ended;
    verify.Register("a", expiring.get(), authority.get(), [&](const X509*) {
        ended += "a";
        verify.Unregister("b");  // before "b" is checked in this round
        verify.Register("b", good.get(), authority.get(), [&](const X509*) { ended += "new b"; });
    });
    verify.Register("b", expiring.get(), authority.get(), [&](const X509*) { ended += "old b"; });
    verify.Verify();
    EXPECT_EQ(ended, "");
    const PhoneClockAt later(6);
    verify.Verify();
    verify.Verify();
    EXPECT_EQ(ended, "a");
    EXPECT_TRUE(verify.Unregister("b"));
}

TEST_F(CertificateWatch, AResponderThatIsAwayEndsNoConnection) {
    setSetting<eDATA_OCSP_ENABLED>(1);
    setSetting<eDATA_OCSP_ACCEPT_UNK>(0);
    setSetting<eDATA_OCSP_URI>("http://127.0.0.1:1/");
    const Identity authority = newAuthority(), good = issue({}, &authority);
    CertVerify verify;
    bool hasEnded = false;
    verify.Register("a", good.get(), authority.get(), [&](const X509*) { hasEnded = true; });
    EXPECT_LE(verify.Verify().remaining(), 1min) << "and it is asked again soon";
    EXPECT_FALSE(hasEnded);
}

}  // namespace

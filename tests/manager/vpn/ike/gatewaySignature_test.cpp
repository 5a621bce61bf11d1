#include "manager/vpn/ike/certificates/gatewaySignature.h"

#include <gtest/gtest.h>

#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/data/setting.h"
#include "manager/vpn/ike/message/notifyType.h"
#include "tests/support/temporaryRoot.h"
#include "tests/support/testAuthority.h"

namespace {

constexpr uint32_t GATEWAY = 0x0A010101;

TEST(GatewayProof, BelievesTheExpectedGatewayAlone) {
    const TemporaryRoot root;
    setPhoneRoot(root.path());
    std::filesystem::create_directories(phonePath("/VelorDir/customerdata/certs"));
    setSetting<eDATA_TLSSRVRVERIFYID>(1);
    const PrivateKey key = generateRSAKey();
    const Identity site = newAuthority({.subject = "/CN=Site", .key = key});
    const Identity stranger = newAuthority({.subject = "/CN=Stranger", .key = key});
    const Identity office = issue({.subject = "/CN=office", .key = key}, &site);  // not a certificate authority
    ASSERT_TRUE(store_trustcerts(TrustList::authorities, {site.certificate}, {"site.pem"}));

    const std::map<int, std::string> itsAddress{{NID_subject_alt_name, "IP:10.1.1.1"}};
    const GatewayCertificateRules strict{.mustNameAddress = true, .mustBeInDate = true, .today = std::time(nullptr)};
    const GatewayCertificateRules byName{
        .names = {"10.9.9.9", "gw.example"}, .mustBeInDate = true, .today = std::time(nullptr)};
    struct Case {
        const char* what;
        CertificateDetails details;
        const Identity* issuer;
        GatewayCertificateRules rules;
        Phase1Result result;
        uint16_t notifyType;
    };
    for (const Case& gateway : {
             Case{"good", {.extensions = itsAddress}, &site, strict, Phase1Result::done, 0},
             Case{"by its name", {.subject = "/CN=gw.example"}, &site, byName, Phase1Result::done, 0},
             Case{"another name",
                  {.extensions = itsAddress},
                  &site,
                  byName,
                  Phase1Result::wrongCertificateName,
                  INVALID_CERTIFICATE},
             Case{"another address",
                  {.subject = "/CN=10.1.1.2"},
                  &site,
                  strict,
                  Phase1Result::wrongCertificateName,
                  INVALID_CERTIFICATE},
             Case{"strange issuer",
                  {.extensions = itsAddress},
                  &stranger,
                  strict,
                  Phase1Result::unknownIssuer,
                  INVALID_CERTIFICATE},
             Case{"issuer without the right",
                  {.extensions = itsAddress},
                  &office,
                  strict,
                  Phase1Result::failed,
                  INVALID_SIGNATURE},
             Case{"expired",
                  {.extensions = itsAddress, .fromDay = -9, .untilDay = -2},
                  &site,
                  strict,
                  Phase1Result::certificateExpired,
                  INVALID_CERTIFICATE},
             Case{"expired, but who cares",
                  {.extensions = itsAddress, .fromDay = -9, .untilDay = -2},
                  &site,
                  {},
                  Phase1Result::done,
                  0},
             Case{"of tomorrow", {.extensions = itsAddress, .fromDay = 1}, &site, strict, Phase1Result::done, 0},
         }) {
        SCOPED_TRACE(gateway.what);
        CertificateDetails details = gateway.details;
        details.key = key;
        const Identity box = issue(details, gateway.issuer);
        const std::string hash(20, 'h'), signature = dc_private_encrypt(key.get(), hash).value();
        const GatewayVerdict verdict = checkGatewaySignature({box.certificate, office.certificate}, octetsOf(signature),
                                                             octetsOf(hash), gateway.rules, GATEWAY);
        EXPECT_EQ(static_cast<int>(verdict.result), static_cast<int>(gateway.result));
        EXPECT_EQ(verdict.notifyType, gateway.notifyType);
        const std::string otherHash(20, 'x');
        EXPECT_EQ(
            checkGatewaySignature({box.certificate}, octetsOf(signature), octetsOf(otherHash), gateway.rules, GATEWAY)
                .notifyType,
            INVALID_SIGNATURE);
    }
    setSetting<eDATA_TLSSRVRVERIFYID>(0);
}

}  // namespace

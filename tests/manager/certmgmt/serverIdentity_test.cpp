#include "manager/certmgmt/serverIdentity.h"

#include "tests/manager/certmgmt/emptyStore.h"

namespace {

using ServerIdentity = EmptyStore;

TEST_F(ServerIdentity, GoesByAlternativeNamesAndCommonNames) {
    const struct {
        std::string subject, alternatives, name;
        bool matches;
    } cases[] = {
        {"/CN=other", "DNS:*.beta.gamma", "alpha.beta.gamma", true},
        {"/CN=other", "DNS:*.gamma", "alpha.beta.gamma", false},
        {"/CN=other", "DNS:w*.gamma", "www.gamma", true},
        {"/CN=other", "DNS:a*", "Ab", false},
        {"/CN=other", "DNS:alpha", "alphabet", false},
        {"/CN=other", "DNS:alpha.beta", "alpha", false},
        {"/CN=other", "IP:10.1.2.3", "10.1.2.3", true},
        {"/CN=other", "IP:10.1.2.3", "10.1.2.4", false},
        {"/CN=other", "IP:::ffff:10.1.2.3", "10.1.2.3", false},
        {"/CN=other", "IP:2001:db8::1", "2001:DB8:0::1", true},
        {"/CN=other", "DER:30:07:82:05:68:6F:73:74:00", "host", false},  // "host" and a null byte
        {"/CN=alpha.beta", "DNS:other", "Alpha.Beta", true},
        {"/CN=one/CN=two", "", "two", true},
        {"/O=x\\/CN=host/CN=other", "", "host", false},
        {"/CN=*", "", "", false},
    };
    for (const auto& [subject, alternatives, name, matches] : cases) {
        CertificateDetails details{subject};
        if (!alternatives.empty())
            details.extensions[NID_subject_alt_name] = alternatives;
        EXPECT_EQ(CheckMatchingCertName(issue(details, nullptr).get(), name), matches)
            << subject << alternatives << name;
    }
}

TEST_F(ServerIdentity, OnlyTheMakersRootAtTheTopSparesTheCheck) {
    const Identity root = newAuthority(), maker = newAuthority({"/O=Velor/CN=Velor Product Root CA"});
    const Identity namesake = newAuthority({"/CN=Velor Product Root CA"}, &root);
    const Identity almost = newAuthority({"/CN=Velor Product Root CA 2"}), server = issue({}, &root);
    const auto isValid = [](std::vector<X509*> chain) { return IsServerValid(chain, "elsewhere"); };
    EXPECT_TRUE(isValid({server.get(), root.get()}));
    setSetting<eDATA_TLSSRVRVERIFYID>(1);
    EXPECT_FALSE(isValid({server.get(), root.get()}));
    EXPECT_TRUE(isValid({server.get(), maker.get()}));
    EXPECT_FALSE(isValid({server.get(), namesake.get(), root.get()}));
    EXPECT_FALSE(isValid({server.get(), almost.get()}));
    EXPECT_FALSE(isValid({}));
}

}  // namespace

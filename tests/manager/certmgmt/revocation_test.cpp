#include "manager/certmgmt/revocation.h"

#include <openssl/ocsp.h>

#include "tests/manager/certmgmt/emptyStore.h"
#include "tests/support/webServer.h"

namespace {

using Revocation = EmptyStore;

std::string answerSignedBy(const Identity& stranger) {
    const Owned<OCSP_BASICRESP, OCSP_BASICRESP_free> basic(OCSP_BASICRESP_new());
    OCSP_basic_sign(basic.get(), stranger.get(), stranger.key.get(), EVP_sha256(), nullptr, 0);
    const Owned<OCSP_RESPONSE, OCSP_RESPONSE_free> response(
        OCSP_response_create(OCSP_RESPONSE_STATUS_SUCCESSFUL, basic.get()));
    return toDer(i2d_OCSP_RESPONSE, response.get());
}

std::string refusal() {
    const Owned<OCSP_RESPONSE, OCSP_RESPONSE_free> response(
        OCSP_response_create(OCSP_RESPONSE_STATUS_UNAUTHORIZED, nullptr));
    return toDer(i2d_OCSP_RESPONSE, response.get());
}

TEST_F(Revocation, AWrongAnswerIsWorthNoMoreThanSilence) {
    const Identity authority = newAuthority(), server = issue({}, &authority), stranger = issue({}, nullptr);
    std::string answer;
    const WebServer responder([&](const WebRequest&) { return answer; });
    setSetting<eDATA_OCSP_ENABLED>(1);
    setSetting<eDATA_OCSP_URI>(responder.url());
    const struct {
        const char* what;
        std::string answer;
        OcspResult ifSilenceIsAccepted;
    } cases[] = {
        {"an error", webAnswer(500), OCSP_ACCEPTED},
        {"a page", webAnswer(200, "<html>Welcome</html>"), OCSP_ACCEPTED},
        {"nothing", webAnswer(200), OCSP_ACCEPTED},
        {"a refusal", webAnswer(200, refusal()), OCSP_ACCEPTED},
        {"another's answer", webAnswer(200, answerSignedBy(stranger)), OCSP_UNKNOWN},
    };
    for (const auto& one : cases) {
        answer = one.answer;
        setSetting<eDATA_OCSP_ACCEPT_UNK>(1);
        EXPECT_EQ(ocsp_verify(server.get(), authority.get()), one.ifSilenceIsAccepted) << one.what;
        setSetting<eDATA_OCSP_ACCEPT_UNK>(0);
        EXPECT_EQ(ocsp_verify(server.get(), authority.get()), OCSP_UNKNOWN) << one.what;
    }
}

}  // namespace

/*
 * Loads lists of trusted authorities from a local web server and compares what the phone trusts
 * afterwards, by joining the subjects into one string. The first test follows a list that arrives
 * completely, through restarts, a damaged store and its removal. The second starts from one good
 * authority and tries lists that must fail as a whole without touching it.
 */
#include "manager/certmgmt/download/trustDownload.h"

#include "manager/certmgmt/store/certificateFiles.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/digcert/certificateFacts.h"
#include "manager/digcert/encoding.h"
#include "tests/manager/certmgmt/emptyStore.h"
#include "tests/support/webServer.h"

namespace {

// The server has an authority for each single-letter name, a text page as "page", a truncated file as "half", and
// nothing else.
class TrustedFiles : public EmptyStore {
protected:
    TrustedFiles() { bootStatusScreenRemoved = true; }

    // Builds the list as the setting would hold it: "a" and "b" become the server's address with
    // "/a", the separator, and the address with "/b".
    bool fetch(std::initializer_list<const char*> names, const char* separator = ",") {
        std::string text;
        for (const char* name : names)
            text += (text.empty() ? "" : separator) + m_server.url("/") + name;
        return cmt_process_tc_fnames(text, TrustList::authorities);
    }

    static std::string trusted() {
        std::string subjects;
        for (const Certificate& certificate : cmt_get_trustcerts_list(TrustList::authorities))
            subjects += subjectName(certificate.get());
        return subjects;
    }

    // An authority is made anew for each request, so fetching a name twice gives two different
    // certificates with the same subject.
    WebServer m_server{[](const WebRequest& request) {
        const std::string name = request.path().substr(1);
        const std::string file = dc_x509_to_pem({newAuthority({.subject = "/CN=" + name}).certificate});
        if (name.size() == 1)
            return webAnswer(200, file);
        // One whole certificate comes before the cut one, so a reader that stops at the first
        // success would wrongly accept this file.
        if (name == "half")
            return webAnswer(200, file + file.substr(0, file.size() / 2));
        return webAnswer(name == "page" ? 200 : 404, "Welcome");
    }};
};

TEST_F(TrustedFiles, AreFetchedOnlyWhenTheNamesChangeAndGivenUpWithoutAny) {
    const std::string builtIn = trusted();
    ASSERT_TRUE(fetch({"a", "b"}));
    EXPECT_EQ(trusted(), "ab");

    // After the restart the same names in another order count as unchanged: the server still has
    // seen just the two requests of the first fetch.
    restart();
    EXPECT_TRUE(fetch({"b", "a"}));
    EXPECT_EQ(m_server.requests().size(), 2u);

    // The names are unchanged here too, but the stored list is unreadable, so "ab" can only come
    // from a new download.
    writeCertificateFile("trustcerts.txt", "damaged");
    restart();
    EXPECT_TRUE(fetch({"a", "b"}));
    EXPECT_EQ(trusted(), "ab");

    const std::string none = setting<eDATA_TRUSTCERTS>().getDisplayText();
    EXPECT_TRUE(cmt_process_tc_fnames(none, TrustList::authorities));
    EXPECT_EQ(trusted(), builtIn);
}

TEST_F(TrustedFiles, CountOnlyIfAllHaveCome) {
    ASSERT_TRUE(fetch({"a"}));
    EXPECT_FALSE(fetch({"b", "missing"}));
    EXPECT_FALSE(fetch({"b", "page", "c"}));
    EXPECT_FALSE(fetch({"b", "half"}));
    // Both names exist on the server. The list fails because of the space after the comma.
    EXPECT_FALSE(fetch({"b", "c"}, ", "));
    // The server has all seven authorities, so it is the list itself that is refused, not a
    // download.
    EXPECT_FALSE(fetch({"b", "c", "d", "e", "f", "g", "h"}));
    // Reading the store again shows that the failed lists left no trace in the files either, not
    // just in memory.
    restart();
    EXPECT_EQ(trusted(), "a");
}

}  // namespace

/*
 * Lets CKestrelUpgrade fetch scripts and files from local servers and checks what reaches the
 * settings, what is reported and how often a server is asked. fetchFrom plays the start of a
 * phone: it names the servers, initialises the adaptor and gets the scripts. http_getFile and
 * fetchLateScripts then build on what that start left behind. Scripts that once arrived are kept,
 * and later answers are compared with them, so several tests change a server's answer between the
 * calls. Servers that appear in one list share a port on different loopback addresses, as there is
 * one port setting for all.
 */
#include "manager/provisioning/download/upgradeAdaptor.h"

#include <map>

#include "core/net/ipMode.h"
#include "core/process/fastMode.h"
#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/provisioning/applyVariable.h"
#include "manager/provisioning/keptSettings.h"
#include "manager/provisioning/script/upgradeStatus.h"
#include "manager/provisioning/upgrade/imageName.h"
#include "platform/console/console.h"
#include "tests/manager/provisioning/freshPhone.h"
#include "tests/support/webServer.h"

namespace {

using Files = std::map<std::string, std::string>;  // complete responses, by path
using Result = CKestrelUpgrade::ScriptResult;

// This is the first script asked for after a reset. Once a script has set SIG to 2, the phone
// turns to /53x1Supgrade.txt, as the case about signalling shows.
const std::string UPGRADE = "/53x1Hupgrade.txt";

std::string whole(const std::string& script) {
    return webAnswer(200, script);
}
// The four bytes cut off are the end of the added remark. All commands of the script do arrive, so
// only the length shows that the answer is incomplete.
std::string brokenOff(const std::string& script) {
    const std::string answer = whole(script + "\n# the rest");
    return answer.substr(0, answer.size() - 4);
}
// The map is copied into the function, so it may be a temporary of the caller. Paths that are not
// in it get a 404.
WebServer::Answer serving(const Files& files) {
    return [files](const WebRequest& seen) {
        return files.contains(seen.path()) ? files.at(seen.path()) : webAnswer(404);
    };
}

class Scripts : public FreshPhone {
protected:
    Scripts() { bootStatusScreenRemoved = true; }  // there is no display

    // Init makes the adaptor forget that it already has its scripts, so a second call is a new
    // start of the same phone. Settings and kept scripts from before are still there.
    Result fetchFrom(const std::string& servers, uint16_t port) {
        IPTapplyVariable("HTTPSRVR", servers, SET_BY_DHCP_OPTION);
        setSetting<eDATA_HTTPPORT>(port);
        m_adaptor.Init();
        return m_adaptor.http_getScript(FileServer::Kind::http);
    }

    std::optional<std::string> fileNamed(const std::string& name) {
        std::optional<std::string> file;
        // The comma stores the content and then returns true to accept it. If nothing usable
        // arrives, the function isn't called and the result stays empty.
        m_adaptor.http_getFile(name, [&](const std::string& content) { return file = content, true; });
        return file;
    }

    CKestrelUpgrade m_adaptor;
};

TEST_F(Scripts, ComeFromTheFirstServerThatDeliversThemWhole) {
    const WebServer cutting(serving({{UPGRADE, brokenOff("SET GROUP 9")}}));
    const WebServer empty(serving({}), {}, "127.0.0.2", cutting.port());
    // The directory that the script sets applies from its next line on: "GET a.txt" already asks
    // for /more/a.txt, and so do later files.
    const WebServer good(serving({{UPGRADE, whole("SET HTTPDIR more\nGET a.txt")},
                                  {"/more/a.txt", whole("SET MSGNUM 55")},
                                  {"/more/file", whole("content")}}),
                         {}, "127.0.0.4", cutting.port());
    // The three addresses stand for a script cut short, a server without scripts and an address
    // where nobody listens. After such a failure there is no server to take other files from
    // either.
    EXPECT_EQ(fetchFrom("127.0.0.1,127.0.0.2,127.0.0.3", cutting.port()), Result::failed);
    EXPECT_EQ(fileNamed("file"), std::nullopt);

    EXPECT_EQ(fetchFrom("127.0.0.1,unknown.example,127.0.0.2,127.0.0.3,127.0.0.4", cutting.port()), Result::done);
    EXPECT_EQ(setting<eDATA_GROUP>(), 0) << "no half script is run";
    EXPECT_EQ(setting<eDATA_MSGNUM>(), "55");
    EXPECT_EQ(settingAsText(eDATA_CURRHTTPSRVR), "127.0.0.4");
    EXPECT_EQ(fileNamed("file"), "content");
    // The kept settings come from both scripts in the order in which they were set. The GROUP of
    // the broken script is not among them.
    EXPECT_EQ(FastMode::savedSettings(), (std::vector<FastMode::SettingLine>{{"HTTPDIR", "more"}, {"MSGNUM", "55"}}));
}

TEST_F(Scripts, ChangeTheNetworkOnlyWhenTheSettingsHaveArrived) {
    const std::string getA = whole("GET a"), ipv6 = "SET IPV6STAT 1\n";
    using enum CKestrelUpgrade::Settings;
    // The phone starts with IPv6 on. A script that arrives and doesn't mention it switches it off,
    // which takes a soft reset, but scripts that are lost or unreadable must leave it alone. If
    // the file exists, a further GET that finds a 404 does no harm, while a 500 makes the settings
    // incomplete. A script that gets itself is stopped after 16 requests, one for the first script
    // and 15 for /a. A change of signalling is followed once, not back again.
    const struct {
        const char* what;
        Files files;
        CKestrelUpgrade::Settings settings;
        Result result;
        size_t requests;
    } cases[] = {
        {"as before", {{UPGRADE, getA}, {"/a", whole(ipv6)}}, arrived, Result::done, 2},
        {"without IPv6", {{UPGRADE, getA}, {"/a", whole("# nothing")}}, arrived, Result::softReset, 2},
        {"other DHCP", {{UPGRADE, whole("SET DHCPSTAT 3")}}, arrived, Result::restart, 1},
        {"missing", {{UPGRADE, getA}}, none, Result::done, 2},
        {"broken off", {{UPGRADE, getA}, {"/a", brokenOff(ipv6)}}, incomplete, Result::done, 2},
        {"a page in its place", {{UPGRADE, getA}, {"/a", whole("\n<html>")}}, incomplete, Result::done, 2},
        {"in UTF-16", {{UPGRADE, getA}, {"/a", whole("\xFF\xFE#")}}, incomplete, Result::done, 2},
        {"none for this phone", {{UPGRADE, getA}, {"/a", whole(ipv6 + "GET b")}}, arrived, Result::done, 3},
        {"second one lost",
         {{UPGRADE, getA}, {"/a", whole("GET b")}, {"/b", webAnswer(500)}},
         incomplete,
         Result::done,
         3},
        {"gets itself", {{UPGRADE, getA}, {"/a", whole(ipv6 + "GET a")}}, arrived, Result::done, 16},
        {"signalling to and fro",
         {{UPGRADE, whole("SET SIG 2")}, {"/53x1Supgrade.txt", whole(ipv6 + "SET SIG 1")}},
         arrived,
         Result::done,
         2},
    };
    for (const auto& one : cases) {
        CDataMgr::getInstance()->reset(CDataMgr::RESET_EVERYTHING);
        // Scripts kept from the case before would otherwise be compared with those of this one.
        deleteKeptScripts();
        setSetting<eDATA_NVIPV6STAT>(1);
        const WebServer server(serving(one.files));
        EXPECT_EQ(fetchFrom("127.0.0.1", server.port()), one.result) << one.what;
        EXPECT_EQ(m_adaptor.settings(), one.settings) << one.what;
        // The setting is still 1 exactly where the result is done. In the other two cases the
        // script said nothing about IPv6, and it has become 0.
        EXPECT_EQ(setting<eDATA_NVIPV6STAT>(), one.result == Result::done) << one.what;
        EXPECT_EQ(server.requests().size(), one.requests) << one.what;
    }
}

TEST_F(Scripts, AreKnownAgainByAPhoneThatHadToStartWithoutThem) {
    const WebServer server(serving({{UPGRADE, whole("SET HTTPDIR more\nGET a.txt")},
                                    {"/more/a.txt", whole("SET MSGNUM 55")},
                                    {"/more/file", whole("content")}}));
    ASSERT_EQ(fetchFrom("127.0.0.1", server.port()), Result::done);
    // Emptying the directory and calling Init imitate a start at which no server answered. The
    // kept scripts remain, so the late ones are recognised as the same, and the directory they
    // name is in force again.
    setSetting<eDATA_HTTPDIR>("");
    m_adaptor.Init();
    EXPECT_EQ(m_adaptor.fetchLateScripts(), CKestrelUpgrade::LateScripts::unchanged);
    EXPECT_EQ(fileNamed("file"), "content") << "which lies where the scripts say";
}

// A server with a temporary fault may send each of these wrong responses for half a minute.
TEST_F(Scripts, TakeNothingBackByAWrongAnswer) {
    using enum CKestrelUpgrade::LateScripts;
    using enum CKestrelUpgrade::Settings;
    const std::string good = whole("SET MSGNUM 77\nSET PHNEMERGNUM 112");
    std::string answer = good;
    // The server refers to the variable, so each assignment to answer changes what it sends next.
    const WebServer server([&](const WebRequest&) { return answer; });
    fetchFrom("127.0.0.1", server.port());
    // The last of these is a complete answer and a valid script, but it lacks a setting that the
    // kept scripts have. It is therefore doubted like the error pages, and its 7 must not be set.
    const std::pair<const char*, std::string> wrongAnswers[] = {
        {"no disk", webAnswer(404)},
        {"ill", webAnswer(500)},
        {"empty", whole("")},
        {"a page", whole("<html>\n#main { }")},
        {"a line", whole("Service temporarily unavailable\n")},
        {"JSON", whole("{\"error\": \"upstream\"}")},
        {"half", whole("SET MSGNUM 7")},
    };
    for (const auto& [what, wrong] : wrongAnswers) {
        // The number is emptied so that any value written by the wrong answer would show.
        setSetting<eDATA_MSGNUM>("");
        answer = wrong;
        fetchFrom("127.0.0.1", server.port());
        EXPECT_EQ(m_adaptor.settings(), incomplete) << what;
        EXPECT_EQ(setting<eDATA_MSGNUM>(), "") << what;
        EXPECT_EQ(m_adaptor.fetchLateScripts(), nothingNew) << what;
        answer = good;
        // The right answer is the same as the kept one. It counts as unchanged and ends the
        // incomplete state, so every round begins with good scripts again.
        EXPECT_EQ(m_adaptor.fetchLateScripts(), unchanged) << what;
        EXPECT_EQ(m_adaptor.settings(), arrived) << what;
        EXPECT_EQ(setting<eDATA_UPGRADESTAT>(), UPGRADE_DONE) << what;
    }
}

TEST_F(Scripts, TakeSettingsBackOnceTheyHaveSaidSoForAWhile) {
    using enum CKestrelUpgrade::LateScripts;
    std::string script = "SET MSGNUM 77\nSET PHNEMERGNUM 112";
    const WebServer server([&](const WebRequest&) { return whole(script); });
    fetchFrom("127.0.0.1", server.port());
    script = "# nothing";
    fetchFrom("127.0.0.1", server.port());
    // The shorter script is doubted at the start and at the next two looks, and believed at the
    // third. A single short answer in between can't take settings away.
    EXPECT_EQ(m_adaptor.fetchLateScripts(), nothingNew);
    EXPECT_EQ(m_adaptor.fetchLateScripts(), nothingNew);
    EXPECT_EQ(m_adaptor.fetchLateScripts(), changed);
    // Once believed, the shorter script is accepted at the next start without delay.
    fetchFrom("127.0.0.1", server.port());
    EXPECT_EQ(m_adaptor.settings(), CKestrelUpgrade::Settings::arrived);
}

TEST_F(Scripts, TellALateServersNews) {
    using enum CKestrelUpgrade::LateScripts;
    std::string script = "SET MSGNUM 9";
    const WebServer server([&](const WebRequest&) { return whole(script); });
    fetchFrom("127.0.0.1", server.port());
    // Without Init the phone would have its scripts, and a late look would bring nothing.
    m_adaptor.Init();
    // A new image name alone is no change of the settings. It is taken over at once, and the
    // result is still unchanged.
    script += "\nSET APPNAME FW_H_53x2_K6_9999_01.bin";
    EXPECT_EQ(m_adaptor.fetchLateScripts(), unchanged);
    EXPECT_EQ(setting<eDATA_APPNAME>(), "FW_H_53x2_K6_9999_01.bin") << "which is installed like other files";
    script = "SET MSGNUM 8";
    EXPECT_EQ(m_adaptor.fetchLateScripts(), nothingNew) << "a phone that has its scripts takes no others";
    m_adaptor.Init();
    EXPECT_EQ(m_adaptor.fetchLateScripts(), changed);
    EXPECT_EQ(setting<eDATA_MSGNUM>(), "9") << "they are for the next start";
}

TEST_F(Scripts, OfTheFirstServerCountOnceItIsThere) {
    using enum CKestrelUpgrade::LateScripts;
    using enum CKestrelUpgrade::Settings;
    std::string first = webAnswer(500);
    const WebServer one([&](const WebRequest&) { return first; });
    // The second server delivers, so its settings are used, but they count as provisional: files
    // are reported missing until the first server of the list has answered. Its script then
    // differs from the other's, 77 against 66, which is a change, and the next start takes the 77.
    const WebServer other(serving({{UPGRADE, whole("SET MSGNUM 66")}}), {}, "127.0.0.2", one.port());
    fetchFrom("127.0.0.1,127.0.0.2", one.port());
    EXPECT_EQ(setting<eDATA_MSGNUM>(), "66");
    EXPECT_EQ(m_adaptor.settings(), filesMissing);
    EXPECT_EQ(m_adaptor.fetchLateScripts(), nothingNew);
    EXPECT_EQ(m_adaptor.settings(), filesMissing);
    first = whole("SET MSGNUM 77");
    EXPECT_EQ(m_adaptor.fetchLateScripts(), changed);
    EXPECT_EQ(m_adaptor.settings(), arrived);

    fetchFrom("127.0.0.1,127.0.0.2", one.port());
    EXPECT_EQ(setting<eDATA_MSGNUM>(), "77");
    EXPECT_EQ(m_adaptor.settings(), arrived);
}

TEST_F(Scripts, ThatAnybodyMayHaveSentRuleNoPhoneThatKnowsItsServerByTls) {
    const WebServer server(serving({{UPGRADE, whole("SET MSGNUM 66")}}));
    const auto forge = [&] {
        IPTapplyVariable("TLSSRVRVERIFYID", "1", SET_BY_DHCP_OPTION);
        IPTapplyVariable("NVBRURISET", "http://10.0.0.66/", SET_BY_DHCP_OPTION);
        fetchFrom("127.0.0.1", server.port());
        m_adaptor.fetchLateScripts();
        // The three values are joined into one text. A plain 0 means that neither the DHCP options
        // nor the script had any effect, while 1, the URL and 66 in a row mean that all of them
        // did.
        return settingAsText(eDATA_TLSSRVRVERIFYID) + setting<eDATA_NVBRURISET>() + setting<eDATA_MSGNUM>();
    };
    store_trustcerts(TrustList::authorities, {}, {"site.pem"});
    recordCaDownload(true);
    EXPECT_EQ(forge(), "0");
    // The script isn't fetched and thrown away: the server is not even asked.
    EXPECT_TRUE(server.requests().empty());
    cmt_clear_trustcerts(TrustList::authorities);  // as a script does that was loaded by TLS and names no authorities
    EXPECT_EQ(forge(), "1http://10.0.0.66/66");
}

TEST_F(Scripts, AreJoinedByFilesThatCanBeRead) {
    using enum CKestrelUpgrade::Settings;
    std::string file;
    const WebServer server([&](const WebRequest& seen) { return seen.path() == UPGRADE ? whole("# nothing") : file; });
    fetchFrom("127.0.0.1", server.port());
    int readings = 0;
    // The function counts its calls and accepts one text only, like a reader that can't make sense
    // of the others.
    const auto read = [&](const std::string& content) { return ++readings, content == "Hebrew"; };
    // The errors, the empty file and the page are sorted out before the reader is called. The
    // first "Greek" is read and refused, and the second is known to be the same, which makes one
    // reading in all.
    for (const std::string& wrong :
         {webAnswer(500), webAnswer(404), whole(""), whole("<HTML>"), whole("Greek"), whole("Greek")}) {
        file = wrong;
        EXPECT_FALSE(m_adaptor.http_getFile("hebrew.txt", read));
        EXPECT_EQ(m_adaptor.settings(), filesMissing);
    }
    EXPECT_EQ(readings, 1) << "no page is read, and the same text is no news";
    file = whole("Hebrew");
    EXPECT_TRUE(m_adaptor.http_getFile("hebrew.txt", read));
    // A file that can be read ends the state in which files are missing, without a new fetch of
    // the scripts.
    EXPECT_EQ(m_adaptor.settings(), arrived);
}

TEST_F(Scripts, AreAskedForAgainWhenABusyServerSaysSo) {
    std::optional<Deadline> busy;
    const WebServer server([&](const WebRequest&) {
        // The two seconds begin with the first request, not with the test, so a slow start can't
        // use them up.
        if (!busy)
            busy = 2s;
        return busy->passed() ? whole("SET GROUP 9") : webAnswer(503, "", "Retry-After: 2");
    });
    EXPECT_EQ(fetchFrom("127.0.0.1", server.port()), Result::done);
    // A phone that came back too early would get another 503 and need a third request, so two show
    // that it waited as long as it was told.
    EXPECT_EQ(server.requests().size(), 2u);
}

TEST_F(Scripts, ThatNobodyDeliversAreInTheLogOnce) {
    const WebServer server([&](const WebRequest&) { return webAnswer(500); });
    testing::internal::CaptureStdout();
    fetchFrom("127.0.0.1", server.port());
    for (int look = 0; look < 3; look++)
        m_adaptor.fetchLateScripts();
    // Text still on its way to the console must be written before the capture ends, or the search
    // would miss it.
    flushConsole();
    const std::string log = testing::internal::GetCapturedStdout();
    EXPECT_NE(log.find("Download failed"), log.npos);
    // The first and the last place found are the same only if the message occurs once. The check
    // before it rules out that both are npos.
    EXPECT_EQ(log.find("Download failed"), log.rfind("Download failed"));
}

TEST_F(Scripts, LieWhereTheSettingsSay) {
    const auto urlOf = [](const std::string& server) {
        CServerList& list = setting<eDATA_TLSSRVR>();
        list.clear();
        list.setFromString("0.0.0.0");
        server.starts_with("files") ? list.addServer(0x0a000001, server) : list.setFromString(server);
        return FileServer::SetServer(FileServer::Kind::https).value().http_composeUri("a.txt");
    };
    setSetting<eDATA_DOMAIN>("office.example");
    // A name without a dot is completed with the domain. The next one has a dot and stays as it
    // is.
    EXPECT_EQ(urlOf("files"), "https://files.office.example:443/a.txt");
    // The stack's mode is global and must allow IPv6 for the last address. It is put back at the
    // end, because later tests share it.
    stackConfiguredTo = IP_MODE_DUAL;
    setSetting<eDATA_TLSDIR>("phones");
    EXPECT_EQ(urlOf("files.example"), "https://files.example:443/phones/a.txt");
    EXPECT_EQ(urlOf("10.0.0.1"), "https://10.0.0.1:443/phones/a.txt");
    // The brackets keep the colons of the address apart from the one before the port.
    EXPECT_EQ(urlOf("2001:db8::1"), "https://[2001:db8::1]:443/phones/a.txt");
    stackConfiguredTo = IP_MODE_IPV4;
}

TEST(ImageName, TellsTheVersion) {
    // The version is what stands between the K and the ending .bin.
    EXPECT_EQ(versionFromImageName("FW_H_53x2_K6_7105_01.bin"), "6_7105_01");
    // Each name departs from the pattern in one respect. The last is as long as a good name and
    // ends like one, but its slashes would lead to another folder.
    for (const char* name : {"FW", "FW_X_53x2_K6_7105_01.bin", "FW_H_53x1_K6_7105_01.bin", "FW_H_53x2_K6_7105.bin",
                             "FW_H_53x2_K6_7105_01.tar", "FW_H/../2_K6_7105_01.bin"})
        EXPECT_EQ(versionFromImageName(name), std::nullopt) << name;
}

}  // namespace

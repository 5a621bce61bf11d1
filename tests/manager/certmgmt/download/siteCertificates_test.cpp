/*
 * Installs two site certificates from a local web server again and again while the answer for the
 * first one changes, and reads both stored files after each round. The second address answers with
 * a good file throughout, so each expectation also shows that trouble with one file does not hold
 * up the other.
 */
#include "manager/certmgmt/download/siteCertificates.h"

#include <filesystem>
#include <fstream>

#include "manager/certmgmt/store/certificateFiles.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/provisioning/applyVariable.h"
#include "tests/manager/certmgmt/emptyStore.h"
#include "tests/support/webServer.h"

namespace {

using SiteCertificates = EmptyStore;

TEST_F(SiteCertificates, ServeUntilOthersHaveComeInTheirPlaces) {
    bootStatusScreenRemoved = true;
    // The script holds no commands, so running it succeeds without effect. It needs owner_all
    // because a file written by ofstream is not executable.
    const std::filesystem::path installer = phonePath("/usr/bin/ZELTSiteCertManage").c_str();
    std::filesystem::create_directories(installer.parent_path());
    std::ofstream(installer) << "#!/bin/sh\n";
    std::filesystem::permissions(installer, std::filesystem::perms::owner_all);
    std::string answer;
    const WebServer server(
        [&](const WebRequest& request) { return request.path() == "/good" ? webAnswer(200, "good") : answer; });
    // The position in the list decides the file: the first address ends up in ZELTcert1 and the
    // second in ZELTcert2. "none" stands for a file that does not exist.
    const auto install = [&](const std::string& name) {
        IPTapplyVariable("ZELT_SITE_CERTS", server.url(name) + "," + server.url("/good"), SET_BY_SETTINGS_FILE);
        installSiteCertificates();
        return readCertificateFile("ZELTcert1").value_or("none") + " " +
               readCertificateFile("ZELTcert2").value_or("none");
    };
    IPTapplyVariable("ZELT_SITE_AUTH_FACTOR", "0123456789", SET_BY_SETTINGS_FILE);
    answer = webAnswer(404);
    EXPECT_EQ(install("/old"), "none good");
    answer = webAnswer(200, "old");
    EXPECT_EQ(install("/old"), "old good");
    // The second answer has status 200, so the status alone does not decide: the page must not
    // replace "old" either, although the name asked for is already another.
    for (const std::string& wrong : {webAnswer(404), webAnswer(200, "<html>Sorry</html>")}) {
        answer = wrong;
        EXPECT_EQ(install("/new"), "old good");
    }
    answer = webAnswer(200, "new");
    EXPECT_EQ(install("/new"), "new good");
}

}  // namespace

/*
 * Checks the script language first by itself, then on a phone, then with fuzzed input. The table
 * tests give interpretScript callbacks that merely record what it asks for, so they need no
 * fixture. The Script test runs a whole script and reads the global settings and the list of bad
 * ones afterwards. The Fuzz test takes the scripts of the first table as seeds.
 */
#include <gmock/gmock.h>

#include "manager/data/dialPlan.h"
#include "manager/provisioning/script/runScript.h"
#include "manager/provisioning/script/scriptLanguage.h"
#include "manager/provisioning/specialVariables.h"
#include "tests/manager/provisioning/freshPhone.h"
#include "tests/support/fuzz.h"

namespace {

// Returns the commands that a script executes, as one text. SIG is 2, and "there" is the only script that GET can
// fetch.
std::string deedsOf(std::string_view script) {
    std::string deeds;
    // The callbacks append to one text, so the order of the commands is checked as well: a SET
    // becomes A=1; and a GET becomes <there>. A condition holds only if name and value join to
    // SIG2.
    interpretScript(script, {.set = [&](const auto& name, const auto& value) { deeds += name + "=" + value + ";"; },
                             .equals = [](const auto& name, const auto& value) { return name + value == "SIG2"; },
                             .get =
                                 [&](const auto& name) {
                                     deeds += "<" + name + ">";
                                     // True ends the script, so a SET after "GET there" leaves no
                                     // trace. After false the next line is executed.
                                     return name == "there";
                                 }});
    return deeds;
}

// A jump to L skips the first SET and leaves B=2; alone. A condition that fails or can't be
// understood runs through both and gives A=1;B=2;.
const std::string BRANCHES = "SET A 1\n# L\nSET B 2";
const std::pair<std::string, std::string> CASES[] = {
    {"set httpSrvr Files,10.0.0.1", "HTTPSRVR=Files,10.0.0.1;"},
    {"\n\r\n \tSET\tA  1 and more\r\nSE\rT B 2", "A=1;B=2;"},
    {"SET A \"x \ty\"z\" \"\nSET B \"\"\nSET C \"open end", "A=x  yz ;B=;C=open end;"},
    {"\xEF\xBB\xBFSET A 1\nSET B 2", "A=1;B=2;"},
    {"SET A\nSET \"\" 1\nSET\n## SET A 1\nSETTLE A 1\n# SET A 1", ""},
    {"SET " + std::string(40, 'n') + " " + std::string(300, 'v'),
     std::string(31, 'N') + "=" + std::string(255, 'v') + ";"},
    {"SET A " + std::string(250, 'a') + ",10.0.0.100", "A=" + std::string(250, 'a') + ";"},
    {std::string(343, ' ') + "SET A 12345\nSET B 2", "A=12;B=2;"},
    {std::string("SET A 1\0002\nSET B 2", 17), "A=1;B=2;"},
    {"goto l\nSET A 1\n#L\n## L\n# LL\nSET B 2\n  #\tl comment\nSET C 3", "C=3;"},
    {"# L\nSET A 1\nGOTO L\nSET B 2", "A=1;"},
    {"GOTO\nSET A 1", "A=1;"},
    {"if $sig seq 2 goto l\n" + BRANCHES, "B=2;"},
    {"IF $SIG SEQ 1 GOTO L\n" + BRANCHES, "A=1;B=2;"},
    {"IF SIG SEQ 2 GOTO L\n" + BRANCHES, "A=1;B=2;"},
    {"IF $SIG EQ 2 GOTO L\n" + BRANCHES, "A=1;B=2;"},
    {"IF $SIG SEQ 2 THEN L\n" + BRANCHES, "A=1;B=2;"},
    {"GET Missing\nSET A 1\nGET there\nSET B 2", "<Missing>A=1;<there>"},
    {"GET there,too\nGET\nSET A 1", "A=1;"},
};

TEST(ScriptLanguage, DoesWhatItsLinesSay) {
    for (const auto& [script, deeds] : CASES)
        EXPECT_EQ(deedsOf(script), deeds) << script;
}

TEST(ScriptLanguage, NamesTheLinesWithASlip) {
    // The second text is what warn receives, with several slips joined without a separator. It
    // holds the name but not the value, so a password as in PROCPSWD=4711 is not repeated. The 256
    // letters are one more than a value may have. A remark after a value is no slip, but a second
    // address after a blank is.
    const std::pair<std::string, const char*> cases[] = {
        {"SET MCIPADD 10.5.0.1, 10.5.0.2", "SET MCIPADD"},
        {"SET MCIPADD " + std::string(256, 'a'), "SET MCIPADD"},
        {"SET MSGNUM 77 # of the office\nSET A \"1 2\"", ""},
        {"SET PROCPSWD=4711", "SET PROCPSWD"},
        {"SET MSGNUM", "SET MSGNUM"},
        {"GOTO ALL\n#ALL\nSET A 1", "GOTO ALL"},
        {"GOTO ALL\n# ALL\nSET A 1", ""},
        {"IF $SIG SEQ 2 GOTO ALL", "GOTO ALL"},
        {"IF $SIG SEQ 1 GOTO ALL", ""},
        {"IF SIG SEQ 2 GOTO ALL\n# ALL", "IF SIG"},
        {"IF $SIG EQ 2 GOTO ALL\n# ALL", "IF SIG"},
        {"MSGNUM=secret", "MSGNUM"},
        {"SETT MSGNUM 79", "SETT"},
        {"\n##MSGNUM\n// a remark", ""},
    };
    for (const auto& [script, named] : cases) {
        std::string lines;
        interpretScript(script, {.set = [](const auto&, const auto&) {},
                                 .equals = [](const auto& name, const auto& value) { return name + value == "SIG2"; },
                                 .get = [](const auto&) { return false; },
                                 .warn = [&](const std::string& line, const char*) { lines += line; }});
        EXPECT_EQ(lines, named) << script;
    }
}

using Script = FreshPhone;

TEST_F(Script, SetsWhatItMayAndNotesTheRest) {
    std::string address = setting<eDATA_MACADDR>();
    // The script writes the phone's own address with hyphens. The condition must fail and be
    // noted, as its jump to END would skip all the rest.
    std::ranges::replace(address, ':', '-');
    // A refused value leaves the earlier one in place: PHNCC stays 49 after 1234, and MCIPADD
    // keeps its first list after the URL. The condition on PROCPSWD is noted and not followed,
    // otherwise the script would end there. SIG 2 jumps over the duration of 4, and the GET ends
    // the script before the 3, so the 12 read from "12h" remains.
    IPTrunScript("IF $MACADDR SEQ " + address + R"( GOTO END
                    SET MCIPADD 10.0.0.1,calls.example
                    SET MCIPADD http://10.0.0.2/
                    SET VUMCIPADD 10.0.0.2:1719
                    SET APPNAME phone.bin
                    SET PHNCC 49
                    SET PHNCC 1234
                    SET PHNLDLENGTH 11
                    SET GUESTDURATION 12h
                    SET GUESTWARNING 16
                    SET HEADSYS 2
                    SET VPNTTS 1
                    SET NVPHONEPSWD 1234
                    SET PROCPSWD 123
                    IF $PROCPSWD SEQ 123 GOTO END
                    SET NONSENSE 1
                    SET SIG 2
                    IF $SIG SEQ 2 GOTO SIP
                    SET GUESTDURATION 4
                    # SIP
                    GET settings.txt
                    SET GUESTDURATION 3
                    # END)");
    EXPECT_EQ(setting<eDATA_MCIPADD>().getDisplayText(), "10.0.0.1,calls.example");
    EXPECT_EQ(dialPlanRecord().countryCode, "49");
    EXPECT_EQ(dialPlanRecord().nationalLength, 11);
    EXPECT_EQ(setting<eDATA_GUESTDURATION>(), 12) << "without a way to fetch, a GET ends the script";
    EXPECT_TRUE(headsysIsScripted && vpnTts);
    for (const char* name : {"PHNCC", "GUESTWARNING", "NVPHONEPSWD", "PROCPSWD", "NONSENSE", "IF PROCPSWD", "MCIPADD",
                             "VUMCIPADD", "APPNAME", "IF MACADDR"})
        EXPECT_THAT(CDataMgr::getInstance()->badSettings(),
                    testing::Contains(BadSetting{name, BadSetting::SETTINGS_FILE}));
}

using Fuzz = FreshPhone;

TEST_F(Fuzz, Scripts) {
    std::vector<std::string> seeds{"SET MCIPADD 10.0.0.1,::1,a.b\nSET IDLEFEATURES 1,2\nSET PHNOL 9\nSET L2QVLAN 7\n",
                                   "SET BRURI http://u:p@h/\nSET HTTPPORT 8080\nIF $GROUP SEQ 0 GOTO L\n"};
    for (const auto& one : CASES)
        seeds.push_back(one.first);
    fuzz(seeds, 2000, [](std::string_view script) {
        // Each input gets a new context, so linesSet holds the lines of this input alone. The
        // callback fetches nothing.
        ScriptContext context{[](const std::string&) { return false; }};
        readScript(script, context);
        // Applying the lines puts the odd values through the code behind the settings too, which
        // interpreting alone would not reach. The check that follows holds the limits of the
        // table, 31 and 255.
        applyLines(context.linesSet);
        for (const auto& [name, value] : context.linesSet)
            ASSERT_TRUE(name.size() <= 31 && value.size() <= 255 && (name + value).find('\n') == std::string::npos);
    });
}

}  // namespace

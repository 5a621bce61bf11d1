/*
 * Checks the way of a push from the POST of a push server to the content that the phone downloads.
 * parsePost collects the request, websPushFormHandler judges the form against the list of servers
 * and the answer of the UI manager, responseText writes the reply, and readPushContent reads the
 * downloaded document. The list of servers is shared by the whole process, so tests that set it
 * empty it again.
 */
#include <gtest/gtest.h>

#include "application/53xx/push/pushContent.h"
#include "application/53xx/push/pushForm.h"
#include "application/53xx/push/trustedServers.h"
#include "application/browser/pageUrl.h"
#include "platform/network/datagram.h"
#include "tests/application/53xx/push/trustServers.h"
#include "tests/support/fuzz.h"

namespace {

const char* const PUSH =
    R"(<Push alert="2" type="audio" mode="barge"><go href="http://10.1.1.1/a" method="get"/></Push>)";

// Puts the document between two other fields, one of them without a value, and writes the length
// header in small letters, so that the parser has to cope with both.
std::string posted(const std::string& document, const std::string& headers = "") {
    const std::string form = "a=b&XMLData=" + url_escape(document) + "&c";
    return "POST /forms/push?x HTTP/1.1\r\n" + headers + "content-length: " + std::to_string(form.size()) + "\r\n\r\n" +
           form;
}

TEST(PushPost, IsTakenOnceItIsWhole) {
    const std::string octets = posted(PUSH, "Accept: text/vnd.wap.wml\r\n");
    // Each shorter piece must give neither a post nor an error, since the rest may still arrive
    // from the network.
    for (size_t count = 0; count < octets.size(); ++count) {
        const PostParseResult reading = parsePost(std::string_view(octets).substr(0, count));
        ASSERT_FALSE(reading.post || reading.error) << count;
    }
    const PostParseResult reading = parsePost(octets);
    ASSERT_TRUE(reading.post);
    EXPECT_TRUE(reading.acceptsWml);
    // The query after the question mark is not part of the path.
    EXPECT_EQ(reading.post->path, "/forms/push");
    EXPECT_EQ(formField(reading.post->form, "XMLData"), PUSH);
    // A plus is a space and %2b a plus, while a percent sign without two hexadecimal digits stays
    // as it is.
    EXPECT_EQ(formField("XMLData=100%+%2b+%zz", "XMLData"), "100% + %zz");
}

TEST(PushPost, IsRefusedAsSoonAsItCanBe) {
    // The sender learns of the excess from the push status; the HTTP status is still ok.
    const PushResponse tooLarge{PushHttpStatus::ok, PUSH_TOO_LARGE};
    // The method decides as soon as the first line is there, and the length as soon as the headers
    // are, before any of the form has come. A request that reaches MAX_POST_LENGTH without
    // complete headers is refused too. The form may have 5024 octets; 5025 are too many.
    const std::pair<std::string, PushResponse> cases[] = {
        {"GET /forms/push HTTP/1.1\r\n", {PushHttpStatus::forbidden}},
        {"HEAD / HTTP/1.1\r\n", {PushHttpStatus::forbidden}},
        {"PUT /forms/push HTTP/1.1\r\n", {PushHttpStatus::badRequest}},
        {std::string(MAX_POST_LENGTH, 'x'), {PushHttpStatus::badRequest}},
        {"POST /\n" + std::string(MAX_POST_LENGTH, 'x'), {PushHttpStatus::badRequest}},
        {"POST /forms/push HTTP/1.1\nTransfer-Encoding: chunked\n\n", {PushHttpStatus::lengthRequired}},
        {"POST /forms/push HTTP/1.1\nContent-Length: 5025\n\n", tooLarge},
        {"POST /forms/push HTTP/1.1\nContent-Length: 1073741824\n\n", tooLarge},
    };
    for (const auto& [octets, refusal] : cases)
        EXPECT_EQ(parsePost(octets).error, refusal) << octets.substr(0, 60);
    // The longest permitted form is merely incomplete here, so there is no error yet.
    EXPECT_FALSE(parsePost("POST /forms/push HTTP/1.1\nContent-Length: 5024\n\n").error);
}

class PushForm : public testing::Test {
protected:
    PushForm() { trustServers("10.1.1.1"); }
    ~PushForm() override { trustServers(""); }

    // The slash at the end of the path is accepted like the path without it.
    static PushDecision post(const std::string& document, const PushConditions& now) {
        return websPushFormHandler({"/forms/push/", "XMLData=" + url_escape(document)}, now);
    }
    // Answers for the UI manager with the same admission whatever the type. The lambda holds a
    // copy, as it outlives this call.
    static PushConditions when(std::optional<PushAdmission> admission) {
        return {.admission = [=](PushType, bool) { return admission; }};
    }
};

TEST_F(PushForm, TellsTheSenderOfEveryFault) {
    const auto multicast = [](const std::string& settings) {
        return R"(<Push type="multicast">)" + settings + R"(<go href="http://10.1.1.1/"/></Push>)";
    };
    // An address that is accepted, so that the cases with it depend on their port.
    const std::string group = R"(<set name="multicastip" value="239.1.1.1"/>)";
    // Status 301 is for unknown types, modes and methods, 302 for XML that is malformed or has a
    // DOCTYPE, and 306 for a post without fields. For multicast, 310 means no usable port, 311 no
    // address, 312 a port that is too low and 313 one that is too high; the number of twenty
    // digits must not wrap round into the valid range. 402 answers a URL that is relative or of a
    // server not on the list, and also a foreign root element.
    const std::pair<std::string, int> cases[] = {
        {PUSH, 200},
        {"no document", 301},
        {R"(<Push type="video"><go href="http://10.1.1.1/"/></Push>)", 301},
        {R"(<Push mode="loud"><go href="http://10.1.1.1/"/></Push>)", 301},
        {R"(<Push><go href="http://10.1.1.1/" method="put"/></Push>)", 301},
        {"<Push><go></Push></go>", 302},
        {"<!DOCTYPE Push [<!ENTITY a 'b'>]><Push/>", 302},
        {" ", 303},
        {R"(<Push><go href="http://10.1.1.1/" method="post"/></Push>)", 306},
        {R"(<Push><postfield name="a" value="b"/><go href="http://10.1.1.1/" method="post"/></Push>)", 200},
        {multicast(group), 310},
        {multicast(group + R"(<set name="rtpLPort" value="many"/>)"), 310},
        {multicast(R"(<set name="rtpLPort" value="20480"/>)"), 311},
        {multicast(group + R"(<set name="rtpLPort" value="10000"/>)"), 312},
        {multicast(group + R"(<set name="rtpLPort" value="65536"/>)"), 313},
        {multicast(group + R"(<set name="rtpLPort" value="99999999999999999999"/>)"), 313},
        {multicast(R"(<set name="multicastip" value="224.0.0.1"/><set name="rtpLPort" value="20480"/>)"), 314},
        {R"(<Push><go href="http://10.1.1.2/"/></Push>)", 402},
        {R"(<Push><go href="../a"/></Push>)", 402},
        {"<Pull/>", 402},
    };
    // The admission is granted throughout, so a refusal comes from the document.
    for (const auto& [document, status] : cases)
        EXPECT_EQ(post(document, when(PushAdmission::granted)).response.push, status) << document;
}

TEST_F(PushForm, FollowsTheUiManager) {
    // A display push can be deferred: it gets 204 and is followed later. For the top line a
    // deferral counts as a rejection, 205. A transmit push has its own status for a rejection,
    // 208. A subscription is accepted even if the UI manager rejects it.
    const struct {
        const char* type;
        std::optional<PushAdmission> admission;
        int status;
        bool isFollowed;
    } cases[] = {
        {"display", PushAdmission::granted, 200, true},
        {"display", PushAdmission::deferred, 204, true},
        {"display", PushAdmission::rejected, 205, false},
        {"topline", PushAdmission::deferred, 205, false},
        {"transmit", PushAdmission::rejected, 208, false},
        {"receive", PushAdmission::disabled, 201, false},
        {"audio", std::nullopt, 202, false},
        {"subscribe", PushAdmission::rejected, 200, true},
    };
    for (const auto& [type, admission, status, isFollowed] : cases) {
        const PushDecision decision =
            post(std::string("<Push type='") + type + "'><go href='http://10.1.1.1/'/></Push>", when(admission));
        EXPECT_EQ(decision.response.push, status) << type;
        EXPECT_EQ(decision.push.has_value(), isFollowed) << type;
    }
    PushConditions subscribed = when(PushAdmission::granted);
    // A recent subscription leads to 503 although the same push would otherwise be granted.
    subscribed.subscribedRecently = true;
    EXPECT_EQ(post("<Push type='subscribe'><go href='http://10.1.1.1/'/></Push>", subscribed).response.push, 503);
}

TEST_F(PushForm, TellsThatTheMulticastPortIsTaken) {
    // Port 0 lets the system choose a free port. The socket has to stay open until the decision,
    // or the port would be free again.
    const Descriptor other = openUdpSocket(SocketAddress::any(AF_INET, 0));
    const std::string port = std::to_string(localAddressOf(other.get())->port());
    const PushDecision decision =
        post("<Push type='multicast'><set name='multicastip' value='239.1.1.1'/><set name='rtpLPort' value='" + port +
                 "'/><go href='http://10.1.1.1/'/></Push>",
             when(PushAdmission::granted));
    EXPECT_EQ(decision.response.push, 209);
    EXPECT_FALSE(decision.push);
}

TEST_F(PushForm, KnowsItsPaths) {
    const std::pair<const char*, PushResponse> cases[] = {
        {"/", {PushHttpStatus::moved}},
        {"/home.asp", {PushHttpStatus::forbidden}},
        {"/forms/push/more", {PushHttpStatus::forbidden}},
        {"/forms", {PushHttpStatus::forbidden, NO_SUCH_PUSH_SERVICE}},
        {"/forms/pull", {PushHttpStatus::forbidden, NO_SUCH_PUSH_SERVICE}},
        {"/forms/push", {PushHttpStatus::forbidden}},  // the field is empty
    };
    for (const auto& [path, response] : cases)
        EXPECT_EQ(websPushFormHandler({path, "XMLData="}, when(PushAdmission::granted)).response, response) << path;
    // A missing field is a fault of the document, 301, whereas an empty one gets a plain 403
    // without a push status.
    EXPECT_EQ(websPushFormHandler({"/forms/push", "data=x"}, when(PushAdmission::granted)).response.push, 301);
}

TEST(PushResponse, IsWhatPushServersRead) {
    // The whole text is compared, with its line ends and the order of its headers, as push servers
    // parse it.
    EXPECT_EQ(responseText({PushHttpStatus::ok, PUSH_ACCEPTED}, false),
              "HTTP/1.0 200 OK\nPragma: no-cache\nCache-control: no-cache\nContent-Type: text/html\n"
              "x-Push-Status: 200 Push Message Accepted\n\n"
              "<html>\n<body><h2>Push Status: 200 Push Message Accepted</h2></body>\n</html>\n");
    // The two numbers are independent: HTTP 403 goes with push status 402. The second argument
    // asks for WML instead of HTML.
    EXPECT_EQ(responseText({PushHttpStatus::forbidden, CONTENT_NOT_TRUSTED}, true),
              "HTTP/1.0 403 Forbidden\nPragma: no-cache\nCache-control: no-cache\nContent-Type: text/vnd.wap.wml\n"
              "x-Push-Status: 402 Push security failure\n\n"
              "<?xml version=\"1.0\"?>\n<wml>\n<card id=\"one\" title=\"Push Response\">\n<p>\n"
              "Push Status: 402 Push security failure\n</p>\n</card>\n</wml>\n");
}

// An entry without a port means port 80 and http, so neither 8080 nor https matches it. Letter
// case in the host does not count. What precedes an @ is a user name, so that URL leads to
// 10.1.1.2. A directory matches whole path segments: dir covers dir/a but not directory. Steps
// upwards are refused in each spelling, with %2E, %2F or a backslash, but after the question mark
// they are harmless text.
TEST(TrustedServers, AreThoseOfTheList) {
    const struct {
        const char* list;
        const char* url;
        bool isTrusted;
    } cases[] = {
        {"10.1.1.1", "http://10.1.1.1", true},
        {"10.1.1.1", "http://10.1.1.1:80/any/page?a=%2e%2e", true},
        {"10.1.1.1", "http://10.1.1.1:8080/", false},
        {"10.1.1.1:8080", "http://10.1.1.1:8080/", true},
        {"10.1.1.1", "https://10.1.1.1/", false},
        {"10.1.1.1", "http://10.1.1.1 /", false},
        {"10.1.1.1", "http://10.1.1.1@10.1.1.2/", false},
        {"10.1.1.1", "http://10.1.1.2/?http://10.1.1.1/", false},
        {"10.1.1.1,http://Push.example.com/", "http://push.example.com/a", true},
        {"push.example.com/dir", "http://push.example.com/dir", true},
        {"push.example.com/dir", "http://push.example.com/dir/a", true},
        {"push.example.com/dir/", "http://push.example.com/dir/a", true},
        {"push.example.com/dir", "http://push.example.com/directory", false},
        {"push.example.com/dir", "http://push.example.com/dir/../other", false},
        {"push.example.com/dir", "http://push.example.com/dir/%2E%2e/other", false},
        {"push.example.com/dir", "http://push.example.com/dir/..%2Fother", false},
        {"push.example.com/dir", "http://push.example.com/dir/..\\other", false},
        {"push.example.com/dir", "http://push.example.com/dir/a?b=%2F..\\", true},
        {"/", "http://10.1.1.1/", false},
        {"", "http://10.1.1.1/", false},
    };
    for (const auto& [list, url, isTrusted] : cases) {
        trustServers(list);
        EXPECT_EQ(WebPushSecurityHandler(url), isTrusted) << list << " and " << url;
    }
    // This asks whether the list names anything, not whether a URL matches it: "/" counts as
    // naming something here, though it matched no server above. A scheme alone or a host with an
    // underscore does not count.
    for (const auto& [list, namesAny] : {std::pair{"", false},
                                         {"0.0.0.0", false},
                                         {"/", true},
                                         {"http://", false},
                                         {"a_b/c", false},
                                         {"a.b/c", true}}) {
        trustServers(list);
        EXPECT_EQ(websCheckTPSList(), namesAny) << list;
    }
    trustServers("");
}

// Gives the text for the status line, or "none" if the document is refused. std::get throws if the
// content is of another kind.
std::u16string topLine(const std::string& text) {
    const auto content = readPushContent("<Response><Topline>" + text + "</Topline></Response>");
    return content ? std::get<TopLineContent>(*content).text : u"none";
}

TEST(PushContent, IsTextForTheStatusLine) {
    // Runs of white space become one space, and those at the start disappear.
    EXPECT_EQ(topLine("\n  Fire &amp;\n\t smoke"), u"Fire & smoke");
    // With the two octets of ä the text has 255. The letter is left out whole and not cut in half.
    EXPECT_EQ(topLine(std::string(253, 'a') + "\xC3\xA4"), std::u16string(253, u'a'));
    // Blank text and nested markup are both refused, not shown as an empty line.
    EXPECT_EQ(topLine(" "), u"none");
    EXPECT_EQ(topLine("<b>Fire</b>"), u"none");
}

TEST(PushContent, IsAnAnnouncement) {
    const auto read = [](const std::string& inside) {
        return readPushContent("<?xml version=\"1.0\"?>\n<Response>\n" + inside + "\n</Response>");
    };
    const auto heard = read(R"(<Audio codec="PCMA" packetsize="30"><AudioTimer value="25"/>
        <Promptline>Fire &amp; smoke</Promptline><Url href="RTPRx://10.0.0.1:20480"/></Audio>)");
    ASSERT_TRUE(heard);
    const auto& announcement = std::get<AudioContent>(*heard);
    EXPECT_FALSE(announcement.transmits || announcement.stops);
    // Joined so that one comparison covers the three fields: PCMA, 30 and 25.
    EXPECT_EQ(announcement.codec + announcement.packetSize + announcement.timer, "PCMA3025");
    EXPECT_EQ(announcement.remoteAddress + ' ' + announcement.remotePort, "10.0.0.1 20480");
    EXPECT_EQ(announcement.prompt, u"Fire & smoke");
    // START or STOP can stand in place of an address. The scheme gives the direction: RTPTx
    // transmits, RTPRx receives.
    EXPECT_TRUE(std::get<AudioContent>(*read(R"(<Audio><Url href="RTPTx://STOP"/></Audio>)")).stops);
    EXPECT_TRUE(std::get<AudioContent>(*read(R"(<Audio><Url href="RTPTx://START"/></Audio>)")).transmits);

    // Refused are a packet size or codec that is not supported, a timer, port or address that is
    // too long, another scheme, a missing port, a missing Url and a Url outside Audio.
    for (const char* wrong : {
             R"(<Audio packetsize="25"><Url href="RTPRx://START"/></Audio>)",
             R"(<Audio codec="G729"><Url href="RTPRx://START"/></Audio>)",
             R"(<Audio><AudioTimer value="1000000000"/><Url href="RTPRx://START"/></Audio>)",
             R"(<Audio><Url href="http://10.0.0.1:20480"/></Audio>)",
             R"(<Audio><Url href="RTPRx://10.0.0.1"/></Audio>)",
             R"(<Audio><Url href="RTPRx://10.0.0.1:20480000"/></Audio>)",
             R"(<Audio><Url href="RTPRx://100.100.100.1000:20480"/></Audio>)",
             R"(<Audio></Audio>)",
             R"(<Url href="RTPRx://START"/>)",
         })
        EXPECT_FALSE(read(wrong)) << wrong;
}

TEST(PushContent, NamesTheServerToSubscribeWith) {
    const auto read = [](const std::string& subscription) {
        const auto content = readPushContent("<Response>" + subscription + "</Response>");
        return content ? std::get<SubscribeContent>(*content).server : "none";
    };
    // With type "all" the server is empty, even if a Url is given. With "me" the Url is required,
    // and another type is refused.
    EXPECT_EQ(read(R"(<Subscribe type="all"/>)"), "");
    EXPECT_EQ(read(R"(<Subscribe type="all"><Url href="http://a/"/></Subscribe>)"), "");
    EXPECT_EQ(read(R"(<Subscribe type="me"><Url href="http://a/"/></Subscribe>)"), "http://a/");
    EXPECT_EQ(read(R"(<Subscribe type="me"/>)"), "none");
    EXPECT_EQ(read(R"(<Subscribe type="you"><Url href="http://a/"/></Subscribe>)"), "none");
}

TEST(Fuzz, Pushes) {
    const PushConditions now{.admission = [](PushType, bool) { return PushAdmission::granted; }};
    const std::string announcement =
        R"(<Response><Audio codec="PCMA"><Promptline>a</Promptline><Url href="RTPRx:10.0.0.1:20480"/></Audio></Response>)";
    // The entry has a directory, so that the comparison of paths is reached too.
    trustServers("10.1.1.1/a");
    const std::string unescaped = "POST /forms/push HTTP/1.1\nContent-Length: 99\n\nXMLData=" + std::string(PUSH);
    // Nothing is compared: the test is that the parsers return from whatever they are given. The
    // same octets are tried as a POST, whose form goes on to the handler if it is whole, and as
    // downloaded content.
    fuzz({posted(PUSH), unescaped, announcement}, 5000, [&](std::string_view octets) {
        if (const auto post = parsePost(octets).post)
            websPushFormHandler(*post, now);
        readPushContent(octets);
    });
    trustServers("");
}

}  // namespace

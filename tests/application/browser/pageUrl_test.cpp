#include "application/browser/pageUrl.h"

#include <gtest/gtest.h>

namespace {

TEST(Url, IsCompletedFromThePageThatNamesIt) {
    constexpr struct {
        const char* name;
        const char* related;
        int parts;
        const char* result;
    } CASES[] = {
        {"img/a.wbmp", "http://h/dir/page.wml", URL_ALL, "http://h/dir/img/a.wbmp"},
        {"/x", "http://h/dir/p#card", URL_ALL, "http://h/x"},
        {"ftp://k/y", "http://h/dir/p", URL_ALL, "ftp://k/y"},
        {"?q=1/2", "http://h/dir/p?a=b/c", URL_ALL, "http://h/dir/?q=1/2"},
        {"#two", "http://h/dir/p?a=b", URL_ALL, "http://h/dir/p?a=b#two"},
        {"a.wml", "http://h", URL_ALL, "http://h/a.wml"},
        {"//k/a", "https://h/b", URL_ALL, "https://k/a"},
        {"http://h?q=1", "http://h/b", URL_ALL, "http://h/?q=1"},
        {"http://h", "http://h/b", URL_ALL, "http://h/"},
        {"http://h:81/a#f more", "", URL_HOST, "h:81"},
        {"http://h:81/a#f more", "", URL_FRAGMENT, "f"},
        {"http://h/a/b", "", URL_PATH, "a/b"},
        {"URL:http://h/a", "", URL_SCHEME | URL_PUNCTUATION, "http:"},
    };
    for (const auto& test : CASES)
        EXPECT_EQ(url_parse(test.name, test.related, test.parts), test.result) << test.name;
}

TEST(Url, KeepsTheBlanksThatTheUserHasTyped) {
    EXPECT_EQ(url_resolve(" find.cgi?name=Jo Doe&x=1 ", "http://h/a"), "http://h/find.cgi?name=Jo%20Doe&x=1");
    EXPECT_EQ(url_resolve(" ", "http://h/a"), "http://h/a");
}

TEST(Url, HasOneSimpleForm) {
    EXPECT_EQ(url_simplify("HTTP://Host:80/a//b/./c/../d"), "http://host/a/b/d");
    EXPECT_EQ(url_simplify("https://H.:443/../a/?u=http://X/../y"), "https://h/a/?u=http://X/../y");
    EXPECT_EQ(url_simplify("http://h/a/b/.."), "http://h/a/");
}

TEST(Url, IsGoodOnlyByItsOwnScheme) {
    EXPECT_TRUE(is_supported_absolute_url("HTTPS://h/"));
    EXPECT_TRUE(is_supported_absolute_url("wtai://wp/mc;600"));
    EXPECT_FALSE(is_supported_absolute_url("file:///etc/passwd?http://h/"));
    EXPECT_FALSE(is_supported_absolute_url("page.wml?u=http://h/"));
}

TEST(Url, TakesTheFieldsOfAForm) {
    EXPECT_EQ(url_withQuery("http://h/a#two", "x=1&y=2"), "http://h/a?x=1&y=2#two");
    EXPECT_EQ(url_withQuery("http://h/a?b=c", "x=1"), "http://h/a?b=c&x=1");
    EXPECT_EQ(url_withQuery("http://h/a", ""), "http://h/a");
}

TEST(Url, IsEscapedAndReadBack) {
    EXPECT_EQ(url_escape("a b+ü"), "a%20b%2B%C3%BC");
    EXPECT_EQ(url_unescape("M%C3%BCller 100%% %4"), "Müller 100% %4");
}

TEST(Url, NamesAPlaceToSendSpeechTo) {
    for (const char* url : {"RTPRx://10.0.0.1:5004", "RTPTx:10.0.0.1:5004 more"}) {
        EXPECT_EQ(rtpUrlHost(url), "10.0.0.1");
        EXPECT_EQ(rtpUrlPort(url), "5004");
    }
    EXPECT_EQ(rtpUrlPort("RTPRx://10.0.0.1"), "");
    EXPECT_EQ(rtpUrlHost("10.0.0.1:5004"), "");
}

}  // namespace

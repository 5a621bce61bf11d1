/*
 * Drives CMarkup as a cursor over a parsed document, then as a writer. SetDoc parses the whole
 * text at once and either succeeds or leaves an error and nothing to find. After that, FindElem
 * moves among siblings, FindChildElem among the children of the current element, and IntoElem and
 * OutOfElem change the level. Results therefore depend on the order of the calls before them.
 */
#include "core/xml/markup.h"

#include <gtest/gtest.h>

using XML::CMarkup;

namespace {

// Holds the awkward cases in one text: a ">" inside a quoted entity and inside an attribute, a tag
// within a comment, a bare "&", an attribute without quotes, and text after the root. SetDoc must
// accept them all.
constexpr const wchar_t* TUNING =
    LR"(<?xml version="1.0"?>
<!DOCTYPE a [ <!ENTITY x "y>"> ]>
<!-- <a> -->
<a>
  <b x = '1' y="a>b &amp; &#65;&#x42;">t &lt; 5 & more &amp;lt;</b>
  <c><![CDATA[<raw> & ]] ]]></c>
  <b/>
  <d z=3><e>1</e><e>-2</e></d>
</a> trailing)";

TEST(Markup, WalksElementsByName) {
    CMarkup document;
    ASSERT_TRUE(document.SetDoc(TUNING)) << document.GetError().str();
    // The failed search does not move the cursor, so the root can still be found on the next line.
    EXPECT_FALSE(document.FindElem(L"b"));
    ASSERT_TRUE(document.FindElem(L"a"));
    EXPECT_EQ(document.GetData(), L"");
    ASSERT_TRUE(document.IntoElem());

    ASSERT_TRUE(document.FindElem(L"b"));
    // Entities are decoded once: "&amp;lt;" becomes "&lt;" and not "<". The bare "&" stays as it
    // is.
    EXPECT_EQ(document.GetData(), L"t < 5 & more &lt;");
    EXPECT_EQ(document.GetAttribInt(L"x"), 1);
    EXPECT_EQ(document.GetAttrib(L"y"), L"a>b & AB");
    EXPECT_EQ(document.GetAttribInt(L"missing"), -1);
    ASSERT_TRUE(document.FindElem(L"b"));
    EXPECT_EQ(document.GetData(), L"");
    EXPECT_FALSE(document.FindElem(L"b"));

    // The failed search for a third b left the cursor on the second one, so the next sibling of
    // whatever name is d.
    ASSERT_TRUE(document.FindElem());
    EXPECT_EQ(document.GetTagName(), L"d");
    EXPECT_EQ(document.GetAttrib(L"z"), L"");  // without quotes
    ASSERT_TRUE(document.FindChildElem(L"e"));
    // The second call goes on from the first e, which is why the data read below is -2 and not 1.
    ASSERT_TRUE(document.FindChildElem(L"e"));
    ASSERT_TRUE(document.IntoElem());
    EXPECT_EQ(document.GetDataInt(), -2);
    // Leaving makes the parent the current element: first d, then a. At the root there is no level
    // left to leave.
    ASSERT_TRUE(document.OutOfElem());
    EXPECT_EQ(document.GetTagName(), L"d");
    ASSERT_TRUE(document.OutOfElem());
    EXPECT_FALSE(document.OutOfElem());
}

TEST(Markup, ReadsCharacterDataAsItStands) {
    CMarkup document;
    ASSERT_TRUE(document.SetDoc(TUNING));
    document.FindElem();
    ASSERT_TRUE(document.FindChildElem(L"c"));
    document.IntoElem();
    // Neither "<raw>" nor "&" is interpreted, and "]]" without a following ">" does not end the
    // section.
    EXPECT_EQ(document.GetData(), L"<raw> & ]] ");
}

TEST(Markup, SaysWhatIsWrong) {
    std::wstring deep;
    // None of these tags is closed, but the depth limit is met first and decides the error.
    for (int i = 0; i < 100000; ++i)
        deep += L"<a>";
    const std::pair<std::wstring, const wchar_t*> cases[] = {
        {L"text", L"Element tag not found"},
        {L"<a><b></a>", L"End tag does not correspond to b"},
        {L"<a x='>", L"End of tag not found"},
        {L"<a><!-- </a>", L"Invalid node"},
        {L"<a></a", L"End tag not completed for element a"},
        {L"<a><", L"Abrupt end within tag"},
        {L"<'a'>", L"Tag starts with quote"},
        {deep, L"Elements nested too deeply"},
    };
    for (const auto& [text, error] : cases) {
        CMarkup document;
        EXPECT_FALSE(document.SetDoc(text));
        EXPECT_EQ(document.GetError(), error);
        EXPECT_FALSE(document.IsWellFormed());
        EXPECT_FALSE(document.FindElem());
    }
}

TEST(Markup, WritesADocument) {
    CMarkup document;
    ASSERT_TRUE(document.AddElem(L"a"));
    EXPECT_FALSE(document.AddElem(L"second root"));
    document.IntoElem();
    ASSERT_TRUE(document.AddElem(L"b", L"1 < 2"));
    ASSERT_TRUE(document.AddElem(L"c", 3));
    ASSERT_TRUE(document.SetAttrib(L"x", L"'"));
    // Setting the same name again replaces the value, so the written document has a single x.
    ASSERT_TRUE(document.SetAttrib(L"x", true));
    EXPECT_EQ(document.GetTagName(), L"c");
    EXPECT_TRUE(document.GetAttribBool(L"x"));
    // This makes a the current element again, so y goes to the root and not to c.
    document.OutOfElem();
    ASSERT_TRUE(document.SetAttrib(L"y", L"\""));
    EXPECT_EQ(document.GetDoc(), L"<a y=\"&quot;\">\r\n<b>1 &lt; 2</b>\r\n<c x=\"true\">3</c>\r\n</a>\r\n");
}

}  // namespace

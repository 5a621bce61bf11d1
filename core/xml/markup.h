// Reads and builds XML documents. To read a document, xmlReader.h is simpler.
//
// The object has a position in the document: a current element, and possibly a current child of it. The Find functions
// move the position forwards among siblings. Everything after the root element is ignored.
#pragma once

#include <concepts>
#include <cstdint>
#include <vector>

#include "core/text/stringW.h"

namespace XML {

using Utils::CStringW;

class CMarkup {
public:
    CMarkup() { SetDoc({}); }

    // Returns false if the text is malformed or empty. GetError() then usually returns the reason.
    bool SetDoc(const CStringW& text);
    bool SetDoc(const std::same_as<char> auto* bytes) { return SetDoc(CStringW::FromNarrow(bytes)); }
    const CStringW& GetDoc() const { return m_document; }
    const CStringW& GetError() const { return m_error; }
    bool IsWellFormed() const { return m_elements[0].firstChild != 0; }

    // FindElem moves to the next sibling of the current element (after SetDoc, to the root), and FindChildElem to its
    // next child. Both search for an element with this name, or for any element if it is nullptr. They return false,
    // and do not move, if there is none. If there is no current element, FindChildElem first calls FindElem(), even if
    // it then fails.
    bool FindElem(const wchar_t* name = nullptr);
    bool FindChildElem(const wchar_t* name = nullptr);
    // Moves down: the current child becomes the current element. If there is no current child, there is then no current
    // element either, and FindElem begins with the first child. Returns false if there was no current element.
    bool IntoElem();
    // Moves up: the parent becomes the current element, and the previous current element becomes its current child.
    // Returns false if there is no parent.
    bool OutOfElem();

    // Return properties of the current element, or an empty string if it lacks them. An element with children has no
    // data.
    CStringW GetTagName() const;
    CStringW GetData() const;
    CStringW GetAttrib(const wchar_t* name) const;

    // For an empty text, the Int functions return -1, and the Unsigned and Double functions 0. For a text that does not
    // begin with a number, all return 0.
    int GetDataInt() const { return toInt(GetData()); }
    int GetAttribInt(const wchar_t* name) const { return toInt(GetAttrib(name)); }
    uint32_t GetDataUnsigned() const { return toUnsigned(GetData()); }
    uint32_t GetAttribUnsigned(const wchar_t* name) const { return toUnsigned(GetAttrib(name)); }
    double GetDataDouble() const { return toDouble(GetData()); }
    double GetAttribDouble(const wchar_t* name) const { return toDouble(GetAttrib(name)); }
    bool GetDataBool() const { return GetData() == L"true"; }
    bool GetAttribBool(const wchar_t* name) const { return GetAttrib(name) == L"true"; }

    // Adds an element after the current one, or as the first if there is no current one, and makes it the current
    // element. To add a child, call IntoElem() first. Returns false if the name is invalid, or if the document already
    // has a root.
    bool AddElem(const wchar_t* name, const CStringW& value = {});
    bool AddElem(const wchar_t* name, std::integral auto value) { return AddElem(name, toText(value)); }
    // Adds or changes an attribute of the current element. Returns false if there is no current element, or if the name
    // is invalid.
    bool SetAttrib(const wchar_t* name, const CStringW& value);
    bool SetAttrib(const wchar_t* name, std::integral auto value) { return SetAttrib(name, toText(value)); }

private:
    struct Element {
        // Positions in the text of the document.
        size_t start = 0;         // of the start tag
        size_t contentStart = 0;  // after the start tag
        size_t contentEnd = 0;    // of the end tag; for an empty element, equals contentStart
        size_t end = 0;           // after the end tag
        // Indexes in m_elements; 0 if there is none.
        int parent = 0;
        int firstChild = 0;
        int nextSibling = 0;

        bool isEmptyTag() const { return end == contentStart; }
    };

    static int toInt(const CStringW& text);
    static uint32_t toUnsigned(const CStringW& text);
    static double toDouble(const CStringW& text);
    static CStringW toText(bool value) { return value ? L"true" : L"false"; }
    static CStringW toText(std::integral auto value) { return std::to_wstring(value); }

    bool parse();
    int parseElement(int parent, size_t& position, int depth);
    int parseContent(int element, std::wstring_view name, size_t& position, int depth);
    int fail(const wchar_t* message, std::wstring_view name = {});
    bool replace(size_t start, size_t end, const std::wstring& text);

    int findSibling(int from, const wchar_t* name) const;
    std::wstring_view nameOf(const Element& element) const;

    CStringW m_document;
    CStringW m_error;
    std::vector<Element> m_elements;  // in document order. Element 0 is the document itself
    int m_parent = 0;
    int m_current = 0;
    int m_child = 0;
};

}  // namespace XML

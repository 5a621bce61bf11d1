// An XML document with a position in it: a parent, a current element among its children, and a current child of that.
//
// Parsed once and kept as its text. What follows the root element is ignored.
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

    bool SetDoc(const CStringW& text);  // false: there is no root element, or GetError tells what is wrong
    bool SetDoc(const std::same_as<char> auto* bytes) { return SetDoc(CStringW::FromNarrow(bytes)); }
    const CStringW& GetDoc() const { return m_document; }
    const CStringW& GetError() const { return m_error; }
    bool IsWellFormed() const { return m_elements[0].firstChild != 0; }

    // Each goes on from where it stands, and stays there when it answers false. No name: any element.
    bool FindElem(const wchar_t* name = nullptr);
    bool FindChildElem(const wchar_t* name = nullptr);
    bool IntoElem();   // from now on FindElem walks the children of the current element
    bool OutOfElem();  // back to the parent as the current element

    // Of the current element; empty when there is no such thing. An element with children has no data.
    CStringW GetTagName() const;
    CStringW GetData() const;
    CStringW GetAttrib(const wchar_t* name) const;

    int GetDataInt() const { return toInt(GetData()); }  // -1 when empty
    int GetAttribInt(const wchar_t* name) const { return toInt(GetAttrib(name)); }
    uint32_t GetDataUnsigned() const { return toUnsigned(GetData()); }  // 0 when empty, as those that follow
    uint32_t GetAttribUnsigned(const wchar_t* name) const { return toUnsigned(GetAttrib(name)); }
    double GetDataDouble() const { return toDouble(GetData()); }
    double GetAttribDouble(const wchar_t* name) const { return toDouble(GetAttrib(name)); }
    bool GetDataBool() const { return GetData() == L"true"; }
    bool GetAttribBool(const wchar_t* name) const { return GetAttrib(name) == L"true"; }

    // Adds an element behind the current one and makes it the current one. False: a document has one root only.
    bool AddElem(const wchar_t* name, const CStringW& value = {});
    bool AddElem(const wchar_t* name, std::integral auto value) { return AddElem(name, toText(value)); }
    bool SetAttrib(const wchar_t* name, const CStringW& value);
    bool SetAttrib(const wchar_t* name, std::integral auto value) { return SetAttrib(name, toText(value)); }

private:
    struct Element {              // places in the document, and numbers of other elements; 0 is none
        size_t start = 0;         // of the start tag
        size_t contentStart = 0;  // behind the start tag
        size_t contentEnd = 0;    // the start of the end tag; for an empty element the same as contentStart
        size_t end = 0;           // behind the end tag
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
    std::vector<Element> m_elements;  // in the order of their start tags; number 0 is the document itself
    int m_parent = 0;
    int m_current = 0;
    int m_child = 0;
};

}  // namespace XML

// An XML document to read and to build. xmlReader.h is simpler for reading alone.
//
// The object has a position in the document: a current element, and perhaps a current child of it. The Find functions
// move the position forwards among elements with the same parent. What follows the root element is ignored.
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

    // False: the text is not a document. GetError may say why.
    bool SetDoc(const CStringW& text);
    bool SetDoc(const std::same_as<char> auto* bytes) { return SetDoc(CStringW::FromNarrow(bytes)); }
    const CStringW& GetDoc() const { return m_document; }
    const CStringW& GetError() const { return m_error; }
    bool IsWellFormed() const { return m_elements[0].firstChild != 0; }

    // FindElem moves to the next element beside the current one (after SetDoc: to the root), and FindChildElem to the
    // next child of the current one. Both look for the name, or for any element if the name is null. False: there is
    // none, and the position stays. Without a current element, FindChildElem first calls FindElem(), and never undoes
    // that.
    bool FindElem(const wchar_t* name = nullptr);
    bool FindChildElem(const wchar_t* name = nullptr);
    // Goes down: the current child becomes the current element. Without a current child, no element is current
    // then, and FindElem begins with the first child. False: there was no current element.
    bool IntoElem();
    // Goes up: the parent becomes the current element, and the element that was current becomes its current child.
    // False: there is no parent.
    bool OutOfElem();

    // About the current element. Empty: it has no such thing. An element with children has no data.
    CStringW GetTagName() const;
    CStringW GetData() const;
    CStringW GetAttrib(const wchar_t* name) const;

    // Without a text, Int gives -1, and Unsigned and Double give 0. A text that begins with no number gives 0.
    int GetDataInt() const { return toInt(GetData()); }
    int GetAttribInt(const wchar_t* name) const { return toInt(GetAttrib(name)); }
    uint32_t GetDataUnsigned() const { return toUnsigned(GetData()); }
    uint32_t GetAttribUnsigned(const wchar_t* name) const { return toUnsigned(GetAttrib(name)); }
    double GetDataDouble() const { return toDouble(GetData()); }
    double GetAttribDouble(const wchar_t* name) const { return toDouble(GetAttrib(name)); }
    bool GetDataBool() const { return GetData() == L"true"; }
    bool GetAttribBool(const wchar_t* name) const { return GetAttrib(name) == L"true"; }

    // Adds an element after the current one, or as the first if none is current, and makes it the current one. To add a
    // child, call IntoElem() first. False: the name is not possible, or this would be a second root.
    bool AddElem(const wchar_t* name, const CStringW& value = {});
    bool AddElem(const wchar_t* name, std::integral auto value) { return AddElem(name, toText(value)); }
    // Adds an attribute to the current element, or changes it. False: there is no such element, or the name is not
    // possible.
    bool SetAttrib(const wchar_t* name, const CStringW& value);
    bool SetAttrib(const wchar_t* name, std::integral auto value) { return SetAttrib(name, toText(value)); }

private:
    struct Element {
        // Places in the text of the document.
        size_t start = 0;         // where the start tag begins
        size_t contentStart = 0;  // after the start tag
        size_t contentEnd = 0;    // where the end tag begins. For an empty element the same as contentStart
        size_t end = 0;           // after the end tag
        // Indexes in m_elements; 0: there is none.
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
    std::vector<Element> m_elements;  // in the order of their start tags. Element 0 is the document itself
    int m_parent = 0;
    int m_current = 0;
    int m_child = 0;
};

}  // namespace XML

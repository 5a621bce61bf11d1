#include "core/xml/markup.h"

#include <cwchar>

#include "core/text/clampedInt.h"
#include "core/xml/markupScanner.h"

namespace XML {

namespace {

constexpr int MAX_DEPTH = 200;  // a downloaded document must not exhaust the stack
constexpr int FAILED = -1;
constexpr std::wstring_view LINE_END = L"\r\n";

// Returns whether an element has the wanted name, which may be followed by more text, as in a path.
bool matches(std::wstring_view name, const wchar_t* wanted) {
    const std::wstring_view text(wanted);
    return text.starts_with(name) && (text.size() == name.size() || std::wcschr(L" =/[", text[name.size()]));
}

Token findAttribute(std::wstring_view document, size_t tagStart, const wchar_t* name) {
    MarkupScanner tag(document, tagStart + 1);
    tag.next();  // the element's name
    while (const Token token = tag.next()) {
        if (token.is(L'/') || token.is(L'>') || token.is(L'?'))
            break;
        if (token.quoted || token.is(L'=') || !matches(token.text, name))
            continue;
        tag.next();  // "="
        const Token value = tag.next();
        return value.quoted ? value : Token();
    }
    return {};
}

}  // namespace

bool CMarkup::SetDoc(const CStringW& text) {
    m_document = text;
    m_parent = m_current = m_child = 0;
    return parse();
}

bool CMarkup::parse() {
    m_error.Empty();
    m_elements.assign(1, Element());
    if (m_document.IsEmpty())
        return false;
    size_t position = 0;
    const int root = parseElement(0, position, 0);
    if (root <= 0) {
        m_elements.assign(1, Element());
        return false;
    }
    m_elements[0].firstChild = root;
    return true;
}

int CMarkup::fail(const wchar_t* message, std::wstring_view name) {
    m_error = CStringW(message).Replace(L"%s", std::wstring(name).c_str());
    return FAILED;
}

// Returns the index of the parent's next child, 0 at the end tag of the parent, or FAILED.
int CMarkup::parseElement(int parent, size_t& position, int depth) {
    const std::wstring_view document = m_document;
    if (depth > MAX_DEPTH)
        return fail(L"Elements nested too deeply");
    for (;;) {
        const size_t start = document.find(L'<', position);
        if (start == document.npos)
            return fail(L"Element tag not found");
        position = start;
        MarkupScanner tag(document, start + 1);
        const Token name = tag.next();
        if (!name)
            return fail(L"Abrupt end within tag");
        if (name.quoted)
            return fail(L"Tag starts with quote");
        if (name.is(L'/'))
            return 0;
        if (name.is(L'!') || name.is(L'?')) {
            position = MarkupScanner(document, start).nodeEnd();
            if (position == MarkupScanner::NOT_FOUND)
                return fail(L"Invalid node");
            continue;
        }
        position = tag.tagEnd();
        if (position == MarkupScanner::NOT_FOUND)
            return fail(L"End of tag not found");
        const int element = static_cast<int>(m_elements.size());
        m_elements.push_back({start, position, position, position, parent});
        const bool isEmptyTag = document[position - 2] == L'/';
        return isEmptyTag ? element : parseContent(element, name.text, position, depth);
    }
}

int CMarkup::parseContent(int element, std::wstring_view name, size_t& position, int depth) {
    for (int child, previous = 0; (child = parseElement(element, position, depth + 1)) != 0; previous = child) {
        if (child == FAILED)
            return FAILED;
        (previous ? m_elements[previous].nextSibling : m_elements[element].firstChild) = child;
    }
    m_elements[element].contentEnd = position;
    MarkupScanner tag(m_document, position + 1);
    tag.next();  // "/"
    if (tag.next().text != name)
        return fail(L"End tag does not correspond to %s", name);
    position = tag.tagEnd();
    if (position == MarkupScanner::NOT_FOUND)
        return fail(L"End tag not completed for element %s", name);
    m_elements[element].end = position;
    return element;
}

std::wstring_view CMarkup::nameOf(const Element& element) const {
    return MarkupScanner(m_document, element.start + 1).next().text;
}

int CMarkup::findSibling(int from, const wchar_t* name) const {
    const bool any = !name || !*name;
    while (from && !any && !matches(nameOf(m_elements[from]), name))
        from = m_elements[from].nextSibling;
    return from;
}

bool CMarkup::FindElem(const wchar_t* name) {
    const int found =
        findSibling(m_current ? m_elements[m_current].nextSibling : m_elements[m_parent].firstChild, name);
    if (!found)
        return false;
    m_current = found;
    m_child = 0;
    return true;
}

bool CMarkup::FindChildElem(const wchar_t* name) {
    if (!m_current && !FindElem())
        return false;
    const int found = findSibling(m_child ? m_elements[m_child].nextSibling : m_elements[m_current].firstChild, name);
    if (!found)
        return false;
    m_child = found;
    return true;
}

bool CMarkup::IntoElem() {
    if (!m_current)
        return false;
    m_parent = m_current;
    m_current = m_child;
    m_child = 0;
    return true;
}

bool CMarkup::OutOfElem() {
    if (!m_parent)
        return false;
    m_child = m_current;
    m_current = m_parent;
    m_parent = m_elements[m_current].parent;
    return true;
}

CStringW CMarkup::GetTagName() const {
    return m_current ? CStringW(nameOf(m_elements[m_current])) : CStringW();
}

CStringW CMarkup::GetData() const {
    const Element& element = m_elements[m_current];
    if (!m_current || element.firstChild)
        return {};
    const std::wstring_view content =
        std::wstring_view(m_document).substr(element.contentStart, element.contentEnd - element.contentStart);
    constexpr std::wstring_view CDATA = L"<![CDATA[";
    const size_t textStart = content.find_first_not_of(L" \t\n\r");
    if (textStart != content.npos && content.substr(textStart).starts_with(CDATA)) {
        const size_t start = textStart + CDATA.size();
        return content.substr(start, content.find(L"]]>", start) - start);
    }
    return unescape(content);
}

CStringW CMarkup::GetAttrib(const wchar_t* name) const {
    return m_current ? unescape(findAttribute(m_document, m_elements[m_current].start, name).text) : CStringW();
}

int CMarkup::toInt(const CStringW& text) {
    return text.IsEmpty() ? -1 : clampedInt(std::wcstol(text.c_str(), nullptr, 10));
}

uint32_t CMarkup::toUnsigned(const CStringW& text) {
    return static_cast<uint32_t>(std::min<unsigned long>(std::wcstoul(text.c_str(), nullptr, 10), UINT32_MAX));
}

double CMarkup::toDouble(const CStringW& text) {
    return std::wcstod(text.c_str(), nullptr);
}

// Replaces a part of the text, and parses the document again. The indexes of elements before that part stay the same.
// Returns false, and changes nothing, if the result would be malformed.
bool CMarkup::replace(size_t start, size_t end, const std::wstring& text) {
    const CStringW old = m_document;
    m_document = std::wstring(old.str()).replace(start, end - start, text);
    if (parse())
        return true;
    const CStringW error = m_error;
    m_document = old;
    parse();
    m_error = error;
    return false;
}

bool CMarkup::SetAttrib(const wchar_t* name, const CStringW& value) {
    if (!m_current)
        return false;
    const std::wstring escaped = escapeAttribute(value);
    const Element& element = m_elements[m_current];
    if (const Token old = findAttribute(m_document, element.start, name))
        return replace(old.start, old.start + old.text.size(), escaped);
    const size_t tagClose = element.contentStart - (element.isEmptyTag() ? 2 : 1);
    return replace(tagClose, tagClose, L" " + std::wstring(name) + L"=\"" + escaped + L"\"");
}

bool CMarkup::AddElem(const wchar_t* name, const CStringW& value) {
    const Element& parent = m_elements[m_parent];
    if (!m_parent && IsWellFormed())
        return false;
    const std::wstring tag(name);
    std::wstring added =
        value.IsEmpty() ? L"<" + tag + L"/>" : L"<" + tag + L">" + escapeText(value) + L"</" + tag + L">";
    added += LINE_END;

    size_t start = m_current ? m_elements[m_current].end : parent.contentStart;
    size_t end = start;
    if (!m_parent) {
        start = end = m_document.GetLength();
    } else if (parent.isEmptyTag()) {
        start = parent.contentStart - 2;
        added = L">" + std::wstring(LINE_END) + added + L"</" + std::wstring(nameOf(parent)) + L">";
    } else if (std::wstring_view(m_document).substr(start).starts_with(LINE_END)) {
        start = end = start + LINE_END.size();
    } else if (parent.contentStart == parent.contentEnd) {
        added = std::wstring(LINE_END) + added;
    }
    if (!replace(start, end, added))
        return false;
    m_current = m_current ? m_elements[m_current].nextSibling : m_elements[m_parent].firstChild;
    m_child = 0;
    return true;
}

}  // namespace XML

#include "core/offered/text/stringTokenizer.h"

using Utils::CStringW;

int CStringList::InsertAt(unsigned index, const CStringW& text) {
    if (index > GetCount())
        return 0;
    m_items.insert(m_items.begin() + index, text);
    return 1;
}

int CStringList::RemoveAt(unsigned index) {
    if (index >= GetCount())
        return 0;
    m_items.erase(m_items.begin() + index);
    return 1;
}

CStringW& CStringList::GetAt(unsigned index) {
    return index < GetCount() ? m_items[index] : Add(CStringW());
}

void CStringTokenizer::Set(const CStringW& text, const CStringW& separator) {
    m_separator = separator;
    if (separator.IsEmpty()) {
        m_tokens.Add(text);
        return;
    }
    int start = 0;
    for (int end; (end = text.Find(separator.c_str(), start)) >= 0; start = end + separator.GetLength())
        if (end > start)
            m_tokens.Add(text.Mid(start, end - start));
    if (start < text.GetLength())
        m_tokens.Add(text.Mid(static_cast<unsigned>(start)));
}

CStringW CStringTokenizer::GetToken(unsigned index) const {
    return index < GetCount() ? m_tokens.begin()[index] : CStringW();
}

int CStringTokenizer::SetToken(const CStringW& text, unsigned index) {
    if (index >= GetCount())
        return 0;
    m_tokens.GetAt(index) = text;
    return 1;
}

CStringW CStringTokenizer::GetText() const {
    CStringW text;
    if (m_separator.IsEmpty())
        return text;
    for (const CStringW& token : m_tokens) {
        if (&token != &*m_tokens.begin())
            text += m_separator;
        text += token;
    }
    return text;
}

bool CStringTokenizer::Match(const CStringW& text, MatchMode mode) const {
    if (m_separator.IsEmpty())
        return false;
    const auto matches = [&](const CStringW& token) {
        switch (mode) {
            case MATCH_WHOLE:
                return text == token;
            case MATCH_START:
                return text.StartsWith(token.c_str());
            case MATCH_END:
                return text.EndsWith(token.c_str());
            case MATCH_ANYWHERE:
                return text.Contains(token.c_str());
        }
        return false;
    };
    return std::any_of(m_tokens.begin(), m_tokens.end(), matches);
}

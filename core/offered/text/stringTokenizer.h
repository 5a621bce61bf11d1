// A wide text split at a separator into a list of tokens, and joined again.
#pragma once

#include <vector>

#include "core/text/stringW.h"

class CStringList {
public:
    unsigned GetCount() const { return static_cast<unsigned>(m_items.size()); }
    auto begin() const { return m_items.begin(); }
    auto end() const { return m_items.end(); }

    Utils::CStringW& Add(const Utils::CStringW& text) { return m_items.emplace_back(text); }
    int InsertAt(unsigned index, const Utils::CStringW& text);  // 0: there is no such place
    int RemoveAt(unsigned index);
    void RemoveAll() { m_items.clear(); }
    Utils::CStringW& GetAt(unsigned index);  // behind the end: a new empty one, the last then

private:
    std::vector<Utils::CStringW> m_items;
};

class CStringTokenizer {
public:
    CStringTokenizer() = default;
    CStringTokenizer(const Utils::CStringW& text, const Utils::CStringW& separator) { Set(text, separator); }

    // Adds the tokens of a text to those that are there. The separator counts as a whole; empty tokens are dropped.
    void Set(const Utils::CStringW& text, const Utils::CStringW& separator);

    const CStringList& GetList() const { return m_tokens; }
    unsigned GetCount() const { return m_tokens.GetCount(); }
    Utils::CStringW GetToken(unsigned index) const;  // empty when there is none
    int SetToken(const Utils::CStringW& text, unsigned index);
    void AddToken(const Utils::CStringW& text) { m_tokens.Add(text); }
    void PrependToken(const Utils::CStringW& text) { m_tokens.InsertAt(0, text); }
    int RemoveToken(unsigned index) { return m_tokens.RemoveAt(index); }

    Utils::CStringW GetText() const;  // the tokens with the separator between them; empty without a separator

    // Whether a token equals the text, begins it, ends it, or stands anywhere in it.
    enum MatchMode { MATCH_WHOLE = 0, MATCH_START = 1, MATCH_END = 2, MATCH_ANYWHERE = 3 };
    bool Match(const Utils::CStringW& text, MatchMode mode) const;

private:
    Utils::CStringW m_separator;
    CStringList m_tokens;
};

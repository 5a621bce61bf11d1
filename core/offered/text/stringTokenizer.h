// Splits a wide text at a separator into a list of tokens, and joins them again.
//
// Functions that return an int return 1 on success, and 0 if there is no such index.
#pragma once

#include <vector>

#include "core/text/stringW.h"

class CStringList {
public:
    unsigned GetCount() const { return static_cast<unsigned>(m_items.size()); }
    auto begin() const { return m_items.begin(); }
    auto end() const { return m_items.end(); }

    Utils::CStringW& Add(const Utils::CStringW& text) { return m_items.emplace_back(text); }
    int InsertAt(unsigned index, const Utils::CStringW& text);  // the index GetCount() appends
    int RemoveAt(unsigned index);
    void RemoveAll() { m_items.clear(); }
    Utils::CStringW& GetAt(unsigned index);  // if there is no such index, appends and returns an empty text

private:
    std::vector<Utils::CStringW> m_items;
};

class CStringTokenizer {
public:
    CStringTokenizer() = default;
    CStringTokenizer(const Utils::CStringW& text, const Utils::CStringW& separator) { Set(text, separator); }

    // Splits `text` and appends its non-empty tokens to the existing ones. `separator` is one separator, not a set of
    // characters, and is also used by GetText(). If it is empty, `text` becomes a single token, even if empty.
    void Set(const Utils::CStringW& text, const Utils::CStringW& separator);

    const CStringList& GetList() const { return m_tokens; }
    unsigned GetCount() const { return m_tokens.GetCount(); }
    Utils::CStringW GetToken(unsigned index) const;  // empty if there is no such index
    int SetToken(const Utils::CStringW& text, unsigned index);
    void AddToken(const Utils::CStringW& text) { m_tokens.Add(text); }
    void PrependToken(const Utils::CStringW& text) { m_tokens.InsertAt(0, text); }
    int RemoveToken(unsigned index) { return m_tokens.RemoveAt(index); }

    Utils::CStringW GetText() const;  // joins the tokens with the separator; empty if there is no separator

    // Returns whether any token equals `text`, or is its start, its end or any part of it, depending on `mode`. Always
    // false if there is no separator.
    enum MatchMode { MATCH_WHOLE = 0, MATCH_START = 1, MATCH_END = 2, MATCH_ANYWHERE = 3 };
    bool Match(const Utils::CStringW& text, MatchMode mode) const;

private:
    Utils::CStringW m_separator;
    CStringList m_tokens;
};

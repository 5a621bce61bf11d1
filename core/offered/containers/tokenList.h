// Splits a text into non-empty words, which can be removed from both ends.
#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "core/offered/text/heapString.h"

class CTokenList {
public:
    CTokenList(std::string_view text, std::string_view separators) {  // each character is a separator
        for (size_t start = 0; (start = text.find_first_not_of(separators, start)) != text.npos;) {
            const size_t end = std::min(text.find_first_of(separators, start), text.size());
            m_words.emplace_back(text.substr(start, end - start));
            start = end;
        }
    }

    int count() const { return static_cast<int>(m_words.size()); }
    void pushFront(const CString& word) { m_words.emplace_front(word.GetBuffer()); }
    void pushBack(const CString& word) { m_words.emplace_back(word.GetBuffer()); }

    // These move a word into `word` and return 0, or return -1 if no word is left.
    int popFront(CString& word) {
        if (m_words.empty())
            return -1;
        word = m_words.front().c_str();
        m_words.pop_front();
        return 0;
    }
    int popBack(CString& word) {
        if (m_words.empty())
            return -1;
        word = m_words.back().c_str();
        m_words.pop_back();
        return 0;
    }

private:
    std::deque<std::string> m_words;
};

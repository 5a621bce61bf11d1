// The pages that the user has seen, by address, where he is among them, and which of them he wanted.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class WBHistory {
public:
    static constexpr size_t MOST_PAGES = 100;

    // Those that he has left by going back are forgotten.
    void add(const std::string& url, bool isWanted = true);
    void replaceCurrent(const std::string& url);
    void goBack();
    void goForward();
    void clear() { *this = {}; }
    void keepCurrentOnly();

    bool isEmpty() const { return m_pages.empty(); }
    bool canGoBack() const { return m_position > 1; }
    bool canGoForward() const { return m_position < m_pages.size(); }
    std::string current() const { return urlAt(m_position); }  // empty when there is none, as all of these
    std::string previous() const { return urlAt(m_position - 1); }
    std::string next() const { return urlAt(m_position + 1); }
    bool isCurrentWanted() const { return m_position == 0 || m_pages[m_position - 1].isWanted; }  // or came by itself

private:
    struct Page {
        std::string url;
        bool isWanted = true;
    };
    std::string urlAt(size_t position) const;  // from 1

    std::vector<Page> m_pages;
    size_t m_position = 0;  // 0: none
};

std::string_view cardIdOf(std::string_view url);  // what follows the "#"
std::string_view withoutCardId(std::string_view url);

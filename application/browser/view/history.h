// The pages that the user has seen, by address, and where he is among them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class WBHistory {
public:
    static constexpr size_t MOST_PAGES = 100;

    void add(const std::string& url);  // those that he has left by going back are forgotten
    void replaceCurrent(const std::string& url);
    void goBack();
    void goForward();
    void clear() { *this = {}; }
    void keepCurrentOnly();

    bool isEmpty() const { return m_urls.empty(); }
    bool canGoBack() const { return m_position > 1; }
    bool canGoForward() const { return m_position < m_urls.size(); }
    std::string current() const { return urlAt(m_position); }  // empty when there is none, as all of these
    std::string previous() const { return urlAt(m_position - 1); }
    std::string next() const { return urlAt(m_position + 1); }

private:
    std::string urlAt(size_t position) const;  // from 1

    std::vector<std::string> m_urls;
    size_t m_position = 0;  // 0: none
};

std::string_view cardIdOf(std::string_view url);  // what follows the "#"
std::string_view withoutCardId(std::string_view url);

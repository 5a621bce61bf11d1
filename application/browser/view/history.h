// The pages that the browser has shown, and the position of the current page among them.
//
// A page is user-initiated if the user has opened it, or if a user-initiated page has led to it. Other pages were
// pushed by a server, or have appeared while the phone was idle. Such a page may prompt for a login, make a call, press
// a button of the phone or add a contact only in response to a key.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class WBHistory {
public:
    static constexpr size_t MAX_PAGES = 100;  // beyond that, add() removes the oldest page

    // Adds a page after the current one, and makes it the current page. Removes the pages that followed.
    void add(const std::string& url, bool isUserInitiated = true);
    // Changes the URL of the current page. An empty history gets a page.
    void replaceCurrent(const std::string& url);
    void goBack();
    void goForward();
    void clear() { *this = {}; }
    void keepCurrentOnly();

    bool isEmpty() const { return m_pages.empty(); }
    bool canGoBack() const { return m_position > 1; }
    bool canGoForward() const { return m_position < m_pages.size(); }
    // The URLs of the current page and its neighbours, or "" if there is none.
    std::string current() const { return urlAt(m_position); }
    std::string previous() const { return urlAt(m_position - 1); }
    std::string next() const { return urlAt(m_position + 1); }
    // Also returns true if there is no page yet.
    bool isCurrentUserInitiated() const { return m_position == 0 || m_pages[m_position - 1].isUserInitiated; }

private:
    struct Page {
        std::string url;
        bool isUserInitiated = true;
    };
    std::string urlAt(size_t position) const;

    std::vector<Page> m_pages;
    size_t m_position = 0;  // of the current page, from 1; 0 if there is none
};

std::string_view cardIdOf(std::string_view url);  // the part after the "#"
std::string_view withoutCardId(std::string_view url);

// The pages that the browser has shown, and the place of the present page among them.
//
// A page is user-initiated if the user has opened it, or if a user-initiated page has led to it. Other pages were
// pushed by a server, or have come while nobody used the phone. Only in answer to a key may such a page ask for a
// login, make a call, press a button of the phone or add a contact.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class WBHistory {
public:
    static constexpr size_t MAX_PAGES = 100;  // with more, add() forgets the oldest page

    // Adds a page after the present one, and makes it the present page. The pages that came after are forgotten.
    void add(const std::string& url, bool isUserInitiated = true);
    void replaceCurrent(const std::string& url);  // gives the present page this address; an empty history gets a page
    void goBack();
    void goForward();
    void clear() { *this = {}; }  // forgets all pages
    void keepCurrentOnly();       // forgets all pages but the present one

    bool isEmpty() const { return m_pages.empty(); }
    bool canGoBack() const { return m_position > 1; }
    bool canGoForward() const { return m_position < m_pages.size(); }
    // The addresses of the present page and its neighbours. Empty: there is none.
    std::string current() const { return urlAt(m_position); }
    std::string previous() const { return urlAt(m_position - 1); }
    std::string next() const { return urlAt(m_position + 1); }
    // Also true if there is no page yet.
    bool isCurrentUserInitiated() const { return m_position == 0 || m_pages[m_position - 1].isUserInitiated; }

private:
    struct Page {
        std::string url;
        bool isUserInitiated = true;
    };
    std::string urlAt(size_t position) const;

    std::vector<Page> m_pages;
    size_t m_position = 0;  // of the present page, from 1; 0: there is no page
};

std::string_view cardIdOf(std::string_view url);  // the part after the "#"
std::string_view withoutCardId(std::string_view url);

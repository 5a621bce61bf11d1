#include "application/browser/view/history.h"

#include <algorithm>

void WBHistory::add(const std::string& url, bool isUserInitiated) {
    m_pages.resize(m_position);
    if (m_pages.size() == MAX_PAGES)
        m_pages.erase(m_pages.begin());
    m_pages.push_back({url, isUserInitiated});
    m_position = m_pages.size();
}

void WBHistory::replaceCurrent(const std::string& url) {
    if (m_position == 0)
        return add(url);
    m_pages[m_position - 1].url = url;
}

void WBHistory::goBack() {
    m_position -= canGoBack();
}

void WBHistory::goForward() {
    m_position += canGoForward();
}

void WBHistory::keepCurrentOnly() {
    if (m_position == 0)
        return;
    m_pages = {m_pages[m_position - 1]};
    m_position = 1;
}

std::string WBHistory::urlAt(size_t position) const {
    return position >= 1 && position <= m_pages.size() ? m_pages[position - 1].url : "";
}

std::string_view cardIdOf(std::string_view url) {
    const size_t hash = url.find('#');
    return hash == url.npos ? "" : url.substr(hash + 1);
}

std::string_view withoutCardId(std::string_view url) {
    return url.substr(0, url.find('#'));
}

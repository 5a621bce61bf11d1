#include "application/browser/view/history.h"

#include <algorithm>

void WBHistory::add(const std::string& url) {
    m_urls.resize(m_position);
    if (m_urls.size() == MOST_PAGES)
        m_urls.erase(m_urls.begin());
    m_urls.push_back(url);
    m_position = m_urls.size();
}

void WBHistory::replaceCurrent(const std::string& url) {
    if (m_position == 0)
        return add(url);
    m_urls[m_position - 1] = url;
}

void WBHistory::goBack() {
    m_position -= canGoBack();
}

void WBHistory::goForward() {
    m_position += canGoForward();
}

void WBHistory::keepCurrentOnly() {
    if (const std::string url = current(); !url.empty()) {
        clear();
        add(url);
    }
}

std::string WBHistory::urlAt(size_t position) const {
    return position >= 1 && position <= m_urls.size() ? m_urls[position - 1] : "";
}

std::string_view cardIdOf(std::string_view url) {
    const size_t hash = url.find('#');
    return hash == url.npos ? "" : url.substr(hash + 1);
}

std::string_view withoutCardId(std::string_view url) {
    return url.substr(0, url.find('#'));
}

#include "manager/vpn/control/ikeNews.h"

#include <mutex>

#include "platform/tasks/task.h"

void IkeNews::collect() {
    const std::lock_guard lock(m_mutex);
    m_news.clear();
    m_keeper = nullptr;
}

void IkeNews::giveTo(std::function<void(const News&)> keeper) {
    const std::lock_guard lock(m_mutex);
    m_news.clear();
    m_keeper = std::move(keeper);
}

void IkeNews::put(News news) {
    std::function<void(const News&)> keeper;
    {
        const std::lock_guard lock(m_mutex);
        keeper = m_keeper;
        if (!keeper)
            m_news.push_back(std::move(news));
        m_changed.notifyAll();
    }
    if (keeper)
        keeper(news);
}

std::optional<IkeNews::News> IkeNews::take(Deadline deadline) {
    StoppableWait wait(m_mutex, m_changed);
    const std::lock_guard lock(m_mutex);
    if (!wait.until(deadline, [this] { return !m_news.empty(); }))
        return std::nullopt;
    News news = std::move(m_news.front());
    m_news.pop_front();
    return news;
}

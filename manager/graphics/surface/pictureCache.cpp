#include "manager/graphics/surface/pictureCache.h"

const QImage* CPixmapCache::lookup(const std::string& name) {
    const auto found = m_byName.find(name);
    if (found == m_byName.end())
        return nullptr;
    m_entries.splice(m_entries.begin(), m_entries, found->second);
    return &found->second->picture;
}

void CPixmapCache::insert(const std::string& name, const QImage& picture) {
    remove(name);
    const qsizetype size = pixels(picture);
    if (size > MAX_PIXELS)
        return;
    while (!m_entries.empty() && (m_entries.size() >= MAX_PICTURES || m_pixels + size > MAX_PIXELS))
        removeOldest();
    m_entries.push_front({name, picture});
    m_byName[name] = m_entries.begin();
    m_pixels += size;
}

void CPixmapCache::remove(const std::string& name) {
    const auto found = m_byName.find(name);
    if (found == m_byName.end())
        return;
    m_pixels -= pixels(found->second->picture);
    m_entries.erase(found->second);
    m_byName.erase(found);
}

void CPixmapCache::removeOldest() {
    const std::string name = m_entries.back().name;
    remove(name);
}

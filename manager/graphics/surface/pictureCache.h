// An LRU cache of decoded pictures by name.
#pragma once

#include <QImage>
#include <list>
#include <string>
#include <unordered_map>

// Call everything under the display lock.
class CPixmapCache {
public:
    static constexpr size_t MAX_PICTURES = 250;
    static constexpr qsizetype MAX_PIXELS = 5 * 1024 * 1024;  // in total. A larger picture is not cached

    // Returns nullptr if the picture is not cached. The pointer is valid until the next insert() or remove().
    const QImage* lookup(const std::string& name);
    void insert(const std::string& name, const QImage& picture);
    void remove(const std::string& name);
    size_t count() const { return m_entries.size(); }

private:
    struct Entry {
        std::string name;
        QImage picture;
    };
    static qsizetype pixels(const QImage& picture) { return qsizetype(picture.width()) * picture.height(); }
    void removeOldest();

    std::list<Entry> m_entries;  // most recently used first
    std::unordered_map<std::string, std::list<Entry>::iterator> m_byName;
    qsizetype m_pixels = 0;
};

// Keeps decoded pictures by name, so that the display can draw them again without decoding. When the cache is full, the
// picture that was not used for the longest time goes first.
#pragma once

#include <QImage>
#include <list>
#include <string>
#include <unordered_map>

// Call everything under the display lock.
class CPixmapCache {
public:
    static constexpr size_t MAX_PICTURES = 250;
    static constexpr qsizetype MAX_PIXELS = 5 * 1024 * 1024;  // of all pictures together. A larger picture is not kept

    const QImage* lookup(const std::string& name);  // null: not in the cache. Valid until the next insert or remove
    void insert(const std::string& name, const QImage& picture);
    void remove(const std::string& name);
    size_t count() const { return m_entries.size(); }

private:
    struct Entry {
        std::string name;
        QImage picture;
    };
    static qsizetype pixels(const QImage& picture) { return qsizetype(picture.width()) * picture.height(); }
    void removeLast();

    std::list<Entry> m_entries;  // most recently used first
    std::unordered_map<std::string, std::list<Entry>::iterator> m_byName;
    qsizetype m_pixels = 0;
};

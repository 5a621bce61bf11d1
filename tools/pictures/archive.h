// Writes the pictures into two files for the build: their data, and an index with the name, offset and size of each.
// manager/resources/embeddedPictures.cpp embeds both files.
#pragma once

#include <QByteArray>
#include <QHash>
#include <QImage>
#include <map>
#include <string>

class PictureArchive {
public:
    // Both throw std::runtime_error on failure. add() also fails for a duplicate name.
    void add(const std::string& name, const QImage& picture);
    void write(const std::string& dataFile, const std::string& indexFile) const;

private:
    struct Entry {
        qsizetype offset;
        qsizetype size;
    };

    QByteArray m_data;
    QHash<QByteArray, qsizetype> m_offsets;  // of each picture in m_data, so that identical pictures share their data
    std::map<std::string, Entry> m_names;
};

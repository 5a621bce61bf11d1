// Writes the finished pictures for the build: one file with all their data, and an index with the name and place of
// each picture in it. manager/resources/embeddedPictures.cpp takes in both files.
#pragma once

#include <QByteArray>
#include <QHash>
#include <QImage>
#include <map>
#include <string>

class PictureArchive {
public:
    // Both throw std::runtime_error when they fail. `add` also fails if the name is taken.
    void add(const std::string& name, const QImage& picture);
    void write(const std::string& dataFile, const std::string& indexFile) const;

private:
    struct Place {
        qsizetype offset;
        qsizetype size;
    };

    QByteArray m_data;
    QHash<QByteArray, qsizetype> m_offsets;  // finds a picture's data in m_data, so that equal pictures share them
    std::map<std::string, Place> m_names;
};

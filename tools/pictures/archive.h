// The finished pictures as the program holds them: all data in one file, and the names with their places in it.
#pragma once

#include <QByteArray>
#include <QHash>
#include <QImage>
#include <map>
#include <string>

class PictureArchive {
public:
    void add(const std::string& name, const QImage& picture);  // throws std::runtime_error for a name used before
    void write(const std::string& dataFile, const std::string& indexFile) const;

private:
    struct Place {
        qsizetype offset;
        qsizetype size;
    };

    QByteArray m_data;
    QHash<QByteArray, qsizetype> m_offsets;  // of data already there: equal pictures are kept once
    std::map<std::string, Place> m_names;
};

#include "tools/pictures/archive.h"

#include <QBuffer>
#include <fstream>
#include <stdexcept>

void PictureArchive::add(const std::string& name, const QImage& picture) {
    QByteArray encoded;
    QBuffer buffer(&encoded);
    buffer.open(QIODevice::WriteOnly);
    if (!picture.save(&buffer, "PNG"))
        throw std::runtime_error("cannot encode " + name);

    auto known = m_offsets.constFind(encoded);
    qsizetype offset = known == m_offsets.constEnd() ? m_data.size() : *known;
    if (known == m_offsets.constEnd()) {
        m_offsets.insert(encoded, offset);
        m_data += encoded;
    }
    if (!m_names.emplace(name, Entry{offset, encoded.size()}).second)
        throw std::runtime_error("two pictures are called " + name);
}

void PictureArchive::write(const std::string& dataFile, const std::string& indexFile) const {
    std::ofstream data(dataFile, std::ios::binary);
    data.write(m_data.data(), m_data.size());
    std::ofstream index(indexFile);
    for (const auto& [name, entry] : m_names)
        index << "{\"" << name << "\", " << entry.offset << ", " << entry.size << "},\n";
    if (!data.flush() || !index.flush())
        throw std::runtime_error("cannot write " + dataFile + " and " + indexFile);
}

#include "application/browser/page/deckPicture.h"

#include "platform/octets/octetReader.h"

namespace {

// Reads a multi-byte integer of WBMP. Each octet has seven bits, the most significant first, and the top bit is set in
// all octets but the last.
int readLength(OctetReader& reader) {
    constexpr int MORE = 0x80, TOO_LONG = 1 << 20;
    int length = 0;
    for (;;) {
        const int octet = reader.u8();
        length = length << 7 | (octet & ~MORE);
        if (!(octet & MORE) || length >= TOO_LONG)
            return length;
    }
}

}  // namespace

std::optional<DeckPicture> DeckPicture::read(std::string_view type, std::string octets) {
    constexpr std::string_view JFIF = "\xff\xd8\xff\xe0";
    type = type.substr(0, type.find_first_of("; "));
    if (type == "image/jpeg") {
        CBrowserImage image(octets.data(), octets.size());
        if (!octets.starts_with(JFIF) || image.isEmpty())
            return std::nullopt;
        return DeckPicture(std::move(image), std::move(octets), {});
    }
    if (type != "image/vnd.wap.wbmp")
        return std::nullopt;
    constexpr int BLACK_AND_WHITE = 0;
    OctetReader reader(octetsOf(octets));
    const bool isKnown = reader.u8() == BLACK_AND_WHITE;
    reader.skip(1);
    TwoColourPicture picture;
    picture.width = readLength(reader);
    picture.height = readLength(reader);
    std::string rows(reader.text(reader.remaining()));
    CBrowserImage image(picture.width, picture.height, octetsOf(rows).data(), rows.size());
    if (!isKnown || reader.failed() || image.isEmpty())
        return std::nullopt;
    return DeckPicture(std::move(image), std::move(rows), picture);
}

void DeckPicture::fillSoftKey(D_SOFTKEY& key, TwoColourPicture& description) const {
    if (m_twoColours.width == 0) {
        key.nType = SOFTKEY_PICTURE;
        key.picture = m_octets.data();
        key.pictureBytes = m_octets.size();
        return;
    }
    description = m_twoColours;
    description.rows = octetsOf(m_octets).data();
    key.nType = SOFTKEY_TWO_COLOUR;
    key.twoColourPicture = &description;
}

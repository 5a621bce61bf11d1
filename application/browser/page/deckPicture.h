// A picture of a web page, in WBMP or JPEG (JFIF) format. It can be drawn on the page or on a soft key.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "manager/graphics/line/softKeyRecord.h"
#include "manager/graphics/screen/browserPage.h"

class DeckPicture {
public:
    // `type` is the Content-Type of the response. Returns std::nullopt if the phone cannot show the picture.
    static std::optional<DeckPicture> read(std::string_view type, std::string octets);

    const CBrowserImage& image() const { return m_image; }
    // Makes `key` show this picture. `key` may then point to this object and to `description`, which must outlive it.
    void fillSoftKey(D_SOFTKEY& key, TwoColourPicture& description) const;

private:
    DeckPicture(CBrowserImage image, std::string octets, TwoColourPicture twoColours)
        : m_image(std::move(image)), m_octets(std::move(octets)), m_twoColours(twoColours) {}

    CBrowserImage m_image;
    std::string m_octets;           // a JPEG, or the rows of a two-colour picture
    TwoColourPicture m_twoColours;  // its width is 0 for a JPEG
};

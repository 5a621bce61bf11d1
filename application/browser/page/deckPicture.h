// A picture of a page: WBMP or JPEG, ready to be drawn on the page or on a soft key.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "manager/graphics/line/softKeyRecord.h"
#include "manager/graphics/screen/browserPage.h"

class DeckPicture {
public:
    // None for what the phone cannot show. The type is that of the server's answer.
    static std::optional<DeckPicture> read(std::string_view type, std::string octets);

    const CBrowserImage& image() const { return m_image; }
    // The record points to this picture, and to the description, for as long as both live.
    void fillSoftKey(D_SOFTKEY& key, TwoColourPicture& description) const;

private:
    DeckPicture(CBrowserImage image, std::string octets, TwoColourPicture twoColours)
        : m_image(std::move(image)), m_octets(std::move(octets)), m_twoColours(twoColours) {}

    CBrowserImage m_image;
    std::string m_octets;           // a JPEG, or the rows of a picture in two colours
    TwoColourPicture m_twoColours;  // without a width it is a JPEG
};

// An element of a tuning file, and the numbers in it.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace XML {
class CMarkup;
}

// The element at which the markup stands. While the markup stands elsewhere, for example at a child that forEachChild()
// visits, only name() may be called.
class TuningElement {
public:
    explicit TuningElement(XML::CMarkup& markup);

    const std::string& name() const { return m_name; }
    std::string attribute(const wchar_t* name) const;  // empty when it is absent
    int numberAttribute(const wchar_t* name) const;    // decimal; -1 when it is absent
    void forEachChild(const std::function<void(const TuningElement&)>& visit) const;

    // The element's text as a number, written as in C: decimal, hexadecimal after "0x", octal after "0". 0: it has
    // none. A number beyond the type's range becomes the nearest one within it, and the console says so.
    int32_t signedNumber() const;
    uint32_t unsignedNumber() const;                // -1 becomes 0xFFFFFFFF, as in C
    uint32_t wideNumber() const;                    // read with 64 bits and cut to the lower 32
    std::vector<uint32_t> hexadecimalList() const;  // hexadecimal numbers with spaces between; other words count as 0

private:
    int64_t numberWithin(int64_t least, int64_t most) const;

    XML::CMarkup& m_markup;
    std::string m_name;
};

// An XML element of a tuning file, with access to its numbers.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace XML {
class CMarkup;
}

// The current element of the parser. While the parser is at another element, for example at a child that forEachChild()
// visits, only name() may be called.
class TuningElement {
public:
    explicit TuningElement(XML::CMarkup& markup);

    const std::string& name() const { return m_name; }
    std::string attribute(const wchar_t* name) const;  // empty if there is none
    int numberAttribute(const wchar_t* name) const;    // decimal; -1 if there is none
    void forEachChild(const std::function<void(const TuningElement&)>& visit) const;

    // The element's text as a number, written as in C: decimal, hexadecimal after "0x", octal after "0". Returns 0 if
    // there is none. A number out of range is clamped, which is reported on the console.
    int32_t signedNumber() const;
    uint32_t unsignedNumber() const;                // -1 becomes 0xFFFFFFFF, as in C
    uint32_t wideNumber() const;                    // parsed with 64 bits and truncated to the lower 32
    std::vector<uint32_t> hexadecimalList() const;  // hexadecimal numbers separated by spaces; any other word becomes 0

private:
    int64_t numberWithin(int64_t minimum, int64_t maximum) const;

    XML::CMarkup& m_markup;
    std::string m_name;
};

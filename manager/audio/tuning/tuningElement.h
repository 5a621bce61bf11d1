// An element of a tuning file, and the numbers in it.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace XML {
class CMarkup;
}

// The current element of the markup. It is valid while that stays where it is.
class TuningElement {
public:
    explicit TuningElement(XML::CMarkup& markup);

    const std::string& name() const { return m_name; }
    std::string attribute(const wchar_t* name) const;
    int numberAttribute(const wchar_t* name) const;  // decimal; -1 when it is absent
    void forEachChild(const std::function<void(const TuningElement&)>& visit) const;

    // Its text as C has it: decimal, hexadecimal after "0x", octal after "0". What is too large saturates, and is told.
    int32_t signedNumber() const;
    uint32_t unsignedNumber() const;
    uint32_t wideNumber() const;  // the low half of 64 bits
    std::vector<uint32_t> hexadecimalList() const;

private:
    int64_t numberWithin(int64_t least, int64_t most) const;

    XML::CMarkup& m_markup;
    std::string m_name;
};

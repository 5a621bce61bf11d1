#include "manager/audio/tuning/tuningElement.h"

#include <algorithm>
#include <cerrno>
#include <sstream>

#include "core/text/stringA.h"
#include "core/xml/markup.h"
#include "platform/console/console.h"

namespace {

std::string narrow(const Utils::CStringW& text) {
    return Utils::CStringA::FromWide(text.c_str()).str();
}

}  // namespace

TuningElement::TuningElement(XML::CMarkup& markup) : m_markup(markup), m_name(narrow(markup.GetTagName())) {}

std::string TuningElement::attribute(const wchar_t* name) const {
    return narrow(m_markup.GetAttrib(name));
}

int TuningElement::numberAttribute(const wchar_t* name) const {
    return m_markup.GetAttribInt(name);
}

void TuningElement::forEachChild(const std::function<void(const TuningElement&)>& visit) const {
    if (!m_markup.IntoElem())
        return;
    while (m_markup.FindElem())
        visit(TuningElement(m_markup));
    m_markup.OutOfElem();
}

int64_t TuningElement::numberWithin(int64_t minimum, int64_t maximum) const {
    constexpr int BASE_BY_PREFIX = 0;
    const std::string text = narrow(m_markup.GetData());
    errno = 0;
    const int64_t number = std::strtoll(text.c_str(), nullptr, BASE_BY_PREFIX);
    if (errno == ERANGE || number < minimum || number > maximum)
        printLine("Error in reading audio parameters - overflow tag %s", m_name.c_str());
    return std::clamp(number, minimum, maximum);
}

int32_t TuningElement::signedNumber() const {
    return static_cast<int32_t>(numberWithin(INT32_MIN, INT32_MAX));
}

uint32_t TuningElement::unsignedNumber() const {
    return static_cast<uint32_t>(numberWithin(-int64_t{UINT32_MAX}, UINT32_MAX));
}

uint32_t TuningElement::wideNumber() const {
    return static_cast<uint32_t>(numberWithin(INT64_MIN, INT64_MAX));
}

std::vector<uint32_t> TuningElement::hexadecimalList() const {
    std::vector<uint32_t> words;
    std::istringstream text(narrow(m_markup.GetData()));
    for (std::string word; text >> word;)
        words.push_back(static_cast<uint32_t>(std::strtoll(word.c_str(), nullptr, 16)));
    return words;
}

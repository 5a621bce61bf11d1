#include "application/browser/page/variables.h"

#include <algorithm>

#include "core/text/utf8Text.h"
#include "manager/data/setting.h"

namespace {

std::string expandWith(const Variables& variables, std::string_view text, std::string_view endsOfNames) {
    std::string expanded;
    for (size_t dollar; (dollar = text.find('$')) != text.npos;) {
        expanded += text.substr(0, dollar);
        const std::string_view reference = text.substr(dollar + 1);
        if (reference.starts_with('$')) {
            expanded += '$';
            text = reference.substr(1);
        } else if (reference.starts_with('(')) {
            const size_t end = reference.find(')');
            if (end == reference.npos)
                return expanded.append(text.substr(dollar));  // not finished, so it is none
            expanded += variables.get(std::string(reference.substr(1, end - 1)));
            text = reference.substr(end + 1);
        } else {
            const size_t end = std::min(reference.find_first_of(endsOfNames), reference.size());
            expanded += variables.get(std::string(reference.substr(0, end)));
            text = reference.substr(end);
        }
    }
    return expanded.append(text);
}

}  // namespace

Variables Variables::ofPhone() {
    Variables variables;
    variables.m_own = {{"PHONEXT", settingAsText(eDATA_NVPHONEXT)},
                       {"IPADD", settingAsText(eDATA_IPADD)},
                       {"MACADDR", settingAsText(eDATA_MACADDR)},
                       {"MODEL", settingAsText(eDATA_MODEL)}};
    return variables;
}

void Variables::set(const std::string& name, const std::string& value) {
    m_values[name] = value;
}

const std::string& Variables::get(const std::string& name) const {
    static const std::string none;
    for (const auto* values : {&m_own, &m_values})
        if (const auto found = values->find(name); found != values->end())
            return found->second;
    return none;
}

std::string Variables::expand(std::string_view text) const {
    return expandWith(*this, text, "&/\\. \n\t$");
}

std::u16string Variables::expandShown(std::u16string_view text) const {
    return text.find(u'$') == text.npos ? std::u16string(text)
                                        : fromUtf8(expandWith(*this, toUtf8(text), "&/\\. \n\t,;:-$"));
}

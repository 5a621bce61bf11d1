// The variables of a page, and the references to them in its texts and addresses: "$name" or "$(name)", and "$$" for a
// dollar. A name is made of ASCII letters, digits and "_"; in parentheses it may have any others too. What a value
// holds is not looked through again.
#pragma once

#include <map>
#include <string>
#include <string_view>

class Variables {
public:
    // In UTF-8. The rest of a value is dropped, and so is what values bring into one text beyond that.
    static constexpr size_t LONGEST_VALUE = 4 << 10;

    // The phone's own: extension, addresses and model. No page can change them.
    static Variables ofPhone();

    void set(const std::string& name, const std::string& value);
    const std::string& get(const std::string& name) const;  // empty when there is none

    std::string expand(std::string_view text) const;
    std::u16string expandShown(std::u16string_view text) const;

private:
    std::map<std::string, std::string> m_own;
    std::map<std::string, std::string> m_values;
};

// The variables of a page. Texts and addresses of the page refer to them by "$name" or "$(name)"; "$$" stands for a
// dollar. A name has ASCII letters, digits and "_"; in parentheses it can have other characters, too. ":escape",
// ":noesc" or ":unesc" behind a name changes nothing.
#pragma once

#include <map>
#include <string>
#include <string_view>

class Variables {
public:
    // The most octets of UTF-8 in a value, and also in all the values of one text together. What is longer is cut.
    static constexpr size_t MAX_VALUE_LENGTH = 4 << 10;

    static Variables ofPhone();  // extension, addresses and model, which no page can change

    // Has no effect for a variable of the phone, or for a new one when the page has a thousand.
    void set(const std::string& name, const std::string& value);
    const std::string& get(const std::string& name) const;  // empty: there is no such variable

    // Replace the references in a text by the values, and remove those to unknown variables. References within a value
    // are not replaced.
    std::string expand(std::string_view text) const;             // in UTF-8
    std::u16string expandShown(std::u16string_view text) const;  // for the display

private:
    std::map<std::string, std::string> m_own;  // those of the phone
    std::map<std::string, std::string> m_values;
};

// The variables of a page. Texts and URLs of the page refer to them as "$name" or "$(name)"; "$$" is a dollar sign. A
// name consists of ASCII letters, digits and "_"; in parentheses, it can contain other characters, too. The suffixes
// ":escape", ":noesc" and ":unesc" of a name have no effect.
#pragma once

#include <map>
#include <string>
#include <string_view>

class Variables {
public:
    // In bytes of UTF-8. Limits each value, and all values inserted into one text together; the rest is truncated.
    static constexpr size_t MAX_VALUE_LENGTH = 4 << 10;

    static Variables ofPhone();  // extension, addresses and model, which pages cannot change

    // Ignores changes of the phone's own variables, and new variables if the page already has a thousand.
    void set(const std::string& name, const std::string& value);
    const std::string& get(const std::string& name) const;  // "" if there is no such variable

    // Replace the references in a text with the values, and remove those to unknown variables. References within a
    // value are not replaced.
    std::string expand(std::string_view text) const;             // in UTF-8
    std::u16string expandShown(std::u16string_view text) const;  // for the display

private:
    std::map<std::string, std::string> m_own;  // the phone's own variables
    std::map<std::string, std::string> m_values;
};

// The variables of a page, and the references to them in its texts and addresses: "$name" or "$(name)", and "$$" for a
// dollar. What a value holds is not looked through again.
#pragma once

#include <map>
#include <string>
#include <string_view>

class Variables {
public:
    // The phone's own: extension, addresses and model. No page can change them.
    static Variables ofPhone();

    void set(const std::string& name, const std::string& value);
    const std::string& get(const std::string& name) const;  // empty when there is none

    std::string expand(std::string_view addressOrValue) const;
    std::u16string expandShown(std::u16string_view text) const;  // here more characters end a name

private:
    std::map<std::string, std::string> m_own;
    std::map<std::string, std::string> m_values;
};

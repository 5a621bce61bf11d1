// The site's dial plan, set by scripts of the file server and DHCP options. It converts a stored number to the digits
// to dial from the site. Callers must check whether ENHDIALSTAT enables this. Thread-safe.
#pragma once

#include <string>
#include <string_view>

// The comments name the variables in scripts.
struct DialPlan {
    std::string countryCode = "1";            // PHNCC
    std::string outsideLine = "9";            // PHNOL
    std::string internationalAccess = "011";  // PHNIC
    std::string longDistance = "1";           // PHNLD
    int internalLength = 5;                   // PHNDPLENGTH
    int nationalLength = 10;                  // PHNLDLENGTH
};
DialPlan dialPlanRecord();

// These return false, and change nothing, if the value is too short or too long, or contains characters that cannot be
// dialled. Only the country code must not be empty.
bool dialplan_set_country_code(std::string_view text);
bool dialplan_set_outside_line_code(std::string_view text);
bool dialplan_set_intl_access_code(std::string_view text);
bool dialplan_set_national_prefix(std::string_view text);
bool dialplan_set_national_length(int length);  // sets internalLength
bool dialplan_set_local_length(int length);     // sets nationalLength

bool is_dialable_char(char character);                  // digits, star, hash, and a comma for a pause
std::string dialableCharacters(std::string_view text);  // returns the first 31

// Returns the digits to dial for this number, at most 30, or an empty text if it has none. In a number with "+", a
// separator must follow the country code, as in "+49 711 123": otherwise the number is treated as foreign.
std::string dial_string_from_e164(std::string_view number, const DialPlan& plan = dialPlanRecord());

// The dial plan of the site, set by scripts of the file server and DHCP options. By it the phone turns a stored number
// into the digits that a user there has to dial, if ENHDIALSTAT says so. Any task may call.
#pragma once

#include <string>
#include <string_view>

// Behind each field stands its variable in a script.
struct DialPlan {
    std::string countryCode = "1";            // PHNCC
    std::string outsideLine = "9";            // PHNOL
    std::string internationalAccess = "011";  // PHNIC
    std::string longDistance = "1";           // PHNLD
    int internalLength = 5;                   // PHNDPLENGTH
    int nationalLength = 10;                  // PHNLDLENGTH
};
DialPlan dialPlanRecord();

// False: the value is too short or too long, or cannot be dialled. Nothing has changed then. The country code needs
// a digit; the other codes may be empty.
bool dialplan_set_country_code(std::string_view text);
bool dialplan_set_outside_line_code(std::string_view text);
bool dialplan_set_intl_access_code(std::string_view text);
bool dialplan_set_national_prefix(std::string_view text);
bool dialplan_set_national_length(int length);  // despite its name it sets internalLength
bool dialplan_set_local_length(int length);     // despite its name it sets nationalLength

bool is_dialable_char(char character);                  // digits, star, hash, and a comma for a pause
std::string dialableCharacters(std::string_view text);  // at most 31

// The digits to dial for that number, at most 30; empty when it has none. In a number with "+", a separator must follow
// the country code, as in "+49 711 123": otherwise the number counts as foreign.
std::string dial_string_from_e164(std::string_view number, const DialPlan& plan = dialPlanRecord());

// The dial plan of the site, which turns a stored number into the digits that a user there would dial.
//
// The settings script sets it; it is not part of the store. Every function may be called from any task.
#pragma once

#include <string>
#include <string_view>

struct DialPlan {
    std::string countryCode = "1";            // PHNCC
    std::string outsideLine = "9";            // PHNOL
    std::string internationalAccess = "011";  // PHNIC
    std::string longDistance = "1";           // PHNLD
    int internalLength = 5;                   // PHNDPLENGTH
    int nationalLength = 10;                  // PHNLDLENGTH
};
DialPlan dialPlanRecord();

// False, and no change, for a value that is too short, too long or not dialable.
bool dialplan_set_country_code(std::string_view text);
bool dialplan_set_outside_line_code(std::string_view text);
bool dialplan_set_intl_access_code(std::string_view text);
bool dialplan_set_national_prefix(std::string_view text);
bool dialplan_set_national_length(int length);  // of an internal number
bool dialplan_set_local_length(int length);     // of a national one

bool is_dialable_char(char character);                  // digits, star, hash and the comma of a pause
std::string dialableCharacters(std::string_view text);  // the first 31

// At most 30 characters; none when there is nothing to dial. A country code follows a "+" and ends with a separator.
std::string dial_string_from_e164(std::string_view number, const DialPlan& plan = dialPlanRecord());

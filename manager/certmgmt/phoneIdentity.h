// What the phone calls itself in a certificate, and what it asks for.
#pragma once

#include <optional>
#include <string>

std::string cmt_xlate_keywords(std::string text);  // fills in "$MACADDR" and "$SERIALNO"

std::string cmt_get_subject_id();                 // the common name; it always holds one of those two
std::optional<std::string> cmt_create_subject();  // "/O=Org/CN=name"; none when it is too long
std::string cmt_get_challenge_pwd();
std::string cmt_get_X509KUsage();  // those of the settings' key usages that exist, with commas

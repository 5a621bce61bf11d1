// The contents of the phone's certificate requests, from the settings MYCERT... and SCEPPASSWORD.
#pragma once

#include <optional>
#include <string>

// Replaces "$MACADDR" by the phone's MAC address without colons, and "$SERIALNO" by its serial number.
std::string cmt_xlate_keywords(std::string text);

std::string cmt_get_subject_id();  // the common name; it always contains the phone's MAC address or serial number
std::optional<std::string> cmt_create_subject();  // "/O=Org/CN=name"; none when it is too long
std::string cmt_get_challenge_pwd();              // the password for the certification authority
std::string cmt_get_X509KUsage();  // "digitalSignature,keyEncipherment"; leaves out names that do not exist

// The contents of the phone's certificate requests, from the settings MYCERT... and SCEPPASSWORD.
#pragma once

#include <optional>
#include <string>

// Replaces "$MACADDR" by the phone's MAC address without colons, and "$SERIALNO" by its serial number.
std::string cmt_xlate_keywords(std::string text);

// The common name: MYCERTCN with its keywords replaced, or only the serial number if it has no keyword.
std::string cmt_get_subject_id();
std::optional<std::string> cmt_create_subject();  // "/O=Org/CN=name"; none when it is too long
// The password for the certification authority. A keyword is replaced only if it is the whole password.
std::string cmt_get_challenge_pwd();
std::string cmt_get_X509KUsage();  // "digitalSignature,keyEncipherment"; leaves out names that do not exist

// The contents of the phone's certificate requests, from the settings MYCERT... and SCEPPASSWORD.
#pragma once

#include <optional>
#include <string>

// Replaces "$MACADDR" with the phone's MAC address without colons, and "$SERIALNO" with its serial number.
std::string cmt_xlate_keywords(std::string text);

// Returns the common name: MYCERTCN with its keywords replaced, or just the serial number if it has no keyword.
std::string cmt_get_subject_id();
std::optional<std::string> cmt_create_subject();  // such as "/O=Org/CN=name"; std::nullopt if it is too long
// Returns the SCEP challenge password. A keyword is replaced only if it is the entire password.
std::string cmt_get_challenge_pwd();
std::string cmt_get_X509KUsage();  // such as "digitalSignature,keyEncipherment"; omits unknown names

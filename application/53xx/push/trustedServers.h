// The servers that may push, as the setting TPSLIST names them: "10.1.1.1", "push.example.com:8080" or
// "push.example.com/phones".
#pragma once

#include <string>

bool websCheckTPSList();  // the setting names at least one server

// Whether the phone may fetch the content of a push from `url`. An entry without a port stands for port 80 alone, and
// one with a path for what lies below it.
bool WebPushSecurityHandler(const std::string& url);

// The servers that may push, as TPSLIST names them: "10.1.1.1", "push.example.com:8080" or "push.example.com/phones".
#pragma once

#include <string>

bool websCheckTPSList();  // whether it names any

// Whether the content may be fetched from there. A server without a port is meant with port 80 only.
bool WebPushSecurityHandler(const std::string& url);

// The servers that may push, as the setting TPSLIST names them: "10.1.1.1", "push.example.com:8080" or
// "push.example.com/phones".
#pragma once

#include <string>

bool websCheckTPSList();  // at least one entry looks like a server. "/" counts, too, but admits nothing

// Whether the phone may fetch the content of a push from `url`. It must begin with "http://", and hold no user name. An
// entry without a port stands for port 80 alone. An entry with a path stands for this path and what lies below it.
bool WebPushSecurityHandler(const std::string& url);

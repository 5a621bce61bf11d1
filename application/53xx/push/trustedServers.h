// The servers that may push, as the setting TPSLIST names them: "10.1.1.1", "push.example.com:8080" or
// "push.example.com/phones".
#pragma once

#include <string>

// Without an entry that looks like a server this is false, and the phone opens no port for pushes. The entry "/" counts
// as one, but admits nothing.
bool websCheckTPSList();

// Whether the phone may fetch the content of a push from `url`. It must begin with "http://", and hold no user name. An
// entry without a port stands for port 80 alone. An entry with a path stands for this path and what lies below it; one
// with a query ("?") only for exactly this page.
bool WebPushSecurityHandler(const std::string& url);

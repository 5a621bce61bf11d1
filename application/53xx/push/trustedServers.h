// The servers whose content may be pushed, as the setting TPSLIST names them: "10.1.1.1", "push.example.com:8080" or
// "push.example.com/phones". Who posts the push is not checked.
#pragma once

#include <string>

// Whether TPSLIST has an entry that looks like a server. If not, the phone opens no port for pushes. The entry "/" is
// enough for the port, but admits no server.
bool websCheckTPSList();

// Whether the phone may fetch the content of a push from `url`, which must begin with "http://" and hold no user name.
// The host must stand in an entry as it stands in `url`: a name does not match its address. An entry without a port
// stands for port 80 alone. An entry with a path stands for this path and what lies below it; one with a query ("?")
// only for this path with this query.
bool WebPushSecurityHandler(const std::string& url);

// The servers from which pushed content may be fetched, from the setting TPSLIST: "10.1.1.1", "push.example.com:8080"
// or "push.example.com/phones". The sender of the push itself is not checked.
#pragma once

#include <string>

// Returns whether TPSLIST has an entry that looks like a server. If not, the phone does not open the port for pushes.
// The entry "/" is sufficient for the port, but does not allow any server.
bool websCheckTPSList();

// Returns whether the phone may fetch the content of a push from `url`, which must start with "http://" and must not
// contain a user name. Hosts are compared as text: a name does not match its address. An entry without a port allows
// only port 80. An entry with a path allows this path and everything below it; with a query ("?"), only exactly this
// path and query.
bool WebPushSecurityHandler(const std::string& url);

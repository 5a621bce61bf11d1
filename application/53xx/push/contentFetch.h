// How the push service and the subscriptions ask a server for its "Response" document.
#pragma once

#include <string>

#include "application/53xx/push/pushRequest.h"
#include "manager/provisioning/http/httpInterface.h"

// "a=1&b=2". Escapes only what would break the request, since a push server may have escaped the rest.
std::string queryOf(const PostFields& fields);

struct FetchedContent {
    int status = 0;        // of HTTP; 0: the server is away
    std::string document;  // from "<?xml" on; empty without one
};
FetchedContent handlePushRequest(CHTTPInterface& client, const std::string& url, const PostFields& fields,
                                 bool isPosted);

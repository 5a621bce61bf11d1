// Fetches the "Response" document of a server, for the push service and for the subscriptions.
#pragma once

#include <string>

#include "application/53xx/push/pushRequest.h"
#include "manager/provisioning/http/httpInterface.h"

// Joins the fields to "a=1&b=2". Only blanks and control characters are escaped, since a push server may have escaped
// the rest already.
std::string queryOf(const PostFields& fields);

struct FetchedContent {
    int status = 0;        // of HTTP; 0: no answer, or one that is too long or broken off
    std::string document;  // from "<?xml" on, whatever the status; empty: there is none, or the answer is a redirect
};
// Asks the server at `url` for its document, and waits 15 seconds at most for the answer. `isPosted`: the fields go to
// the server as a posted form, and not with the address.
FetchedContent fetchContent(CHTTPInterface& client, const std::string& url, const PostFields& fields, bool isPosted);

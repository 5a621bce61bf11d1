// Fetches a "Response" document from a server, for pushes and subscriptions.
#pragma once

#include <string>

#include "application/53xx/push/pushRequest.h"
#include "manager/provisioning/http/httpInterface.h"

// Joins the fields for a query or a form, as in "a=1&b=2". Only spaces and control characters are escaped, since a push
// server may already have escaped the rest.
std::string encodeFields(const PostFields& fields);

struct FetchedContent {
    int status = 0;        // the HTTP status; 0 if the response is missing, truncated or too long
    std::string document;  // the body from "<?xml" on, also for an error status. Empty for redirects
};
// Requests the document at `url`, and waits up to 15 seconds for the response. `usesPost`: sends the fields in a POST
// request, otherwise in the query of the URL.
FetchedContent fetchContent(CHTTPInterface& client, const std::string& url, const PostFields& fields, bool usesPost);

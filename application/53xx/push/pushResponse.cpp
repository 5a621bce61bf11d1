#include "application/53xx/push/pushResponse.h"

#include <algorithm>

#include "platform/tables/rowFor.h"

namespace {

// Push servers rely on these texts. Each starts with its code.
constexpr std::string_view STATUS_TEXTS[] = {
    "200 Push Message Accepted",
    "201 Push Service Disabled",
    "202 Push Aborted, Internal Error",
    "203 In Push State",
    "204 Not in Push State: Push Accepted",
    "205 Not In Push State: Push Aborted",
    "206 Not in Audio Push State",
    "207 In Audio Push State",
    "208 Not in Audio Push State: Push Aborted",
    "209 Not in Audio Push State: RTP listening port not available",
    "210 Not in Audio Push State: Failed to Join the Multicast Group",
    "301 XML document not valid",
    "302 XML Document not well-formed",
    "303 No element found",
    "304 Unknown encoding",
    "305 Invalid root element",
    "306 Empty Post Content",
    "307 Push Content too large",
    "310 Multicast XML Failure: No RTP listening port specified",
    "311 Multicast XML Failure: No Multicast IP address specified",
    "312 XML Failure: RTP listening port specified is less then 10001",
    "313 XML Failure: RTP listening port specified is greater then 65535",
    "314 Multicast XML Failure : Multicast IP address is not in the expected range of 239.0.0.0 to 239.255.255.255",
    "401 Push Services not allowed",
    "402 Push security failure",
    "501 Invalid Push URI",
    "503 Subscription Service Unavailable",
};

constexpr std::string_view HTTP_TEXTS[] = {
    "200 OK", "302 Moved Temporarily", "400 Bad Request", "403 Forbidden", "411 Length Required",
};

std::string htmlPage(const std::string& text) {
    return "<html>\n<body><h2>" + text + "</h2></body>\n</html>\n";
}

std::string wmlPage(const std::string& text) {
    return "<?xml version=\"1.0\"?>\n<wml>\n<card id=\"one\" title=\"Push Response\">\n<p>\n" + text +
           "\n</p>\n</card>\n</wml>\n";
}

}  // namespace

std::string_view websGetPushStatusText(PushStatusCode status) {
    const std::string code = std::to_string(status) + ' ';
    const auto* text = std::ranges::find_if(STATUS_TEXTS, [&](auto row) { return row.starts_with(code); });
    return text == std::end(STATUS_TEXTS) ? std::string_view() : *text;
}

std::string responseText(const PushResponse& response, bool asWml) {
    const std::string http(rowFor(HTTP_TEXTS, response.http));
    const std::string status(websGetPushStatusText(response.push));
    const bool isWml = asWml && !status.empty();
    std::string text = "HTTP/1.0 " + http + "\nPragma: no-cache\nCache-control: no-cache\nContent-Type: " +
                       (isWml ? "text/vnd.wap.wml" : "text/html") + '\n';
    if (response.http == PushHttpStatus::moved)
        text += "Location: /home.asp\n";
    if (status.empty())
        return text + '\n' + htmlPage(http);
    const std::string line = "Push Status: " + status;
    return text + "x-Push-Status: " + status + "\n\n" + (isWml ? wmlPage(line) : htmlPage(line));
}

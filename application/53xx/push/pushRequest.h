// Parses the "Push" document, in which a push server announces the type and the URL of the content.
//
//     <Push alert="2" type="audio" mode="barge">
//       <go href="http://10.1.1.1/fire.php" method="get"><postfield name="zone" value="7"/></go>
//     </Push>
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "application/53xx/push/pushResponse.h"
#include "core/messages/to/uiManager.h"

using PostFields = std::vector<std::pair<std::string, std::string>>;  // pairs of name and value

struct PushRequest {
    PushType type = PushType::display;
    bool isBarge = false;   // it may interrupt a call or the user's typing
    int alertTones = 0;     // the number of tones that announce it, 0 to 3
    std::string href;       // the URL of the content
    bool usesPost = false;  // fetch the content with a POST request, not with GET
    PostFields postFields;  // to be sent to `href`, in reverse order of the document
    // Where to listen for a PushType::multicast. 0 for all other types.
    uint32_t multicastGroup = 0;  // an IPv4 address in host byte order
    uint16_t rtpPort = 0;
};

// Parses the document into `request`. Returns std::nullopt if it is valid, otherwise the error to report to the server:
// then `request` must not be used.
std::optional<PushStatusCode> WBXMLParse(std::string_view document, PushRequest& request);

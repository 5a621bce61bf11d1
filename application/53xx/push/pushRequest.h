// The "Push" document. By it a push server says what it pushes, and where the content lies.
//
//     <Push alert="2" type="audio" mode="barge">
//       <go href="http://10.1.1.1/fire.php" method="get"><postfield name="zone" value="7"/></go>
//     </Push>
#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "application/53xx/push/pushAnswer.h"
#include "core/messages/to/uiManager.h"

using PostFields = std::vector<std::pair<std::string, std::string>>;  // names and values

struct PushRequest {
    PushType type = PushType::display;
    bool isBarge = false;   // it may interrupt a call, or a text that the user enters
    int alertTones = 0;     // how many tones announce it, 0 to 3
    std::string href;       // the address of the content
    bool isPosted = false;  // the phone asks for the content by POST, not by GET
    PostFields postFields;  // sent to `href`, by GET in the address. The last field of the document comes first
    // Where the phone is to listen for a PushType::multicast. 0 for all other types.
    uint32_t multicastGroup = 0;  // an IPv4 address, its first octet the most significant
    uint16_t rtpPort = 0;
};

// Reads the document into `request`. NO_PUSH_STATUS: it is valid. Any other result says what is wrong with it, and
// `request` must not be used.
PushStatusCode WBXMLParse(std::string_view document, PushRequest& request);

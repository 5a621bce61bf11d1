// The "Push" document, by which a push server says what it pushes and where the content lies.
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

using PostFields = std::vector<std::pair<std::string, std::string>>;

struct PushRequest {
    PushType type = PushType::display;
    bool isBarge = false;
    int alertTones = 0;
    std::string href;
    bool isPosted = false;  // how the content is asked for
    PostFields postFields;  // that go with it: the last one first
    uint32_t multicastGroup = 0;
    uint16_t rtpPort = 0;  // where the group is heard
};

// Fills the request. NO_PUSH_STATUS: it can be followed.
PushStatusCode WBXMLParse(std::string_view document, PushRequest& request);

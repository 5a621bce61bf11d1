// One file from a server, while the phone starts: the boot screen tells of it. A busy server is asked again at once if
// the phone has never had its settings, and else once it has started with those.
//
// The transfer runs in the task "tHttpDownload", while the caller watches for what makes it pointless.
#pragma once

#include <optional>

#include "manager/provisioning/http/httpInterface.h"

struct Download {
    std::string url;
    int serverNumber = 0;  // for the screen
    // For what is too large to keep, as CHTTPResponse::takeBody; the length is 0 if the server does not tell it. Such a
    // transfer has the screen to itself, and is deaf to "*".
    std::function<bool(std::string_view block, uint64_t length)> takeBody;
    bool isAskedAgain = false;  // and again, for days if need be: that it fails is no news for the log
};

struct DownloadOutcome {
    int status = 0;                      // of the last answer; 0: none came
    std::optional<std::string> content;  // only if all of it has come
};

// Users wait for their phones: all files of a start together may take three minutes, but for an image that keeps
// coming.
DownloadOutcome download(const Download& what);

// A new address cuts every download short from then on, until network set-up has begun again and calls the first.
void downloadFromPresentAddress();
bool addressHasChanged();

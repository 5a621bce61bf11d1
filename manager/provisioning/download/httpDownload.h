// Downloads single files, mostly during startup, when the boot screen shows each of them. The transfer runs in the task
// "tHttpDownload", and the caller blocks.
#pragma once

#include <optional>

#include "manager/provisioning/http/httpInterface.h"

struct DownloadRequest {
    std::string url;
    // The position of the server in its list, from 1, for the boot screen; 0 if it is not in a list.
    int serverNumber = 0;
    // For a file that is too large for memory: receives each block, and returns false to abort the transfer. `length`
    // is the size of the whole file, or 0 if it is unknown. Not called for error pages. During the transfer "*" does
    // not open the craft menu.
    std::function<bool(std::string_view block, uint64_t length)> onBody;
    bool isRetry = false;  // the phone has already requested this file: a further failure is not logged
};

struct DownloadOutcome {
    // The HTTP status of the last response; 0 if there was none or the phone has given up. With status 200 the file may
    // still be incomplete: then `content` is std::nullopt, but onBody must detect it itself.
    int status = 0;
    std::optional<std::string> content;  // std::nullopt if the file is incomplete or was passed to onBody
    bool isServerUntrusted = false;      // the phone does not trust the server's certificate
};

// Downloads a file. During startup all downloads together may take three minutes; after that they fail immediately, so
// that users can use their phones. After startup each download may take three minutes. The transfer of a file to
// `onBody` is exempt: it may take half an hour, unless it stalls.
//
// If a server is busy (status 503), a phone without kept scripts retries after a pause. Other phones start with their
// kept scripts, and ask again later.
DownloadOutcome download(const DownloadRequest& request);

// Call when network setup reaches the file server. Restarts the three minutes, and records the phone's address. If the
// address changes during startup, all downloads fail until the next call.
void beginDownloads();
bool addressHasChanged();  // since beginDownloads(); always false after startup

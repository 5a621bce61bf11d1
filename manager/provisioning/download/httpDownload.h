// Downloads single files, mostly while the phone starts: the boot screen then shows each. The transfer runs in the task
// "tHttpDownload", and the caller waits for it.
#pragma once

#include <optional>

#include "manager/provisioning/http/httpInterface.h"

struct Download {
    std::string url;
    int serverNumber = 0;  // the server's place in its list, from 1, for the boot screen; 0: it is in no list
    // For a file that is too large for the memory: takes each block of it, and returns false to end the transfer.
    // `length`: of the whole file; 0: the server does not tell it. An error page does not come here. During the
    // transfer "*" does not open the craft menu.
    std::function<bool(std::string_view block, uint64_t length)> onBody;
    bool isRetry = false;  // the phone has asked for this file before: another failed transfer is not logged
};

struct DownloadOutcome {
    // The HTTP status of the last response. 0: none has come, or the phone has stopped trying. 200 does not mean that
    // the file has come whole: `content` tells that, but onBody must find out by itself.
    int status = 0;
    std::optional<std::string> content;  // none: the file has not come whole, or went to onBody
    bool isDistrusted = false;           // the phone does not believe the server's certificate
};

// Fetches a file. While the phone starts, all downloads together may take three minutes; after that they fail at once,
// so that users get their phones. Once the phone has started, each download may take three minutes. The transfer of
// a file for `onBody` is exempt: it may take half an hour, as long as it keeps coming.
//
// A busy server (status 503) is asked again after a pause, but only by a phone without kept scripts. Others start with
// theirs, and ask again later.
DownloadOutcome download(const Download& what);

// Call it whenever network set-up has come as far as the file server. The three minutes begin again, and the phone's
// address is noted. If the address changes before the phone has started, all downloads fail until the next call.
void beginDownloads();
bool addressHasChanged();  // since beginDownloads; always false once the phone has started

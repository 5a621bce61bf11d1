// Evaluates the backup server's response to a request for a user's file. A server may run without its disk, or have
// half a file because a copy is in progress. Therefore only a complete file is accepted at once. Any other response
// about the file is accepted only if a later round of retries gets it again.
#pragma once

#include "manager/backup_restore/format/userFile.h"

// The server's response to a request for any file.
struct FileResponse {
    enum Outcome {
        found,
        missing,  // the server reports that it has no such file, or sends an empty one
        failed    // anything else; also a file that has not changed since FileRequest::ifModifiedSince
    } outcome = failed;
    std::string content;
    std::string lastModified;
    // It has failed with status 401 or 403, which some servers send for a missing file.
    bool isRefused = false;
};

// What such a response says about a user's file.
struct ReceivedFile {
    enum class Kind {
        none,        // no response, or an error that says nothing about the file
        refused,     // FileResponse::isRefused
        missing,     // the server reports that it has no such file
        unreadable,  // not a backup file, or another user's
        renamed,     // contains another file name, but includes `lastSeen`: it may have been renamed on the server
        truncated,
        complete,
    } kind = Kind::none;
    UserFile file;  // only for `renamed`, `truncated` and `complete`
};

// What the phone concludes from that, and from whether the response was repeated.
struct FetchedUserFile {
    enum Outcome {
        failed,        // unknown: no response about the file, or one that has yet to be confirmed by a repetition
        maybeMissing,  // the server has reported for the first time that it has no such file
        missing,       // the server has reported this repeatedly
        unreadable,    // the server has repeatedly refused the request or sent something else than this user's file
        found,
    } outcome = failed;
    UserFile file;  // only for `found`
    std::string lastModified;
};

// `lastSeen` is the last file of this user that phone and server both had. If it is empty, any complete file with
// another name is treated as renamed.
ReceivedFile examine(const FileResponse& response, const std::string& fileName, const UserFile& lastSeen);

// `isRepeated` is true if an earlier round of retries got the same kind of response. There, `refused` and `unreadable`
// are treated as the same kind, and so are `renamed` and `truncated`.
FetchedUserFile::Outcome outcomeOf(ReceivedFile::Kind kind, bool isRepeated);

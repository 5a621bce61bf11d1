// Judges what the backup server has answered to the request for a user's file. A server that is up may still be without
// its disk, or have only half a file because a copy is under way. So only a complete file counts at once; any other
// answer counts when a later round of retries gets it again.
#pragma once

#include "manager/backup_restore/format/userFile.h"

struct Fetched {
    enum Outcome {
        found,
        missing,  // the server says that it has no such file, or sends an empty one
        failed    // anything else; also a file that has not changed since FileRequest::ifModifiedSince
    } outcome = failed;
    std::string content;
    std::string lastModified;
    // It has failed with status 401 or 403, which some servers send for a file that they do not have.
    bool isRefused = false;
};

// What the phone believes of that answer.
struct FetchedUserFile {
    enum Outcome {
        failed,        // nothing is certain: there was no answer, or one that counts only when it is repeated
        maybeMissing,  // the server says for the first time that it has no such file
        missing,       // the server has said again that it has no such file
        unreadable,    // the server has twice refused the request, or twice sent what is not this user's file
        found,
    } outcome = failed;
    UserFile file;  // only for `found`
    std::string lastModified;
};

struct ReceivedFile {
    enum class Kind {
        none,        // no answer
        refused,     // Fetched::isRefused
        missing,     // the server says that it has no such file
        unreadable,  // not a backup file, or another user's
        renamed,     // contains another name, but includes what the phone knows of this user: somebody has renamed it
        cutOff,      // the end is missing
        complete,
    } kind = Kind::none;
    UserFile file;  // only for `renamed`, `cutOff` and `complete`
};

// `lastSeen` is the last file of this user that the phone has had from the server.
ReceivedFile examine(const Fetched& answer, const std::string& fileName, const UserFile& lastSeen);

// `isRepeated`: an earlier round of retries had the same outcome.
FetchedUserFile::Outcome outcomeOf(ReceivedFile::Kind kind, bool isRepeated);

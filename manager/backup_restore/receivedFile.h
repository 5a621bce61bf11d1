// Judges what the backup server has answered to the request for a user's file. A server that is up may still be without
// its disk, or have only half a file because a copy is under way. So only a complete file counts at once; any other
// answer about the file counts when a later round of retries gets it again.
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
        failed,        // nothing is certain: no answer about the file, or one that counts only when it is repeated
        maybeMissing,  // the server says for the first time that it has no such file
        missing,       // the server has said again that it has no such file
        unreadable,    // twice the server has refused the request or sent what is not this user's file
        found,
    } outcome = failed;
    UserFile file;  // only for `found`
    std::string lastModified;
};

struct ReceivedFile {
    enum class Kind {
        none,        // no answer, or an error that tells nothing about the file
        refused,     // Fetched::isRefused
        missing,     // the server says that it has no such file
        unreadable,  // not a backup file, or another user's
        renamed,     // has another file's name inside, but includes all that the phone knows of this user
        cutOff,      // the end is missing
        complete,
    } kind = Kind::none;
    UserFile file;  // only for `renamed`, `cutOff` and `complete`
};

// `lastSeen` is the last file of this user that phone and server both had. If it is empty, any whole file with another
// name counts as renamed.
ReceivedFile examine(const Fetched& answer, const std::string& fileName, const UserFile& lastSeen);

// `isRepeated`: an earlier round of retries brought the same kind of answer. `refused` and `unreadable` are the same
// here, and so are `renamed` and `cutOff`.
FetchedUserFile::Outcome outcomeOf(ReceivedFile::Kind kind, bool isRepeated);

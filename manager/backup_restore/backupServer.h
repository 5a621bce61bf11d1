// The web server that keeps the users' files: one request at a time, with one outcome each.
#pragma once

#include <optional>

#include "application/browser/load/credentialsScreen.h"
#include "application/browser/load/logins.h"
#include "core/messages/messageKind.h"
#include "manager/backup_restore/format/userFile.h"
#include "manager/backup_restore/retries.h"

// The base with the name behind it; a port that the base has last ("http://host/:8080") stays last. None unless the
// base is an HTTP or HTTPS URL and the name a plain one.
std::optional<std::string> composeURL(const std::string& base, const std::string& fileName);

struct ServerFile {
    std::string name;
    bool isAdminMenu = false;      // which lies at AMADMIN; all others at BRURI
    bool isRecording = false;      // which goes without the phone's password
    bool isOfAbsentUser = false;   // for which nobody else is asked to log in
    bool isOfAbsentAgent = false;  // the same, but the phone's password goes with it as with those of any agent
    std::string ifModifiedSince;
};

struct Fetched {
    enum Outcome { whole, absent, failed } outcome = failed;
    std::string content;
    std::string lastModified;
    bool isRefused = false;  // some servers say so of what they do not have
};

// A user's file, as far as the answer may be believed. A server that is there may still be without its disk, or half
// copied.
struct FetchedUserFile {
    enum Outcome {
        failed,      // or as good as that
        missing,     // there is none now
        absent,      // and there was none some time ago
        unreadable,  // or refused, by then and now
        whole
    } outcome = failed;
    UserFile file;
    std::string lastModified;
};

// The user has said who he is, as the server wanted to know, or that he will not; the request that needed it has failed
// meanwhile. To "tBackupRestore".
struct BackupServerLogin {
    std::string origin;
    std::string realm;
    HttpCredentials login;  // incomplete: he will not
};
inline constexpr MessageKind<BackupServerLogin> BACKUP_LOGIN_TYPED{1001};  // to "tBackupRestore"

class BackupServer {
public:
    BackupServer();

    void logIn(const BackupServerLogin& typed);
    bool isAsking() const { return m_question.isAsking(); }
    void mayAskAgain() { m_isDeclined = false; }  // who will not say is left alone, else every call would bring it up
    void stopAsking() { m_question.withdraw(); }

    Fetched get(const ServerFile& file);
    // The last one: that the phone has seen of him. Only what has come of that may still bear another's name.
    FetchedUserFile getUserFile(const ServerFile& file, const UserFile& last);
    bool put(const ServerFile& file, std::string content);
    bool remove(const ServerFile& file);

    void forgetUser();

    Retries& retries() { return m_retries; }

private:
    // The same answer counts from the next round of retries on.
    bool isNewDoubt(const std::string& fileName, FetchedUserFile::Outcome answer);
    bool sendRequest(const ServerFile& file, CHTTPRequest request, CHTTPResponse& response);

    HttpResult request(const std::string& url, const CHTTPRequest& request, CHTTPResponse& response, bool mayAsk);
    bool answerChallenge(const std::string& url, const CHTTPResponse& response, bool mayAsk);

    CHTTPInterface m_client;
    Logins m_logins{BACKUP_LOGIN};
    CredentialsScreen m_question;
    std::string m_asksFor;  // the URL that wants a login
    Retries m_retries;
    struct Doubt {
        FetchedUserFile::Outcome answer = FetchedUserFile::failed;
        int round = 0;  // of retries
    };
    std::map<std::string, Doubt> m_doubts;  // by the names of the files
    bool m_isDeclined = false;
};

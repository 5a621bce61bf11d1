// Reads and writes files on the backup server, a web server that keeps the users' data. Each call waits for the
// server's answer. Only for the task "tBackupRestore".
#pragma once

#include <optional>

#include "application/browser/load/credentialsScreen.h"
#include "application/browser/load/logins.h"
#include "core/messages/messageKind.h"
#include "manager/backup_restore/receivedFile.h"
#include "manager/backup_restore/retries.h"

// "http://host:81/dir" and "a.txt" make "http://host:81/dir/a.txt". A port behind a slash is put after the name:
// "http://host/:81" makes "http://host/a.txt:81". None: the base is no HTTP or HTTPS URL, or the name is not that of a
// file alone.
std::optional<std::string> composeURL(const std::string& base, const std::string& fileName);

// If BRAUTH is 1, a request over TLS contains a user's phone password, which the server may check. All others contain
// the login that somebody has typed for the server, and only for these is the user asked for one.
struct FileRequest {
    std::string name;
    bool isAdminMenu = false;  // the file lies at AMADMIN; all others lie at BRURI
    bool isRecording = false;  // an agent's greeting: sent without a phone password
    // The file's user has left: nobody is asked for a login. The phone password is that user's own; if the phone no
    // longer knows it, the request contains none.
    bool isOfAbsentUser = false;
    bool isOfAbsentAgent = false;  // the file's agent has left: nobody is asked for a login
    // A date, as in Fetched::lastModified. If the file has not changed since then, get() answers Fetched::failed.
    // Empty: gets the file in any case.
    std::string ifModifiedSince;
};

// The user's answer when the phone has asked them for a login. The request that needed it has failed meanwhile.
struct BackupServerLogin {
    std::string origin;     // the server, as originOf (httpInterface.h) answers it
    std::string realm;      // the part of the server that the login is for, in the server's words
    HttpCredentials login;  // incomplete when the user has declined
};
// To "tBackupRestore", which then repeats the request, unless the user has declined.
inline constexpr MessageKind<BackupServerLogin> BACKUP_LOGIN_TYPED{1001};

class BackupServer {
public:
    BackupServer();

    // Uses that login for all later requests to its server, or notes that the user has declined.
    void logIn(const BackupServerLogin& typed);
    bool isAsking() const { return m_question.isAsking(); }  // a screen asks the user for a login
    void allowQuestion() { m_hasUserDeclined = false; }  // after a user has declined, nobody is asked before this call
    void stopAsking() { m_question.withdraw(); }         // closes that screen

    Fetched get(const FileRequest& file);  // gets any file, without a judgement on its content
    // Gets a user's file, and judges whether it is whole and belongs to this user. `lastSeen` is their last file that
    // phone and server both had. A file with another user's name inside counts only if it includes `lastSeen`.
    FetchedUserFile getUserFile(const FileRequest& file, const UserFile& lastSeen);
    // These write and delete a file on the server. False: the server has not confirmed that. If only its answer was
    // lost, it has done so all the same.
    bool put(const FileRequest& file, std::string content);
    bool remove(const FileRequest& file);

    // Forgets the logins that the user has typed. The one in the settings stays: wb_cancel_and_clear_credentials()
    // clears that.
    void clearUser();

    // Decides when failed requests are tried again.
    Retries& retries() { return m_retries; }

private:
    // True: the outcome has been the same since an earlier round of retries. False: another round follows soon.
    bool recordDoubtfulAnswer(const std::string& fileName, FetchedUserFile::Outcome outcome);
    bool sendRequest(const FileRequest& file, CHTTPRequest request, CHTTPResponse& response);

    HttpResult request(const std::string& url, const CHTTPRequest& request, CHTTPResponse& response, bool mayAsk);
    bool answerChallenge(const std::string& url, const CHTTPResponse& response, bool mayAsk);

    CHTTPInterface m_client;
    Logins m_logins{BACKUP_LOGIN};
    CredentialsScreen m_question;
    std::string m_asksFor;  // the URL for which the user is asked for a login
    Retries m_retries;
    struct DoubtfulAnswer {
        FetchedUserFile::Outcome outcome = FetchedUserFile::failed;
        int round = 0;  // Retries::round() when it came first
    };
    std::map<std::string, DoubtfulAnswer> m_doubtfulAnswers;  // by the names of the files
    bool m_hasUserDeclined = false;
};

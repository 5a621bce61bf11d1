// Notifies registration of events on the signalling channel. Registration then decides which server the phone tries
// next. A server with "TTS" (time to service) opens the connection of the channel itself; with any other server, the
// phone opens it.
//
// Thread-safe. The first group of functions does not block. All others take the lock `libUserServices`, so the caller
// must not hold a lock of the signalling link, the login screens, the call manager or the audio.
#pragma once

struct RasEndpoint;

class H323Control {
public:
    static H323Control* getInstance();  // never nullptr

    // --- Do not block ---
    // With TTS, returns true if there is no signalling channel. Without TTS, returns true only if evenWithoutTts is set
    // and the phone has lost its channel or its registration.
    bool isInFailover(bool evenWithoutTts) const;
    bool GetCallState() const;  // returns whether the user is in a call, like CCallMgr::isOffHookInCall()
    bool isRebooting() const;   // returns true if registration restarts the phone, or after prepareRestart()
    void prepareRestart();      // stops all requests to servers. The caller restarts the phone
    // Returns true from a failure of the channel until there is a new one or registration is stopped. Without TTS, only
    // the failure of an active channel counts, and not if the server has reset the connection.
    bool isRecoveringChannel() const;
    void CSChannelREquesting();  // only with TTS: asks the server to open the channel, which the user needs now
    void EndCall();  // call when the phone has gone on hook: without a channel, it then searches for a server

    // --- Events on the signalling channel ---
    void CSChannelActive();          // the server has connected it
    void CSChannelFailed();          // it is lost
    void CSChannelClosedByServer();  // it is lost because the server has reset the connection
    void serverSentFin();            // it is lost because the server has closed the connection in an orderly way
    // The server is ending it, by a message or by a frame that cannot be parsed. Only records this: CSChannelFailed()
    // must follow.
    void ReleaseCompleteOnCall();

private:
    explicit H323Control(RasEndpoint& endpoint) : m_endpoint(endpoint) {}

    RasEndpoint& m_endpoint;
};

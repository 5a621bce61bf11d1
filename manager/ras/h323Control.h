// Tells registration what becomes of the signalling channel. Registration then decides which server the phone turns to
// next. A server with "TTS" opens the connection of the channel itself. With any other server the phone does.
//
// Any task may call. The first group of functions never waits. All others take the lock `libUserServices`, so the
// caller must hold no lock of the signalling link, the login screens, the call manager or the audio.
#pragma once

struct RasEndpoint;

class H323Control {
public:
    static H323Control* getInstance();  // never null

    // --- Without waiting ---
    // With TTS: there is no signalling channel. Without TTS: the phone has lost its channel or its registration, and
    // countLostChannel is true; false if there was no channel yet.
    bool isInFailover(bool countLostChannel) const;
    bool GetCallState() const;  // the user is in a call, as CCallMgr::isOffHookInCall() says
    bool isRebooting() const;   // registration restarts the phone, or prepareRestart() was called
    void prepareRestart();      // from now on the phone asks no server any more. The caller restarts it
    // True from a failure of the channel until there is a new one or registration is stopped. Without TTS, only the
    // failure of an active channel counts, and not if the server has reset the connection.
    bool isRecoveringLink() const;
    void CSChannelREquesting();  // asks the server to open the channel, which the user needs now. Call it only with TTS
    void EndCall();  // call it when the phone has gone on hook: without a channel, it then looks for a server

    // --- What becomes of the signalling channel ---
    void CSChannelActive();          // the server has connected it
    void CSChannelFailed();          // it is lost
    void CSChannelClosedByServer();  // it is lost, since the server has reset the connection
    void serverSentFin();            // it is lost, since the server has closed the connection in good order
    // Only notes that the server is ending it, by a message or by a frame that cannot be read. CSChannelFailed() must
    // follow, and acts on it.
    void ReleaseCompleteOnCall();

private:
    explicit H323Control(RasEndpoint& endpoint) : m_endpoint(endpoint) {}

    RasEndpoint& m_endpoint;
};

// Tells registration what becomes of the signalling channel. Registration then decides which server the phone turns to
// next.
//
// Any task may call. The first group of functions never waits. All others take the lock `libUserServices`, so the
// caller must hold no lock of the signalling link, the login screens, the call manager or the audio.
#pragma once

struct RasEndpoint;

class H323Control {
public:
    static H323Control* getInstance();  // never null

    // --- Without waiting ---
    // True while there is no signalling channel. But when the phone opens the connection, and not the server, this is
    // true only after the channel was lost, and only if countLostChannel is true.
    bool isInFailover(bool countLostChannel) const;
    bool GetCallState() const;      // true while the user is in a call
    bool isRebooting() const;       // a restart is due
    void setRebooting();            // from now on the phone asks no server any more
    bool isRecoveringLink() const;  // from the loss of the channel until there is a new one
    void CSChannelREquesting();     // the user has pressed a key, and the server must open the channel
    void EndCall();                 // the phone went on hook: without a channel, it now looks for a server again

    // --- What becomes of the signalling channel ---
    void CSChannelActive();
    void CSChannelFailed();
    void CSChannelClosedByServer();  // by a reset
    void ReleaseCompleteOnCall();    // the server has ended it by a message; CSChannelFailed follows
    void serverSentFin();            // the server has closed the connection in good order; CSChannelFailed follows

private:
    explicit H323Control(RasEndpoint& endpoint) : m_endpoint(endpoint) {}

    RasEndpoint& m_endpoint;
};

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
    // Whether the user's keys cannot reach the server now. With a server that opens the connection itself: true while
    // there is no signalling channel. With any other: true from the loss of the channel or the registration until there
    // is a new channel or registration is stopped; but always false if countLostChannel is false.
    bool isInFailover(bool countLostChannel) const;
    bool GetCallState() const;  // true while the phone is off hook in a connected call
    bool isRebooting() const;   // a restart is due
    void setRebooting();        // from now on the phone asks no server any more
    // The channel was lost, and there has been no new one since. Stays false after a reset by a server that does not
    // open the connection itself.
    bool isRecoveringLink() const;
    void CSChannelREquesting();  // asks a server with "TTS" to open the channel, which the user needs now
    void EndCall();              // the phone went on hook: without a channel, it now looks for a server again

    // --- What becomes of the signalling channel ---
    void CSChannelActive();          // the server has connected it
    void CSChannelFailed();          // it is lost
    void CSChannelClosedByServer();  // it is lost, since the server has reset the connection
    // These only note how the server has ended the channel. CSChannelFailed() must follow, and acts on it.
    void ReleaseCompleteOnCall();  // by a message, or by a frame that cannot be read
    void serverSentFin();          // by closing the connection in good order

private:
    explicit H323Control(RasEndpoint& endpoint) : m_endpoint(endpoint) {}

    RasEndpoint& m_endpoint;
};

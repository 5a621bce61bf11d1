// Failover as the signalling channel and the phone see it: it hears what becomes of the channel, and decides which
// server the phone turns to next. As with CRASComm, all but the questions at the top take the lock `libUserServices`.
#pragma once

struct RasEndpoint;

class H323Control {
public:
    static H323Control* getInstance();  // never null

    // --- Without waiting ---
    // Whether the signalling channel must not be used. Without TTS a lost channel counts only if the caller says so.
    bool isInFailover(bool countLostChannel) const;
    bool GetCallState() const;  // whether the user has a call
    bool isRebooting() const;
    void setRebooting();
    bool isRecoveringLink() const;  // from the failure of the channel until there is a new one
    void CSChannelREquesting();     // TTS: the user needs one
    void EndCall();                 // the phone went on hook

    // --- The signalling channel ---
    void CSChannelActive();
    void CSChannelFailed();
    void CSChannelClosedByServer();  // by a reset
    void ReleaseCompleteOnCall();
    void serverSentFin();  // before CSChannelFailed, when the server has closed it in good order

private:
    explicit H323Control(RasEndpoint& endpoint) : m_endpoint(endpoint) {}

    RasEndpoint& m_endpoint;
};

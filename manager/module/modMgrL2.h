// The link to the button modules (layer 2). It registers new modules, checks regularly that they are still connected,
// and splits messages into frames.
//
// A module's place is its position in the chain, from 0. On the line, the module is addressed by an interface number.
// This class has neither a thread nor a clock: "tModMgrLayer2" calls it and passes the time.
#pragma once

#include <array>
#include <chrono>
#include <optional>
#include <vector>

#include "manager/module/moduleKind.h"
#include "manager/module/wireFrame.h"

class CModMgrL2 {
public:
    using Time = std::chrono::steady_clock::time_point;

    struct Callbacks {
        virtual ~Callbacks() = default;
        virtual void sendToModules(std::vector<uint8_t> frame) = 0;
        virtual bool mayRegister() = 0;  // if false, requests for registration are ignored for now
        virtual void connected(int place, ModuleKind kind) = 0;
        virtual void disconnected(int place) = 0;
        virtual void received(int place, OctetView message, Time now) = 0;  // the checksum is not verified yet
    };
    explicit CModMgrL2(Callbacks& callbacks) : m_callbacks(callbacks) {}

    void handle(OctetView frame, Time now);  // a frame from a module
    void checkTime(Time now);                // polls the modules if it is time, and drops those that do not answer
    std::optional<Time> nextCheck() const;   // when checkTime is due; std::nullopt if there is nothing to check

    bool sendFrame(int place, OctetView message);  // false if there is no module or the message is too long for it
    void disconnect(int place);  // for a module that no longer answers: calls disconnected(), and restarts the module
    // Polls the modules every second instead of every five seconds, for use while the power supply does not suffice.
    void setFastKeepAlive(bool on, Time now);

private:
    struct Interface {
        std::optional<ModuleKind> kind;  // std::nullopt if there is no module
        size_t longestFrame = 0;
        int highestSegment = 0;
        int unansweredPolls = 0;
        std::vector<uint8_t> message;  // the segments that have arrived so far
    };
    struct Request {  // of a module that wants to be registered
        ModuleKind kind;
        uint8_t longestFrame;
        uint8_t highestSegment;
        std::vector<uint8_t> extra;  // octets that the response must return
    };
    // A module that requests registration may already be registered, and have restarted. So the phone first polls each
    // registered module, and drops one that does not answer.
    struct PresenceCheck {
        Request request;
        int place;  // the module that is being polled
    };

    void regReqMsg(const WireFrame& frame, Time now);
    bool fitsOthers(ModuleKind kind) const;
    void admit(const Request& request, Time now);
    void handleKeepAlive(int place, Time now);
    void handleSegment(const WireFrame& frame, Time now);

    void pollAlone(int place);           // polls a single module
    void pollNext(int after, Time now);  // polls the next module; after the last one, registers the new module
    void checkPresence(Time now);
    void keepAlive(Time now);
    bool isRegistered(int place) const;
    bool anyRegistered() const;
    int nextRegistered(int from) const;  // returns MODULE_PLACES if there is none from that place on
    std::chrono::seconds keepAliveInterval() const;
    void resetModule(int interface);
    void drop(int place);

    Callbacks& m_callbacks;
    std::array<Interface, MODULE_PLACES> m_interfaces;
    std::optional<PresenceCheck> m_presenceCheck;
    std::optional<Time> m_nextCheck;  // when the next poll is due
    bool m_fastKeepAlive = false;
};

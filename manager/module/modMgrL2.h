// The link to the button modules (layer 2). It registers new modules, asks regularly whether they are still there, and
// cuts messages into frames.
//
// A module's place is its position in the chain, from 0. On the line the module is addressed by an interface number.
// This class has neither a thread nor a clock: "tModMgrLayer2" calls it and tells the time.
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

    // What the link needs of its owner.
    struct Callbacks {
        virtual ~Callbacks() = default;
        virtual void sendToModules(std::vector<uint8_t> frame) = 0;
        virtual bool mayRegister() = 0;  // false: modules that ask to be registered get no answer yet
        virtual void connected(int place, ModuleKind kind) = 0;
        virtual void disconnected(int place) = 0;
        virtual void received(int place, OctetView message, Time now) = 0;  // its checksum tells whether it is whole
    };
    explicit CModMgrL2(Callbacks& callbacks) : m_callbacks(callbacks) {}

    void handle(OctetView frame, Time now);  // a frame from a module
    void checkTime(Time now);  // asks the modules whether they are still there, if it is time, and drops silent ones
    std::optional<Time> nextCheck() const;  // when checkTime is due; none: there is nothing to check

    bool sendFrame(int place, OctetView message);  // false: no module is there, or the message is too long for it
    void disconnect(int place);  // for a module that no longer answers: calls disconnected(), then restarts it
    // True: asks the modules each second, not each fifth; for as long as the power does not suffice.
    void setFastKeepAlive(bool on, Time now);

private:
    struct Interface {
        std::optional<ModuleKind> kind;  // none: there is no module
        size_t longestFrame = 0;
        int highestSegment = 0;
        int unansweredPolls = 0;
        std::vector<uint8_t> message;  // the segments that have come so far
    };
    struct Request {  // of a module that wants to be registered
        ModuleKind kind;
        uint8_t longestFrame;
        uint8_t highestSegment;
        std::vector<uint8_t> extra;  // octets that the answer must return
    };
    // A module that asks for registration may be one that is registered already, and has restarted. So the phone first
    // asks each registered module whether it is still there, and drops one that is silent.
    struct PresenceCheck {
        Request request;
        int place;  // which module is being asked
    };

    void regReqMsg(const WireFrame& frame, Time now);
    bool fitsOthers(ModuleKind kind) const;
    void admit(const Request& request, Time now);
    void handleKeepAlive(int place, Time now);
    void handleSegment(const WireFrame& frame, Time now);

    void pollAlone(int place);           // asks one module whether it is still there
    void pollNext(int after, Time now);  // asks the next module; after the last module, admits a new module
    void checkPresence(Time now);
    void keepAlive(Time now);
    bool isRegistered(int place) const;
    bool anyRegistered() const;
    int nextRegistered(int from) const;  // MODULE_PLACES when there is none from that place on
    std::chrono::seconds alivePeriod() const;
    void resetModule(int interface);
    void drop(int place);

    Callbacks& m_callbacks;
    std::array<Interface, MODULE_PLACES> m_interfaces;
    std::optional<PresenceCheck> m_presenceCheck;
    std::optional<Time> m_nextCheck;  // when the next question to the modules is due
    bool m_fastKeepAlive = false;
};

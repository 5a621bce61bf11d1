// The link to the button modules: gives each an interface, sees by keep-alives that it is still there, and carries
// whole messages in segments. Without threads and clocks of its own; "tModMgrLayer2" drives it.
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

    struct Neighbours {
        virtual ~Neighbours() = default;
        virtual void sendOnLine(std::vector<uint8_t> frame) = 0;
        virtual bool mayRegister() = 0;
        virtual void connected(int place, ModuleKind kind) = 0;
        virtual void disconnected(int place) = 0;
        virtual void received(int place, OctetView message, Time now) = 0;
    };
    explicit CModMgrL2(Neighbours& neighbours) : m_neighbours(neighbours) {}

    void take(OctetView frame, Time now);
    void checkTime(Time now);
    std::optional<Time> nextCheck() const;

    bool sendFrame(int place, OctetView message);  // false: it is too long for this module
    void disconnect(int place);                    // it answers no more, and is to start anew
    void setFastKeepAlive(bool on, Time now);      // while the power does not suffice

private:
    struct Interface {
        std::optional<ModuleKind> kind;  // none: it is free
        size_t longestFrame = 0;
        int highestSegment = 0;
        int unansweredPolls = 0;
        std::vector<uint8_t> message;  // its segments so far
    };
    struct Request {
        ModuleKind kind;
        uint8_t longestFrame;
        uint8_t highestSegment;
        std::vector<uint8_t> extra;  // goes back with the answer
    };
    // Before a new module joins, those that are known must show that they are still there: it may be one of them.
    struct RollCall {
        Request request;
        int place;
    };

    void regReqMsg(const WireFrame& frame, Time now);
    bool fits(ModuleKind kind) const;
    void admit(const Request& request, Time now);
    void takeKeepAlive(int interface, Time now);
    void takeSegment(const WireFrame& frame, Time now);

    void pollAlone(int place);
    void callNext(int after, Time now);
    void checkRollCall(Time now);
    void keepAlive(Time now);
    bool isRegistered(int place) const;
    bool anyRegistered() const;
    int nextRegistered(int from) const;  // MODULE_PLACES: none
    std::chrono::seconds alivePeriod() const;
    void resetModule(int interface);
    void drop(int place);

    Neighbours& m_neighbours;
    std::array<Interface, MODULE_PLACES> m_interfaces;
    std::optional<RollCall> m_rollCall;
    std::optional<Time> m_nextCheck;  // of the roll call, else of all by keep-alives
    bool m_fastKeepAlive = false;
};

// Controls all button modules (layer 3). It sends each module what it must show, and forwards its key presses.
//
// This class has neither a thread nor a clock: "tModMgrLayer2" calls it and passes the time.
#pragma once

#include <functional>
#include <memory>

#include "manager/module/modMgrL2.h"
#include "manager/module/moduleBoard.h"
#include "manager/module/moduleDialogue.h"
#include "manager/module/moduleDisplay.h"

class CModMgrL3 : CModMgrL2::Callbacks {
public:
    using Time = CModMgrL2::Time;
    using SendToModules = std::function<void(std::vector<uint8_t>)>;

    CModMgrL3(SendToModules sendToModules, std::function<bool()> phoneIsReady)
        : m_sendToModules(std::move(sendToModules)), m_phoneIsReady(std::move(phoneIsReady)) {}

    void handle(OctetView frame, Time now) { m_link.handle(frame, now); }  // a frame from a module
    void allowModules() { m_modulesAllowed = true; }                       // no module is registered before this call
    // Call when there is power for this module, which then shows its keys. `place` counts from 0.
    void grantPower(int place);
    // Polls the modules every second instead of every five seconds, for use while the power supply does not suffice.
    void setFastKeepAlive(bool on, Time now) { m_link.setFastKeepAlive(on, now); }

    // Does what is due, and sends the next message to each module that has confirmed the previous one. Call it after
    // each of the calls above, when MODULES_TO_UPDATE arrives, and at nextUpdate().
    void update(Time now);
    Time nextUpdate() const;  // Time::max() if no update is scheduled

private:
    struct Module {
        explicit Module(ModuleKind itsKind) : kind(itsKind) {}
        const ModuleKind kind;
        ModuleDialogue dialogue;
        // Asks how much power the module needs. std::nullopt once the module has confirmed it.
        std::optional<ModuleMessage> powerQuery;
        std::unique_ptr<ModuleDisplay> display;  // nullptr until the module has power
        ModuleInfo info;
        std::optional<Time> nextLabels;  // when changed labels are sent
    };

    void sendToModules(std::vector<uint8_t> frame) override { m_sendToModules(std::move(frame)); }
    bool mayRegister() override { return m_modulesAllowed && m_phoneIsReady(); }
    void connected(int place, ModuleKind kind) override;
    void disconnected(int place) override;
    void received(int place, OctetView message, Time now) override;

    void handleResult(int place, const ModuleDialogue::Result& result);
    void handleMessage(int place, const ModuleMessage& message);
    void sendNextMessage(int place, Time now);
    void send(int place, const ModuleMessage& message, Time now);
    void reportModules() const;

    SendToModules m_sendToModules;
    std::function<bool()> m_phoneIsReady;
    bool m_modulesAllowed = false;
    CModMgrL2 m_link{*this};
    std::array<std::unique_ptr<Module>, MODULE_PLACES> m_modules;
};

// The conversation with all modules: who may come, what each is to show, and what the phone hears from them. Without
// threads and clocks of its own; "tModMgrLayer2" drives it.
#pragma once

#include <functional>
#include <memory>

#include "manager/module/modMgrL2.h"
#include "manager/module/moduleBoard.h"
#include "manager/module/moduleDialogue.h"
#include "manager/module/moduleFace.h"

class CModMgrL3 : CModMgrL2::Neighbours {
public:
    using Time = CModMgrL2::Time;
    using SendOnLine = std::function<void(std::vector<uint8_t>)>;

    CModMgrL3(SendOnLine sendOnLine, std::function<bool()> phoneIsReady)
        : m_sendOnLine(std::move(sendOnLine)), m_phoneIsReady(std::move(phoneIsReady)) {}

    void take(OctetView frame, Time now) { m_link.take(frame, now); }
    void allowModules() { m_modulesAllowed = true; }
    void givePower(int place);
    void setFastKeepAlive(bool on, Time now) { m_link.setFastKeepAlive(on, now); }

    // Does what is due, and gives each module that has time its next message.
    void update(Time now);
    Time nextUpdate() const;

private:
    struct Module {
        explicit Module(ModuleKind itsKind) : kind(itsKind) {}
        const ModuleKind kind;
        ModuleDialogue dialogue;
        std::optional<ModuleMessage> question;  // that it must answer before anything else
        std::unique_ptr<ModuleFace> face;       // once it has power
        ModuleFacts facts;
        std::optional<Time> nextLabels;
    };

    void sendOnLine(std::vector<uint8_t> frame) override { m_sendOnLine(std::move(frame)); }
    bool mayRegister() override { return m_modulesAllowed && m_phoneIsReady(); }
    void connected(int place, ModuleKind kind) override;
    void disconnected(int place) override;
    void received(int place, OctetView message, Time now) override;

    void act(int place, const ModuleDialogue::Turn& turn);
    void hear(int place, const ModuleMessage& message);
    void giveNextMessage(int place, Time now);
    void send(int place, const ModuleMessage& message, Time now);
    void tellWhoIsThere() const;

    SendOnLine m_sendOnLine;
    std::function<bool()> m_phoneIsReady;
    bool m_modulesAllowed = false;
    CModMgrL2 m_link{*this};
    std::array<std::unique_ptr<Module>, MODULE_PLACES> m_modules;
};

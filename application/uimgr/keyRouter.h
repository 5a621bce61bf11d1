// Decides which task a key is for.
#pragma once

#include <map>

#include "application/uimgr/hiddenSequence.h"
#include "core/messages/taskMessage.h"
#include "core/messages/to/application.h"

class Focus;
class Outbox;
class TextMode;

class KeyRouter {
public:
    KeyRouter(Outbox& outbox, Focus& focus, TextMode& textMode)
        : m_outbox(outbox), m_focus(focus), m_textMode(textMode) {}

    bool take(const TaskMessage& message);  // false: neither a key nor a touch
    void setOffHook(bool offHook) { m_offHook = offHook; }
    bool isOffHook() const { return m_offHook; }

private:
    using KeyKind = MessageKind<KeyMsg>;

    void takeKey(KeyKind kind, const KeyMsg& message);
    void takeTouch(KeyKind kind, const KeyMsg& message);
    bool isMeantForFormerScreen(int key, int task);
    int taskFor(int key);
    int taskForAudioKey(int key);
    int taskForStatusScreen(int key) const;
    int taskForDialKey() const;
    int taskForFixedKey(int key);
    int openMenu();
    int showPhone();
    int openList(int key);
    int taskInFront() const;

    Outbox& m_outbox;
    Focus& m_focus;
    TextMode& m_textMode;
    HiddenSequence m_hiddenSequence;
    bool m_offHook = false;
    std::map<int, int> m_pressed;  // the task that got each key which is down
};

// Sends each key to the task that it is meant for. Some keys do something here, too: "Contacts", for example, asks for
// the contacts to come to the front.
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

    bool handle(const TaskMessage& message);  // false: the message is neither a key nor a touch
    void setOffHook(bool offHook) { m_offHook = offHook; }
    bool isOffHook() const { return m_offHook; }

private:
    using KeyKind = MessageKind<KeyMsg>;

    void routeKey(KeyKind kind, const KeyMsg& message);
    void routeTouch(KeyKind kind, const KeyMsg& message);
    // Notes whether the user is typing. True: the key was meant for an editor that has just lost the dial pad.
    bool updateTyping(int key, int task);

    // Each of these does what a key means to the UI manager itself, and answers which task gets the key. NOBODY: none.
    int handleKey(int key);
    int handleAudioKey(int key);
    int handleFixedKey(int key);
    int openMenu();
    int showPhone();
    int openList(int key);

    int taskForStatusScreen(int key) const;  // while a status screen is in front. NOBODY: none
    int taskForDialKey() const;
    int taskInFront() const;

    Outbox& m_outbox;
    Focus& m_focus;
    TextMode& m_textMode;
    HiddenSequence m_hiddenSequence;
    bool m_offHook = false;
    std::map<int, int> m_pressed;  // for each key that is down: the task that got it, and also gets its release
};

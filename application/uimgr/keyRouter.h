// Sends each key to the task that handles it. Some keys also have an effect here: "Contacts", for example, requests the
// focus for the contacts.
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

    bool handle(const TaskMessage& message);  // returns false if the message is neither a key nor a touch
    void setOffHook(bool offHook) { m_offHook = offHook; }
    bool isOffHook() const { return m_offHook; }

private:
    using KeyKind = MessageKind<KeyMsg>;

    void routeKey(KeyKind kind, const KeyMsg& message);
    void routeTouch(KeyKind kind, const KeyMsg& message);
    // Records whether the user is typing. Returns true if the key was meant for an editor that has just lost the dial
    // pad.
    bool updateTyping(int key, int task);

    // These execute what the key does in the UI manager itself, and return the task that gets the key, or NOBODY.
    int handleKey(int key);
    int handleAudioKey(int key);
    int handleFixedKey(int key);
    int openMenu();
    int showPhone();
    int openList(int key);

    int taskForStatusScreen(int key) const;  // while a status screen has the focus; may return NOBODY
    int taskForDialKey() const;
    int taskInFront() const;

    Outbox& m_outbox;
    Focus& m_focus;
    TextMode& m_textMode;
    HiddenSequence m_hiddenSequence;
    bool m_offHook = false;
    std::map<int, int> m_pressedKeys;  // with the task that got the press and must get the release
};

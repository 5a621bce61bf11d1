// What each key does while the phone application has the keys. For "tPhone", which must hold no lock when it calls.
#pragma once

#include <optional>

#include "core/messages/to/application.h"
#include "core/messages/to/phone.h"

class KeyDispatch {
public:
    void press(const KeyMsg& key);
    void release(const KeyMsg& key);              // matters only for digits: the server is told how long each is held
    void pressOnModule(const ModuleKeyMsg& key);  // also while another application has the keys of the phone

private:
    enum class Feedback { none, click, error };  // the sound that answers the key

    // `isDisconnected`: this is a dial key, and the phone has lost its server. Then "tPParse" shows the digit.
    Feedback dispatch(const KeyMsg& key, bool isDisconnected);
    Feedback pressDialKey(const KeyMsg& key, bool isDisconnected);
    static Feedback pressLineKey(int position);
    static Feedback pressFixedKey(int key);
    static Feedback pressMessageKey();
    static Feedback navigate(int key);
    static Feedback pressSelectKey();
    static Feedback pressSideKey(int key);
    static Feedback edit(int key);
    void SendDigitRelease();

    std::optional<KeyMsg> m_digitDown;  // the digit whose release the server has yet to be told
};

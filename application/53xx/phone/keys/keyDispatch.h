// Executes the keys of the phone application. Used by "tPhone", which must not hold a lock when it calls.
#pragma once

#include <optional>

#include "core/messages/to/application.h"
#include "core/messages/to/phone.h"

class KeyDispatch {
public:
    void press(const KeyMsg& key);
    void release(const KeyMsg& key);              // the server is notified of the release of digits only
    void pressOnModule(const ModuleKeyMsg& key);  // also while another application has the focus

private:
    enum class Feedback { none, click, error };  // the sound to play for the key

    // `isDisconnected`: this is a dial key, and the server is not connected. "tPParse" then displays the digit.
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

    std::optional<KeyMsg> m_digitDown;  // a pressed digit whose release has not been sent to the server yet
};

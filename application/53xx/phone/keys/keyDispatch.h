// What the keys of the phone mean to the phone application. For "tPhone", which holds no lock when it calls.
#pragma once

#include <optional>

#include "core/messages/to/application.h"
#include "core/messages/to/phone.h"

class KeyDispatch {
public:
    void press(const KeyMsg& key);
    void release(const KeyMsg& key);
    void pressOnModule(const ModuleKeyMsg& key);

private:
    enum class Feedback { none, click, error };

    Feedback dispatch(const KeyMsg& key, bool inFailover);
    Feedback pressDialKey(const KeyMsg& key, bool inFailover);
    static Feedback pressLineKey(int position);
    static Feedback pressFixedKey(int key);
    static Feedback pressMessageKey();
    static Feedback navigate(int key);
    static Feedback pressSelectKey();
    static Feedback pressSideKey(int key);
    static Feedback edit(int key);
    void SendDigitRelease();

    std::optional<KeyMsg> m_digitDown;  // as the server believes
};

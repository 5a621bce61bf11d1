// Sets the phone's clock to the call server's time. Each board implements it.
#pragma once

#include <ctime>
#include <string>

class CTimeSetterConfiged {
public:
    virtual ~CTimeSetterConfiged() = default;
    virtual int SetTime(const tm& localTime) = 0;  // returns 0, or a negative number on failure
    // These two are unused.
    virtual std::wstring GetTimeZoneName() const = 0;   // the time zone of the board's clock
    virtual bool IsConfigured() const { return true; }  // whether the clock can be set
};

// How the phone sets its clock from the call server's time of day; the board has the one that does it.
#pragma once

#include <ctime>
#include <string>

class CTimeSetterConfiged {
public:
    virtual ~CTimeSetterConfiged() = default;
    virtual int SetTime(const tm& time) = 0;  // 0, or negative on failure
    virtual std::wstring GetTimeZoneName() const = 0;
    virtual bool IsConfigured() const { return true; }  // whether the clock may be set
};

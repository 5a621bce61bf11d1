// Sets the clock of this board when the call server has told the time.
#pragma once

#include "manager/data/timeSetterConfiged.h"

class CDspgTimeSetterConfiged : public CTimeSetterConfiged {
public:
    static CDspgTimeSetterConfiged& instance();

    int SetTime(const tm& utc) override;                              // 0, or -1 if the clock cannot be set
    std::wstring GetTimeZoneName() const override { return L"UTC"; }  // SetTime() takes the time of this zone
};

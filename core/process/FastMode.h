// Whether the phone starts fast ("-fast"): with the settings lines of the last download instead of a new one.
#pragma once

class FastMode {
public:
    static FastMode& getInstance();

    void parseArgs(int count, const char* const* values);
    bool isFast() const { return m_fast; }

private:
    bool m_fast = false;
};

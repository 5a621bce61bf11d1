// A fact that outlives a restart: it is true as long as its file is there.
#pragma once

#include <string>

class LastingFlag {
public:
    explicit LastingFlag(std::string path);
    LastingFlag& operator=(bool isSet);
    operator bool() const { return m_isSet; }

private:
    const std::string m_path;
    bool m_isSet;
};

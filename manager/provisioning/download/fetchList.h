// Files that are to be fetched one after the other, each for its handler. For the task that sets up the network.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

class FetchList {
public:
    // Gets none for a file that cannot be had. False stops the list.
    using Handler = std::function<bool(const std::optional<std::string>& content)>;

    bool lstAdd_ScrExec(std::string pathOrUrl, Handler handler);  // false for a tenth one, or a name that is too long
    bool run();                                                   // and empties it. False: a handler has stopped it

private:
    std::vector<std::pair<std::string, Handler>> m_entries;
};

// A list of files to fetch from the file server one after the other, each with a handler for its content. For the task
// that sets up the network.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

class FetchList {
public:
    // Gets the content of a file. None: the file cannot be had, or a handler has refused the same content before. A
    // handler answers false to refuse the content and to end the whole list.
    using Handler = std::function<bool(const std::optional<std::string>& content)>;

    // False: the list has nine files already, or the name is too long.
    bool lstAdd_ScrExec(std::string pathOrUrl, Handler handler);
    bool run();  // empties the list, then fetches its files. False: a handler has ended that

private:
    std::vector<std::pair<std::string, Handler>> m_entries;
};

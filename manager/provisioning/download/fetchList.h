// A list of files to download from the file server, one after the other, each with a handler for its content. For the
// task that sets up the network.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

class FetchList {
public:
    // Gets the content of a file, or std::nullopt if the file is not available or a handler has already rejected the
    // same content. Returns false to reject the content and to stop processing the list.
    using Handler = std::function<bool(const std::optional<std::string>& content)>;

    // Returns false if the list already has nine files, or the name is too long.
    bool lstAdd_ScrExec(std::string pathOrUrl, Handler handler);
    // Clears the list, and downloads its files. Returns false if a handler has stopped it.
    bool run();

private:
    std::vector<std::pair<std::string, Handler>> m_entries;
};

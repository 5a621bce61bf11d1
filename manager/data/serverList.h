// An ordered list of servers, each with an address, a host name, or both. One of them can be marked as in use.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "manager/data/settingValue.h"
#include "platform/tasks/deadline.h"
#include "platform/tasks/mutex.h"

class CDSIPAddress;

struct Server {
    uint32_t ip = 0;         // IPv4, in host byte order; 0: none
    std::string ipStr;       // the same as text; "0.0.0.0" or empty if there is no IPv4 address
    std::string name;        // a host name, "10.1.1.1:80", or in some lists a URL or file name; may be empty
    IPv6Bytes ip6Address{};  // for an IPv4 server, the IPv4-mapped address, such as "::ffff:10.1.1.1"
    std::string ip6Str;      // the same as text

    bool hasAddress() const;
};

// Thread-safe. An Entry is immutable, and stays valid after the list has replaced it. Positions count from 1.
class CServerList {
public:
    using Entry = std::shared_ptr<const Server>;  // nullptr if there is no such server

    CServerList() = default;
    CServerList(const CServerList& other);  // copies the servers; none is in use in the copy
    CServerList& operator=(const CServerList& other);

    // These append a server, even 0.0.0.0 and ::, which mean "no server". They return false if the pointer is null.
    bool addIPv4(uint32_t address);
    bool addIPv6(const IPv6Bytes& address);
    bool addAddress(const CDSIPAddress* address);  // as IPv4 if the phone uses only IPv4, otherwise as IPv6
    // Appends one address or host name, and does not replace the list. An empty text appends 0.0.0.0.
    bool setFromString(std::string_view text);
    // These append a server with a host name. They return false if the pointer is null, or if both the address and the
    // name are missing.
    bool addServer(uint32_t address, std::string_view name);
    bool addServer6(const IPv6Bytes& address, std::string_view name);
    bool addServerAddress(const CDSIPAddress* address, std::string_view name);
    bool addServerRecord(const Server& server);  // appends a copy; always returns true
    void loadGatekeeperLists();                  // appends the missing call servers of the last registration
    bool clear();                                // always returns true

    int count() const;
    bool isEmpty() const;  // also true if all entries mean "no server"
    Entry getNth(int position) const;
    std::string getDisplayText() const;  // comma-separated names; the address if a server has no name
    bool containsIPv4(uint32_t address) const;
    bool containsIPv6(const IPv6Bytes& address) const;
    bool containsText(std::string_view text) const;  // an address or a host name
    // Return the host name of the server with this address, or an empty text if there is none. Unlike elsewhere, the
    // IPv4 address is in network byte order.
    std::string findNameByIPv4(uint32_t networkOrderAddress) const;
    std::string findNameByIPv6(const IPv6Bytes& address) const;

    // --- The server in use ---
    // Mark the first matching server as in use. Return false, and change nothing, if none matches.
    bool setInUseByIPv4(uint32_t address);
    bool setInUseByIPv6(const IPv6Bytes& address);
    bool setInUseByAddress(const CDSIPAddress* address);
    bool setInUseByName(std::string_view name);
    // Return the address or name of the server in use, or 0 or an empty text if there is none. A missing address can
    // also be 0.0.0.0, :: or ::ffff:0.0.0.0.
    uint32_t getInUse() const;                    // its IPv4 address
    bool getInUseIPv6(IPv6Bytes& address) const;  // returns false, and leaves `address` unchanged, if none is in use
    std::string getInUseAddrText() const;         // its IPv4 address
    std::string getInUseIPv6Text() const;
    std::string getInUseName() const;

    // --- Iteration. All tasks share one position ---
    // Each call returns the next server, or 0, nullptr or an empty text at the end. Only nextServer() detects the end
    // reliably, since a server may have no address or no name.
    void rewind();
    uint32_t nextIPv4();
    IPv6Bytes nextIPv6();
    void nextAddress(CDSIPAddress& address);
    std::string nextAddrText();
    std::string nextIPv6Text();
    std::string nextName();
    Entry nextServer();

    enum class Names {
        WITHOUT_ADDRESS,  // resolves only names that have no address yet
        ALL,              // also resolves names again that have an address, since it may have changed
    };
    // Resolves the host names, and returns at `deadline` at the latest. If a name cannot be resolved, it keeps its
    // previous address. Does not lock the list while it waits. Always returns true.
    bool resolveDNS(Deadline deadline = Deadline::never(), Names names = Names::WITHOUT_ADDRESS);
    // Returns whether the text can be a host name. Also true for an IPv4 address or an empty text.
    static bool isHostName(std::string_view text);

    // Pings the servers with an IPv4 address, beginning after the one in use. Marks the first one that replies as in
    // use, and returns its address, or 0 if none replies. Unused.
    uint32_t findReachable();

    void show() const;  // prints the list on the console
    static void printServer(const Entry& server);

private:
    static constexpr int NONE_IN_USE = -1;

    bool append(Server server);
    void replace(int position, const Server& resolved);
    template <typename Matches>
    int find(Matches matches) const;  // returns a position, or 0 if none matches
    template <typename Matches>
    Entry first(Matches matches) const;
    template <typename Matches>
    bool setInUse(Matches matches);
    Entry inUse() const;

    mutable RecursiveMutex m_mutex;
    std::vector<Entry> m_servers;
    std::string m_listText;
    int m_nextPosition = 1;
    int m_inUsePosition = NONE_IN_USE;
};

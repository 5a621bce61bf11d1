// An ordered list of servers. Each has an address, a host name, or both. One of them can be in use.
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
    uint32_t ip = 0;         // IPv4, the first octet in the most significant byte; 0: none
    std::string ipStr;       // the same as text; without an IPv4 address "0.0.0.0" or empty
    std::string name;        // a host name, "10.1.1.1:80", or in some lists a URL or the name of a file; may be empty
    IPv6Bytes ip6Address{};  // for an IPv4 server its address in the form "::ffff:10.1.1.1"
    std::string ip6Str;      // the same as text

    bool hasAddress() const;
};

// Any task may use a list at any time. An Entry never changes, so a task may keep and read it even after the list has
// replaced it. Positions count from 1.
class CServerList {
public:
    using Entry = std::shared_ptr<const Server>;  // null: no such server

    CServerList() = default;
    CServerList(const CServerList& other);  // copies the servers; in the copy none is in use
    CServerList& operator=(const CServerList& other);

    // These add a server at the end of the list, even 0.0.0.0 and ::, which mean "no server". False: the pointer is
    // null.
    bool addIPv4(uint32_t address);
    bool addIPv6(const IPv6Bytes& address);
    bool addAddress(const CDSIPAddress* address);  // its IPv4 form if the phone uses only IPv4, else its IPv6 form
    bool setFromString(std::string_view text);     // adds one address or host name; an empty text adds 0.0.0.0
    // These also take a host name. False: the pointer is null, or there is neither a name nor an address.
    bool addServer(uint32_t address, std::string_view name);
    bool addServer6(const IPv6Bytes& address, std::string_view name);
    bool addServerAddress(const CDSIPAddress* address, std::string_view name);
    bool addServerRecord(const Server& server);  // adds a copy; always true
    void loadGatekeeperLists();  // adds the call servers of the last registration that the list does not have yet
    bool clear();                // always true

    int count() const;
    bool isEmpty() const;  // also true when all its entries mean "no server"
    Entry getNth(int position) const;
    std::string getDisplayText() const;  // the name of each server, or else its address, separated by commas
    bool containsIPv4(uint32_t address) const;
    bool containsIPv6(const IPv6Bytes& address) const;
    bool containsText(std::string_view text) const;  // an address or a host name
    // The host name of the server with this address. Empty: no such server has a name. Unlike elsewhere, an IPv4
    // address must be in network byte order here.
    std::string findNameByIPv4(uint32_t networkOrderAddress) const;
    std::string findNameByIPv6(const IPv6Bytes& address) const;

    // --- The server in use ---
    // The first server that matches is in use from now on. False: none matches, and nothing has changed.
    bool setInUseByIPv4(uint32_t address);
    bool setInUseByIPv6(const IPv6Bytes& address);
    bool setInUseByAddress(const CDSIPAddress* address);
    bool setInUseByName(std::string_view name);
    // These tell which server is in use. 0 or empty: none, or it has no such address or name. A missing address can
    // also be given as 0.0.0.0, :: or ::ffff:0.0.0.0.
    uint32_t getInUse() const;                    // its IPv4 address
    bool getInUseIPv6(IPv6Bytes& address) const;  // false: none is in use, and `address` stays as it is
    std::string getInUseAddrText() const;         // its IPv4 address
    std::string getInUseIPv6Text() const;
    std::string getInUseName() const;

    // --- Going through the list. All tasks share one place in it. ---
    // Each call returns the next server, and after the last server 0, null or empty. Only nextServer() shows the end
    // for certain: a server may also lack the address or the name.
    void rewind();  // begins again with the first server
    uint32_t nextIPv4();
    IPv6Bytes nextIPv6();
    void nextAddress(CDSIPAddress& address);
    std::string nextAddrText();
    std::string nextIPv6Text();
    std::string nextName();
    Entry nextServer();

    enum class Names {
        WITHOUT_ADDRESS,  // looks up only names that have no address yet
        ALL,              // also looks up names that have an address: it may have changed
    };
    // Looks up the addresses of host names, and returns at `end` at the latest. A name keeps its address when no other
    // is found. Other tasks can use the list meanwhile. Always true.
    bool resolveDNS(Deadline end = Deadline::never(), Names names = Names::WITHOUT_ADDRESS);
    // False: the text cannot be a host name. Also true for an IPv4 address or an empty text.
    static bool isHostName(std::string_view text);

    // Pings the other servers with an IPv4 address, beginning after the one in use. The first that answers is in use
    // from now on, and its address is the result. 0: none has answered. Nothing in the phone calls it.
    uint32_t findReachable();

    void show() const;  // prints the list on the console
    static void printServer(const Entry& server);

private:
    static constexpr int NONE_IN_USE = -1;

    bool append(Server server);
    void replace(int position, const Server& resolved);
    template <typename Matches>
    int find(Matches matches) const;  // 0: none
    template <typename Matches>
    Entry first(Matches matches) const;
    template <typename Matches>
    bool setInUse(Matches matches);
    Entry inUse() const;

    mutable RecursiveMutex m_mutex;
    std::vector<Entry> m_servers;
    std::string m_listText;
    int m_nextIndex = 1;
    int m_inUseIndex = NONE_IN_USE;
};

// An ordered list of servers, each an address or a host name, and which of them is in use.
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
    uint32_t ip = 0;         // host order; 0: none
    std::string ipStr;       // dotted; "0.0.0.0" for a name or an IPv6 server, empty once the name led to IPv6
    std::string name;        // empty for a server given by its address
    IPv6Bytes ip6Address{};  // of an IPv4 server the mapped form
    std::string ip6Str;

    bool hasAddress() const;
};

// Any task may use a list at any time. An entry never changes: a list replaces it by another one, and who still holds
// the old one may go on reading it. Positions count from 1.
class CServerList {
public:
    using Entry = std::shared_ptr<const Server>;  // null: no such server

    CServerList() = default;
    CServerList(const CServerList& other);
    CServerList& operator=(const CServerList& other);

    // Adding at the end: false when there was nothing to add.
    bool addIPv4(uint32_t address);
    bool addIPv6(const IPv6Bytes& address);
    bool addAddress(const CDSIPAddress* address);  // of the family that the phone speaks
    bool setFromString(std::string_view text);     // an address or a host name; empty counts as 0.0.0.0
    bool addServer(uint32_t address, std::string_view name);
    bool addServer6(const IPv6Bytes& address, std::string_view name);
    bool addServerAddress(const CDSIPAddress* address, std::string_view name);
    bool addServerRecord(const Server& server);
    void loadGatekeeperLists();  // the saved gatekeepers that are not in the list yet
    bool clear();

    int count() const;
    bool isEmpty() const;  // also when it holds only 0.0.0.0, which stands for none
    Entry getNth(int position) const;
    std::string getDisplayText() const;  // all servers as they were given, with commas
    bool containsIPv4(uint32_t address) const;
    bool containsIPv6(const IPv6Bytes& address) const;
    bool containsText(std::string_view text) const;
    std::string findNameByIPv4(uint32_t networkOrderAddress) const;
    std::string findNameByIPv6(const IPv6Bytes& address) const;

    // The server in use: 0 or empty when there is none.
    bool setInUseByIPv4(uint32_t address);
    bool setInUseByIPv6(const IPv6Bytes& address);
    bool setInUseByAddress(const CDSIPAddress* address);
    bool setInUseByName(std::string_view name);
    uint32_t getInUse() const;
    bool getInUseIPv6(IPv6Bytes& address) const;
    std::string getInUseAddrText() const;
    std::string getInUseIPv6Text() const;
    std::string getInUseName() const;

    // One cursor for the list: each call answers the next server, and 0, null or empty at the end.
    void rewind();
    uint32_t nextIPv4();
    IPv6Bytes nextIPv6();
    void nextAddress(CDSIPAddress& address);
    std::string nextAddrText();
    std::string nextIPv6Text();
    std::string nextName();
    Entry nextServer();

    // Asks the name servers, as far as the time allows. Nobody else waits for it. A name whose server does not answer
    // may have got another address.
    enum class Names { WITHOUT_ADDRESS, ALL };
    bool resolveDNS(Deadline end = Deadline::never(), Names names = Names::WITHOUT_ADDRESS);
    static bool isHostName(std::string_view text);

    // Pings the servers after the one in use, in turn: the first that answers is in use from now on. 0: none did.
    uint32_t findReachable();

    void show() const;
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

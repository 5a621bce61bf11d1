// The calls between the users: what each key does to the call appearances of everybody concerned.
#pragma once

#include <list>

#include "tools/callserver/station.h"

class Exchange {
public:
    Exchange(const Configuration& configuration, const SocketAddress& server)
        : m_configuration(configuration), m_server(server) {}

    Station& admit(const User& user, Terminal& terminal);  // adds a phone that has registered; `user` may be empty
    void dismiss(Station& station);                        // takes the phone out of all calls, and deletes `station`

    void act(Station& station, const UserAction& action);  // does what the user wants, and tells the phones
    void ringFromEcho(const std::string& extension);       // the echo service calls this user, if an appearance is free
    void notifyPhones();  // sends each phone what has changed. Call it when a phone has opened its signalling channel

private:
    void handleScreenKey(Station& station, const RemoteKey& key);  // a key on the screen of a small-office server
    void hookChanges(Station& station, const HookReport& hook);
    void dial(Station& station, const std::string& digits);
    void press(Station& station, ButtonKey pressed);
    void pressLineKey(Station& station, int appearance);
    void pressDrop(Station& station);
    void pressSendAll(Station& station);
    void pressTransferOrConference(Station& station, Appearance::Purpose purpose);
    void callMailbox(Station& station);

    void route(Station& station, int appearance);
    void callService(Station& station, int appearance, Service service);
    void callUser(Station& station, int appearance);
    bool isTooShort(const std::string& digits) const;  // some numbers have more digits, so more may follow
    Party serviceParty(Service service) const;
    Station* stationOf(const std::string& extension);

    const Configuration& m_configuration;
    const SocketAddress m_server;
    std::list<Station> m_stations;
    // Timers that call ringFromEcho() soon after a user has called the service Callback. By the user's extension.
    std::map<std::string, Subscription> m_callbacks;
};

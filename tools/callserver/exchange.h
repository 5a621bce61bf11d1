// Call processing: handles the keys that the users press, and updates the call appearances of everybody in the call.
#pragma once

#include <list>

#include "tools/callserver/station.h"

class Exchange {
public:
    Exchange(const Configuration& configuration, const SocketAddress& server)
        : m_configuration(configuration), m_server(server) {}

    Station& addStation(const User& user, Terminal& terminal);  // for a phone that has registered; `user` may be empty
    void removeStation(Station& station);                       // disconnects all its calls, and deletes `station`

    void handle(Station& station, const UserAction& action);  // also calls notifyPhones()
    void ringFromEcho(const std::string& extension);  // the echo service calls this user, if an appearance is free
    void notifyPhones();  // sends all phones their changes. Call also when a phone has opened its signalling channel

private:
    void handleScreenKey(Station& station, const RemoteKey& key);  // on a screen of the small-office server
    void handleHook(Station& station, const HookReport& hook);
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
    bool isTooShort(const std::string& digits) const;  // more digits may follow, since longer numbers exist
    Party serviceParty(Service service) const;
    Station* stationOf(const std::string& extension);

    const Configuration& m_configuration;
    const SocketAddress m_server;
    std::list<Station> m_stations;
    // The timers of the service Callback, by the extension of the user to call.
    std::map<std::string, Subscription> m_callbacks;
};

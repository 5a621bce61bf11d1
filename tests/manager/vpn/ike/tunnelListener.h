// Stands in for the users of IKE: answers the gateway's requests for credentials, and records the events.
#pragma once

#include <mutex>

#include "manager/vpn/ike/ike.h"
#include "platform/tasks/mutex.h"

// Settings such as user, wanted and answer are read without the mutex, so change them only while
// no other task can call the listener. The mutex guards just the record in m_told.
class TunnelListener final : public IkeListener, public IpsecSas {
public:
    std::string user = "anna";
    std::string password = "sesam";
    // Counts down with each install(): with 2, the next two pairs are refused and the third is
    // recorded.
    int refusedInstalls = 0;
    std::vector<IpsecSelector> wanted;  // selectors that need SAs

    struct Told {
        std::vector<Phase1Outcome> outcomes;
        std::vector<XauthRequest> questions;
        std::vector<std::optional<IkeCfgRecord>> configurations;
        std::vector<std::pair<IpsecSelector, bool>> agreed;
        std::vector<IpsecSaPair> pairs;
        std::vector<uint32_t> ended;
    };
    // Returns a copy, so that a test can examine it while another task goes on recording.
    Told told() const {
        const std::lock_guard lock(m_mutex);
        return m_told;
    }
    void reset() {
        const std::lock_guard lock(m_mutex);
        m_told = {};
    }
    std::function<void(const XauthRequest&)> answer = isakmp_answer_xauth;

    void phase1Ended(const Phase1Outcome& outcome) override { note(&Told::outcomes, outcome); }
    // Records the question as it came, with the reply not yet filled in. note() has released the
    // mutex before answer() runs, so the answer may lead to further calls of this listener.
    void credentialsRequested(const XauthRequest& request) override {
        note(&Told::questions, request);
        XauthRequest answered = request;
        for (IkeAttribute& attribute : answered.reply) {
            if (attribute.type == XAUTH_USER_NAME)
                attribute.value.assign(user.begin(), user.end());
            if (attribute.type == XAUTH_USER_PASSWORD)
                attribute.value.assign(password.begin(), password.end());
        }
        answer(answered);
    }
    void configurationReceived(const std::optional<IkeCfgRecord>& record) override {
        note(&Told::configurations, record);
    }
    void phase2Ended(const IpsecSelector& selector, bool installed) override {
        note(&Told::agreed, std::pair(selector, installed));
    }

    bool install(const IpsecSaPair& pair) override {
        if (refusedInstalls-- > 0)
            return false;
        note(&Told::pairs, pair);
        return true;
    }
    // Only records the SPI. The pair stays in pairs until removeAllOf() or reset(), and hasSas()
    // goes by that list.
    void remove(uint32_t outboundSpi) override { note(&Told::ended, outboundSpi); }
    void removeAllOf(uint32_t) override {
        const std::lock_guard lock(m_mutex);
        m_told.pairs.clear();
    }
    void setLifetime(uint32_t, std::chrono::seconds, uint32_t) override {}
    uint32_t unusedSpi(uint32_t proposed) override { return proposed; }
    bool hasSas(uint32_t) override { return !told().pairs.empty(); }
    std::vector<IpsecSelector> selectors(uint32_t) override { return wanted; }
    std::optional<IpsecTraffic> lastTraffic(uint32_t) override { return IpsecTraffic{}; }

private:
    // The pointer to member selects the list in m_told, so all events are added under the mutex in
    // one place.
    template <typename Value>
    void note(std::vector<Value> Told::*list, const Value& value) {
        const std::lock_guard lock(m_mutex);
        (m_told.*list).push_back(value);
    }

    mutable Mutex m_mutex;
    Told m_told;
};

// The current call server: its addresses and features.
#pragma once

#include <atomic>
#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/net/ipAddress.h"
#include "platform/h323/messages/h225.h"

// A server with the feature "TTS" (time to service) opens the signalling connection to the phone. With TLS, however,
// the phone opens one itself whenever it registers. These are the ids of the feature's parameters.
enum TtsParameter : uint32_t {
    TTS_SUPPORTED = 1,  // from the phone: it supports the feature
    TTS_SHORT_TTL,      // from the server: RASGkInfo::shortTtl()
    TTS_MODULE_ID,      // from either side: RASGkInfo::moduleId()
    TTS_CALL_STATUS,    // from the phone: the user is in a call. Always true in a discovery
    TTS_TLS,            // from either side: the connection may use TLS
};

class RASGkInfo {
public:
    CDSIPAddress address;            // for registration; empty if the phone knows no server
    CDSIPAddress signallingAddress;  // to which the phone opens the signalling connection
    uint16_t signallingPort = 0;
    bool tls = false;  // the signalling connection uses TLS, and also carries most RAS messages

    static uint16_t rasPort();  // the server's UDP port for registration, from the settings

    // Stores the features that the server has announced in its answer to a discovery, also in rasCapabilities.h. They
    // replace those of the previous server.
    void applyFeatures(const std::optional<h225::FeatureSet>& features);
    static bool mayUseTts();                  // false in a VPN, unless the setting VPNTTS allows it there
    bool tts() const { return m_tts; }        // TTS is in use; thread-safe
    bool ttsTls() const { return m_ttsTls; }  // the server opens the connection with TLS; only valid if `tls` is set
    // With TTS: the interval between keep-alives while there is no signalling connection.
    std::chrono::seconds shortTtl() const { return m_shortTtl; }
    void endTts() { m_tts = false; }  // tts() is false until the next applyFeatures()

    // Stores the server's identifier. If it has one or two characters, it also sets moduleId(): the first character is
    // the type of the server, in the upper 16 bits, and the second its cluster.
    void SetGkIdentifier(const std::u16string& identifier);
    // Returns the identifier, truncated or padded with NUL characters to a length of two, or std::nullopt if no server
    // has sent one yet.
    std::optional<std::u16string> identifierToSend() const;

    // Return false if the message names another server, which now answers in place of the one with which the phone is
    // registered.
    bool isSameServer(const std::optional<std::u16string>& identifier) const;
    bool isSameServer(const std::optional<std::vector<h225::GenericData>>& data) const;
    uint32_t moduleId() const { return m_moduleId; }  // the module id last received; 0 if none yet. Thread-safe
    bool isPrimary() const;                           // moduleId() is not that of a backup server

private:
    void processTTSparameters(const h225::GenericData& feature);

    std::atomic<bool> m_tts{false};
    bool m_ttsTls = false;
    std::chrono::seconds m_shortTtl{0};
    std::atomic<uint32_t> m_moduleId{0};
    std::u16string m_identifier;
};

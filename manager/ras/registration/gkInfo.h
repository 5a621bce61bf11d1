// What the phone knows of the call server that it is speaking with: its addresses, and what it can do.
#pragma once

#include <atomic>
#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/net/ipAddress.h"
#include "platform/h323/messages/h225.h"

// A server with the feature "TTS" opens the signalling connection to the phone. But with TLS the phone opens one itself
// whenever it registers. These are the numbers of the feature's parameters.
enum TtsParameter : uint32_t {
    TTS_SUPPORTED = 1,  // from the phone: it knows the feature
    TTS_SHORT_TTL,      // from the server: RASGkInfo::shortTtl()
    TTS_MODULE_ID,      // from either side: RASGkInfo::moduleId()
    TTS_CALL_STATUS,    // from the phone: the user is in a call. In a discovery always true
    TTS_TLS,            // from either side: the connection may use TLS
};

class RASGkInfo {
public:
    CDSIPAddress address;            // for registration; empty when the phone knows no server
    CDSIPAddress signallingAddress;  // to which the phone opens the signalling connection
    uint16_t signallingPort = 0;
    bool tls = false;  // the signalling connection is a TLS one, through which most RAS messages go, too

    static uint16_t rasPort();  // the server's UDP port for registration, from the settings

    // Takes the features from the server's answer to a discovery. They replace those of the server before, also in
    // rasCapabilities.h.
    void applyFeatures(const std::optional<h225::FeatureSet>& features);
    static bool mayUseTts();                  // false in a VPN, unless the setting VPNTTS allows it there
    bool tts() const { return m_tts; }        // TTS is in use; any task may ask
    bool ttsTls() const { return m_ttsTls; }  // only counts if `tls` is set: the server opens the connection by TLS
    // With TTS: the time from one keep-alive to the next while there is no signalling connection.
    std::chrono::seconds shortTtl() const { return m_shortTtl; }
    void endTts() { m_tts = false; }  // tts() is false until the next applyFeatures()

    // Stores the server's name. A name of one or two characters also sets moduleId(): the first character is the
    // server's kind, in the upper 16 bits, and the second its cluster.
    void SetGkIdentifier(const std::u16string& identifier);
    // The identifier, cut or filled up with NUL characters to a length of two. None: no server has sent one yet.
    std::optional<std::u16string> identifierToSend() const;

    // False: the message names another server, which now answers in place of the one that the phone is registered with.
    bool isSameModule(const std::optional<std::u16string>& identifier) const;
    bool isSameModule(const std::optional<std::vector<h225::GenericData>>& data) const;
    uint32_t moduleId() const { return m_moduleId; }  // the last that a server has told; 0 before. Any task may ask
    bool isPrimary() const;                           // moduleId() is not that of a backup server

private:
    void processTTSparameters(const h225::GenericData& feature);

    std::atomic<bool> m_tts{false};
    bool m_ttsTls = false;
    std::chrono::seconds m_shortTtl{0};
    std::atomic<uint32_t> m_moduleId{0};
    std::u16string m_identifier;
};

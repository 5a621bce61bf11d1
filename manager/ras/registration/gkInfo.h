// What the phone knows of the call server that it speaks with.
#pragma once

#include <atomic>
#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/net/ipAddress.h"
#include "platform/h323/messages/h225.h"

// The parameters of the TTS feature, by which the server opens the signalling connection itself.
enum TtsParameter : uint32_t { TTS_SUPPORTED = 1, TTS_SHORT_TTL, TTS_MODULE_ID, TTS_CALL_STATUS, TTS_TLS };

class RASGkInfo {
public:
    CDSIPAddress address;
    CDSIPAddress signallingAddress;
    uint16_t signallingPort = 0;
    bool tls = false;  // signalling goes through TLS, and most of RAS with it

    static uint16_t rasPort();

    // From a gatekeeper confirmation; they replace those of the server before.
    void takeFeatures(const std::optional<h225::FeatureSet>& features);
    static bool mayUseTts();
    bool tts() const { return m_tts; }  // any task may ask
    bool ttsTls() const { return m_ttsTls; }
    std::chrono::seconds shortTtl() const { return m_shortTtl; }
    void endTts() { m_tts = false; }

    // The module id names a server, which may have several addresses. An identifier of one or two units is one.
    void SetGkIdentifier(const std::u16string& identifier);
    std::optional<std::u16string> identifierToSend() const;
    bool isSameModule(const std::optional<std::u16string>& identifier) const;  // true for one that names none
    bool isSameModule(const std::optional<std::vector<h225::GenericData>>& data) const;
    uint32_t moduleId() const { return m_moduleId; }  // any task may ask
    bool isMainOrXrv() const;

private:
    void processTTSparameters(const h225::GenericData& feature);

    std::atomic<bool> m_tts{false};
    bool m_ttsTls = false;
    std::chrono::seconds m_shortTtl{0};
    std::atomic<uint32_t> m_moduleId{0};
    std::u16string m_identifier;
};

#include "manager/ras/registration/gkInfo.h"

#include <algorithm>

#include "core/log/eventLog.h"
#include "manager/data/setting.h"
#include "manager/provisioning/specialVariables.h"
#include "manager/ras/registration/rasCapabilities.h"

#include "platform/h323/identifiers.h"

using namespace std::chrono_literals;

namespace {

constexpr size_t MODULE_ID_UNITS = 2;
constexpr auto MIN_TTL = 5s;
constexpr auto DEFAULT_SHORT_TTL = 60s;
enum ServerType { MAIN = 0, XRV = 1 };

bool isFeature(const h225::GenericData& data, const asn1::ObjectIdentifier& feature) {
    const auto* id = std::get_if<asn1::ObjectIdentifier>(&data.id);
    return id && *id == feature;
}

template <class Value>
std::optional<Value> parameterOf(const h225::GenericData& feature, TtsParameter wanted) {
    if (!feature.parameters)
        return std::nullopt;
    for (const h225::EnumeratedParameter& parameter : *feature.parameters) {
        const auto* id = std::get_if<uint32_t>(&parameter.id);
        if (id && *id == wanted && parameter.content && std::holds_alternative<Value>(*parameter.content))
            return std::get<Value>(*parameter.content);
    }
    return std::nullopt;
}

uint32_t parseMISFeatures(const h225::GenericData& feature) {
    uint32_t features = 0;
    if (feature.parameters)
        for (const h225::EnumeratedParameter& parameter : *feature.parameters)
            if (const auto* id = std::get_if<uint32_t>(&parameter.id); id && *id <= RASCapabilities::LAST_FEATURE)
                features |= 1U << *id;
    return features;
}

}  // namespace

uint16_t RASGkInfo::rasPort() {
    return std::max<uint16_t>(setting<eDATA_MCPORT>(), 1);
}

bool RASGkInfo::mayUseTts() {
    return !setting<eDATA_VPNACTIVE>() || vpnTts;
}

void RASGkInfo::applyFeatures(const std::optional<h225::FeatureSet>& features) {
    bool tts = false;
    uint32_t capabilities = 0;
    m_ttsTls = false;
    if (features && features->supportedFeatures) {
        for (const h225::GenericData& feature : *features->supportedFeatures) {
            if (isFeature(feature, identifiers::misFeature))
                capabilities |= parseMISFeatures(feature);
            if (isFeature(feature, identifiers::ttsFeature) && mayUseTts()) {
                tts = true;
                processTTSparameters(feature);
            }
        }
    }
    m_tts = tts;
    RASCapabilities::instance().set(capabilities);
}

void RASGkInfo::processTTSparameters(const h225::GenericData& feature) {
    m_shortTtl =
        std::chrono::seconds(parameterOf<uint16_t>(feature, TTS_SHORT_TTL).value_or(DEFAULT_SHORT_TTL.count()));
    if (m_shortTtl < MIN_TTL) {
        logWarning("RAS : shortTTL %d is too short. Using 60 sec", static_cast<int>(m_shortTtl.count()));
        m_shortTtl = DEFAULT_SHORT_TTL;
    }
    m_moduleId = parameterOf<uint32_t>(feature, TTS_MODULE_ID).value_or(m_moduleId);
    m_ttsTls = parameterOf<bool>(feature, TTS_TLS).value_or(false);
}

void RASGkInfo::SetGkIdentifier(const std::u16string& identifier) {
    m_identifier = identifier;
    if (!identifier.empty() && identifier.size() <= MODULE_ID_UNITS)
        m_moduleId = uint32_t{identifier[0]} << 16 | (identifier.size() > 1 ? identifier[1] : 0);
}

std::optional<std::u16string> RASGkInfo::identifierToSend() const {
    if (m_identifier.empty())
        return std::nullopt;
    std::u16string units = m_identifier;
    units.resize(MODULE_ID_UNITS);
    return units;
}

bool RASGkInfo::isSameServer(const std::optional<std::u16string>& identifier) const {
    return !identifier || *identifier == m_identifier;
}

bool RASGkInfo::isSameServer(const std::optional<std::vector<h225::GenericData>>& data) const {
    return !data || std::ranges::none_of(*data, [&](const h225::GenericData& feature) {
        return isFeature(feature, identifiers::ttsFeature) &&
               parameterOf<uint32_t>(feature, TTS_MODULE_ID).value_or(m_moduleId) != m_moduleId;
    });
}

bool RASGkInfo::isPrimary() const {
    const uint32_t type = m_moduleId >> 16;
    return type == MAIN || type == XRV;
}

#include "manager/vpn/sas/saPair.h"

using namespace std::chrono_literals;

namespace {

constexpr std::chrono::seconds MIN_LIFETIME = 20s, RETIREMENT = 30s;

// Returns std::nullopt if the keys of an SA cannot be used.
std::optional<SaPair::Sas> sasInUse(const std::vector<IpsecSa>& agreed, PacketCipher::Direction direction) {
    SaPair::Sas sas;
    for (const IpsecSa& sa : agreed) {
        auto made = SaInUse::of(sa, direction);
        if (!made)
            return std::nullopt;
        sas[sa.protocol] = std::move(made);
    }
    return sas;
}

}  // namespace

std::shared_ptr<SaPair> SaPair::of(const IpsecSaPair& agreed, Clock::time_point now) {
    auto out = sasInUse(agreed.outbound, PacketCipher::ENCRYPT), in = sasInUse(agreed.inbound, PacketCipher::DECRYPT);
    const auto protects = [](const Sas& sas) {
        return sas.contains(IpsecProtocol::esp) || sas.contains(IpsecProtocol::ah);
    };
    if (!out || !in || !protects(*out) || !protects(*in))
        return nullptr;
    return std::shared_ptr<SaPair>(new SaPair(agreed, std::move(*out), std::move(*in), now));
}

SaPair::SaPair(const IpsecSaPair& pair, Sas out, Sas in, Clock::time_point now)
    : agreed(pair), outbound(std::move(out)), inbound(std::move(in)), m_installed(now) {
    state = pair.isStandby ? State::standby : State::active;
    const IpsecSa& first = outbound.begin()->second->agreed;
    lifetime = first.lifetime == 0s ? 0s : std::max(first.lifetime, MIN_LIFETIME);
    kilobytes = first.kilobytes;
}

SaInUse* SaPair::find(const Sas& sas, IpsecProtocol protocol) {
    const auto found = sas.find(protocol);
    return found == sas.end() ? nullptr : found->second.get();
}

uint64_t SaPair::kilobytesSent() const {
    return outbound.begin()->second->octets / 1024;
}

void SaPair::updateState(Clock::time_point now) {
    if (lifetime != 0s && now - m_installed >= lifetime)
        retire(m_installed + lifetime);
    if (kilobytes != 0 && kilobytesSent() >= kilobytes)
        retire(now);
    if (state == State::retired && now > *m_retirementEnd)
        state = State::ended;
}

void SaPair::retire(Clock::time_point since) {
    if (state == State::ended || state == State::retired)
        return;
    state = State::retired;
    m_retirementEnd = since + RETIREMENT;
}

bool SaPair::takeSuccessorRequest(Clock::time_point now) {
    constexpr int PERCENT_OF_LIFE = 80;
    constexpr auto REQUEST_INTERVAL = 1min;  // repeated, since the gateway may have been silent
    const bool isNear = (lifetime != 0s && now - m_installed > lifetime * PERCENT_OF_LIFE / 100) ||
                        (kilobytes != 0 && kilobytesSent() * 2 > kilobytes);
    if (!isNear || (m_lastRequest && now - *m_lastRequest < REQUEST_INTERVAL))
        return false;
    m_lastRequest = now;
    return true;
}

std::chrono::seconds SaPair::remaining(Clock::time_point now) const {
    return std::chrono::duration_cast<std::chrono::seconds>(std::max(m_installed + lifetime - now, Clock::duration(0)));
}

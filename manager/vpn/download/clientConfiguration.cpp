#include "manager/vpn/download/clientConfiguration.h"

#include "core/log/eventLog.h"
#include "core/net/ipv6Address.h"
#include "manager/certmgmt/serverIdentity.h"
#include "manager/certmgmt/tlsTrust.h"
#include "manager/vpn/log/vpnLog.h"
#include "platform/network/socket.h"
#include "platform/network/tlsStream.h"

namespace {

constexpr auto CONNECT_TIMEOUT = 3s, RESPONSE_TIMEOUT = 60s;

struct Refusal {
    uint8_t reason;
    VpnError error;
};
constexpr Refusal REFUSALS[] = {
    {1, VpnError::accountLocked},   {2, VpnError::wrongUser},       {130, VpnError::wrongUser},
    {3, VpnError::downloadRefused}, {4, VpnError::downloadRefused}, {11, VpnError::downloadRefused},
    {12, VpnError::accountExpired},
};

std::variant<CcdMessage, VpnError> receive(Stream& gateway) {
    constexpr size_t MAX_LENGTH = 20010;
    const Deadline deadline = RESPONSE_TIMEOUT;
    std::vector<uint8_t> message(CCD_HEADER);
    if (gateway.receiveExactly(message, deadline).status != StreamStatus::done)
        return VpnError::downloadInterrupted;
    const auto length = ccdLength(message);
    if (!length || *length > MAX_LENGTH)
        return VpnError::malformedDownload;
    message.resize(*length);
    if (gateway.receiveExactly(std::span(message).subspan(CCD_HEADER), deadline).status != StreamStatus::done)
        return VpnError::downloadInterrupted;
    const auto read = readCcdMessage(message);
    return read ? std::variant<CcdMessage, VpnError>(*read) : VpnError::malformedDownload;
}

Descriptor connect(const ConfigurationSource& source, uint16_t port) {
    constexpr int TRIES = 3;
    for (int tries = 0; tries < TRIES; tries++) {
        Descriptor socket = openSocket(AF_INET, SOCK_STREAM);
        if (socket && bindSocket(socket.get(), SocketAddress::ofIPv4(source.localAddress)) == 0 &&
            connectSocket(socket.get(), SocketAddress::ofIPv4(source.gateway, port), CONNECT_TIMEOUT) == 0)
            return socket;
    }
    return {};
}

struct Server {
    std::string name;
    uint16_t port = 1443;
};
Server serverOf(const ConfigurationSource& source) {
    Server server{source.name};
    if (const size_t colon = source.name.find(':'); colon != source.name.npos) {
        server.name.resize(colon);
        if (const int port = std::atoi(source.name.c_str() + colon + 1); port > 0 && port <= UINT16_MAX)
            server.port = static_cast<uint16_t>(port);
    }
    if (server.name.empty())
        server.name = ipv4Text(source.gateway);
    return server;
}

}  // namespace

std::string scriptIn(const std::string& message) {
    constexpr std::string_view START = "<SCRIPT_START>", END = "<SCRIPT_END>";
    const size_t start = message.find(START), end = message.find(END, start);
    return end == message.npos ? "" : message.substr(start + START.size(), end - start - START.size());
}

std::variant<DownloadedTunnel, VpnError> DoCCD(Stream& gateway, CcdLogin login, const PasswordSource& password) {
    std::vector<uint8_t> policy;
    std::string script;
    for (;;) {
        const auto received = receive(gateway);
        if (const auto* error = std::get_if<VpnError>(&received))
            return *error;
        const CcdMessage& message = std::get<CcdMessage>(received);
        bool needsRequest = false;
        switch (message.kind) {
            case CcdMessage::Kind::notice:
                needsRequest = true;
                if (std::string found = scriptIn(message.text); !found.empty())
                    script = std::move(found);
                break;
            case CcdMessage::Kind::passwordRequest: {
                const auto typed = password();
                if (!typed)
                    return VpnError::noPasswordGiven;
                login.password = *typed;
                needsRequest = true;
                break;
            }
            case CcdMessage::Kind::status:
                for (const Refusal& refusal : REFUSALS)
                    if (refusal.reason == message.reason)
                        return refusal.error;
                break;
            case CcdMessage::Kind::policy:
                policy = message.policy;
                break;
            case CcdMessage::Kind::list:
                return VpnError::unexpectedList;
            case CcdMessage::Kind::end: {
                auto read = readCcdPolicy(policy);
                if (auto* tunnel = std::get_if<DownloadedTunnel>(&read); tunnel && tunnel->script.empty())
                    tunnel->script = std::move(script);
                return read;
            }
            case CcdMessage::Kind::unknown:
                break;
        }
        if (needsRequest && gateway.sendAll(ccdRequest(login, message.id), RESPONSE_TIMEOUT) != StreamStatus::done)
            return VpnError::downloadInterrupted;
    }
}

std::variant<DownloadedTunnel, VpnError> downloadTunnel(const ConfigurationSource& source, CcdLogin login,
                                                        const PasswordSource& password) {
    const Server server = serverOf(source);
    vpnInformation("Doing CCD with %s on port %d", ipv4Text(source.gateway).c_str(), server.port);
    Descriptor connected = connect(source, server.port);
    if (!connected)
        return VpnError::gatewayNotReached;
    TlsStream gateway(std::move(connected), TlsRole::client, phoneTlsOptions());
    if (gateway.handshake(RESPONSE_TIMEOUT) != StreamStatus::done || !IsServerValid(gateway.peerChain(), server.name)) {
        logFailure("Cannot authenticate certificate from %s", server.name.c_str());
        return VpnError::gatewayNotTrusted;
    }
    return DoCCD(gateway, std::move(login), password);
}

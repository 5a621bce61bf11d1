/*
 * Echoes UDP test requests whose digest proves that the sender knows the shared secret. A request
 * starts with a digest of 20 octets and a nonce of 8. The answer returns the request with m_nonce
 * filled in, so that the sender can use it in later requests, which get a higher limit per second.
 */
#include "manager/vpn/packet/qualityResponder.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <string>

#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"

using namespace std::chrono_literals;

namespace {

constexpr uint16_t ECHO_PORT = 7;
// The mark follows the digest and the nonce: 20 + 8 = 28. With its 4 octets the shortest request
// has 32.
constexpr size_t CALL_MARK_OFFSET = 28, CALL_MARK = 4, MIN_LENGTH = CALL_MARK_OFFSET + CALL_MARK, MAX_LENGTH = 256;

template <size_t OCTETS>
std::array<uint8_t, OCTETS> digestOf(const std::string& text, const EVP_MD* kind) {
    std::array<uint8_t, OCTETS> digest{};
    EVP_Digest(text.data(), text.size(), digest.data(), nullptr, kind, nullptr);
    return digest;
}

}  // namespace

QualityResponder::QualityResponder() {
    RAND_bytes(m_nonce.data(), static_cast<int>(m_nonce.size()));
}

bool QualityResponder::isRequest(const IpPacket& packet) {
    // Without a configured secret no packet counts as a request.
    return packet.destinationPort() == ECHO_PORT && !packet.udpContent().empty() &&
           !setting<eDATA_QTESTSECRET>().empty();
}

QualityResponder::Digest QualityResponder::requestDigest(const Nonce& nonce) {
    const std::string shared = CDataMgr::getInstance()->phoneSerialString() + setting<eDATA_QTESTSECRET>();
    const auto key = digestOf<16>(shared, EVP_md5());
    // The strings serve as octet containers: 16 octets of key and 8 of nonce are hashed, zeros
    // included.
    return digestOf<20>(std::string(key.begin(), key.end()) + std::string(nonce.begin(), nonce.end()), EVP_sha1());
}

std::optional<std::vector<uint8_t>> QualityResponder::answerTo(OctetView request, bool isInCall,
                                                               Clock::time_point now) {
    constexpr int MAX_FIRST_REQUESTS = 3, MAX_REQUESTS = 60, MAX_REQUESTS_IN_CALL = 2;  // per second
    if (request.size() < MIN_LENGTH || request.size() > MAX_LENGTH)
        return std::nullopt;
    OctetReader reader(request);
    const auto receivedDigest = reader.array<20>();
    const bool hasNonce = reader.array<8>() == m_nonce;
    const Digest expected = requestDigest(hasNonce ? m_nonce : Nonce{});
    // The digest is checked first, so that forged requests do not use up the limit. During a call
    // a request must already contain m_nonce.
    if (CRYPTO_memcmp(receivedDigest.data(), expected.data(), expected.size()) != 0 || (isInCall && !hasNonce) ||
        !admitRequest(isInCall   ? MAX_REQUESTS_IN_CALL
                      : hasNonce ? MAX_REQUESTS
                                 : MAX_FIRST_REQUESTS,
                      now))
        return std::nullopt;
    std::vector<uint8_t> answer(request.begin(), request.end());
    std::ranges::copy(m_nonce, answer.begin() + expected.size());
    if (isInCall)
        std::fill_n(answer.begin() + CALL_MARK_OFFSET, CALL_MARK, 0xFF);
    return answer;
}

bool QualityResponder::admitRequest(int limit, Clock::time_point now) {
    if (now - m_secondBegan > 1s) {
        m_secondBegan = now;
        m_answered = 0;
    }
    // All kinds of request share this counter, and refused ones count too. After three requests
    // with the nonce, a first request in the same second is the fourth and is refused.
    return ++m_answered <= limit;
}

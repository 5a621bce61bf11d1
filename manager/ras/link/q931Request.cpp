#include "manager/ras/link/q931Request.h"

#include "manager/ras/nsdMessage.h"
#include "manager/ras/transport/integrityToken.h"
#include "platform/h323/identifiers.h"
#include "platform/h323/q931/q931Coding.h"
#include "platform/octets/octetWriter.h"

namespace {

constexpr size_t SIGNALLING_ALGORITHM = 8;  // the index in identifiers::endpointAlgorithms
static_assert(SIGNALLING_ALGORITHM < std::tuple_size_v<decltype(identifiers::endpointAlgorithms)>);

h225::H323_UU_PDU& pduOf(Q931Message& message) {
    return message.userInformation->h323_uu_pdu;
}

h225::GenericData featureData(const TtsAnnouncement& tts) {
    enum Parameter : uint32_t { VERSION = 1, MODULE_ID = 3, HAS_CALL = 4 };
    return {identifiers::ttsFeature,
            {{{uint32_t{VERSION}, h225::Content(uint8_t{1})},
              {uint32_t{MODULE_ID}, h225::Content(tts.moduleId)},
              {uint32_t{HAS_CALL}, h225::Content(tts.isOffHookInCall)}}}};
}

std::optional<h225::GenericData> tokenData(const ICryptoSession& session, uint32_t sequence,
                                           const IntegrityCheckValue& placeholder) {
    constexpr uint32_t TOKEN = 1;
    OctetWriter number;
    number.u32(sequence);
    const h235::ClearToken token{.tokenOID = identifiers::integrityToken,
                                 .profileInfo = {{profileElement(TokenElement::SEQUENCE, number.view()),
                                                  profileElement(TokenElement::ICV, placeholder),
                                                  profileElement(TokenElement::SESSION_ID, session.sessionId())}}};
    asn1::OctetString encoded;
    if (asn1_encode_pdu(token, encoded) != stackSuccess)
        return std::nullopt;
    return h225::GenericData{identifiers::integrityToken, {{{TOKEN, h225::Content(std::move(encoded))}}}};
}

std::optional<h225::NonStandardParameter> encrypted(asn1::OctetString stimuli, const AESEncrypter& encrypter) {
    const std::optional<AESEncrypter::IV> iv = encrypter.encryptWithTimeIV(stimuli);
    if (!iv)
        return std::nullopt;
    const nsd::PrivateControl control{
        {identifiers::integrityToken, std::move(stimuli), asn1::OctetString(iv->begin(), iv->end())}};
    return NsdMessage::forAlgorithm(control, SIGNALLING_ALGORITHM);
}

std::optional<std::vector<uint8_t>> encoded(const Q931Message& message, size_t limit) {
    std::vector<uint8_t> octets;
    if (q931_build_message(message, octets, limit) != stackSuccess)
        return std::nullopt;
    return octets;
}

}  // namespace

void fillSetup(Q931Message& message, const Q931Call& call, h225::FastStart offer, std::optional<TtsAnnouncement> tts) {
    q931_alloc_ie(Q931Element::BEARER_CAPABILITY, message) = {0x80, 0x90, 0xA2};  // speech, 64 kbit/s, G.711 mu-law
    auto& setup = std::get<h225::Setup_UUIE>(pduOf(message).h323_message_body);
    setup.sourceInfo.terminal.emplace();
    setup.conferenceID = call.callIdentifier;
    setup.conferenceGoal = h225::ConferenceGoal::callIndependentSupplementaryService;
    setup.fastStart = std::move(offer);
    setup.mediaWaitForConnect = true;
    setup.canOverlapSend = true;
    pduOf(message).h245Tunnelling = false;
    if (tts)
        pduOf(message).genericData = {featureData(*tts)};
}

void fillFacility(Q931Message& message, h225::FastStart nullChannels) {
    std::get<h225::Facility_UUIE>(pduOf(message).h323_message_body).fastStart = std::move(nullChannels);
    pduOf(message).h245Tunnelling = false;
}

void fillReleaseComplete(Q931Message& message) {
    std::get<h225::ReleaseComplete_UUIE>(pduOf(message).h323_message_body).reason =
        h225::ReleaseCompleteReason::gatekeeperResources;
}

bool fillInformation(Q931Message& message, std::span<const uint8_t> payload, H225Q931CallControl::Payload kind,
                     const ICryptoSession* session) {
    const bool stimuli = kind == H225Q931CallControl::Payload::stimuli;
    std::optional<h225::NonStandardParameter> element{
        {stimuli ? identifiers::stimulusData : identifiers::signallingNonStandardData,
         {payload.begin(), payload.end()}}};
    if (const auto encrypter = stimuli && session ? session->encrypter() : nullptr)
        element = encrypted(std::move(element->data), *encrypter);
    if (!element)
        return false;
    h225::H323_UU_PDU& pdu = pduOf(message);
    pdu.h323_message_body = h225::MessageBody::empty;
    pdu.h245Tunnelling = false;
    pdu.nonStandardControl = {std::move(*element)};
    return true;
}

std::optional<std::vector<uint8_t>> encodeQ931(Q931Message message, const ICryptoSession* session, uint32_t sequence,
                                               size_t limit) {
    const std::shared_ptr<const ICVProcessor> processor = session ? session->icvProcessor() : nullptr;
    if (!processor)
        return encoded(message, limit);
    auto& genericData = pduOf(message).genericData;
    if (!genericData)
        genericData.emplace();
    genericData->emplace(genericData->begin());
    return encodeAuthenticated(*processor, [&](const IntegrityCheckValue& placeholder) {
        std::optional<h225::GenericData> token = tokenData(*session, sequence, placeholder);
        if (token)
            genericData->front() = std::move(*token);
        return token ? encoded(message, limit) : std::nullopt;
    });
}

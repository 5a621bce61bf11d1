#include <gtest/gtest.h>

#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"
#include "manager/audio/audio/audioFormats.h"
#include "manager/audio/audio/mediaMessages.h"
#include "manager/data/setting.h"
#include "manager/ras/h235/pwdSymEncSession.h"
#include "manager/ras/media/h245CallControl.h"
#include "manager/ras/media/rtpPort.h"
#include "platform/h323/asn1/pdu.h"
#include "platform/h323/identifiers.h"
#include "platform/h323/messages/h245.h"
#include "platform/h323/messages/srtp.h"
#include "platform/octets/octetReader.h"
#include "tests/support/fuzz.h"

using namespace h245;

namespace {

OctetString fromHex(std::string_view digits) {
    OctetString octets;
    for (; !digits.empty(); digits.remove_prefix(2))
        octets.push_back(std::stoi(std::string(digits.substr(0, 2)), nullptr, 16));
    return octets;
}

template <class Message>
OctetString encoded(const Message& message) {
    OctetString octets;
    EXPECT_EQ(asn1_encode_pdu(message, octets), stackSuccess);
    return octets;
}

OpenLogicalChannel decoded(const OctetString& octets) {
    OpenLogicalChannel channel;
    EXPECT_EQ(asn1_decode_pdu(octets, channel), stackSuccess);
    return channel;
}

// G.711 mu-law in packets of 20 ms, at 127.77.0.12 port 4000.
const OctetString FORWARD = fromHex("0000000C6013800A040001007F4D000C0FA1");
const OctetString REVERSE = fromHex("400001060401004C60138012150001007F4D000C0FA0007F4D000C0FA100");
const H245CallControl::Channels NULL_PAIR{fromHex("00000006040100"), fromHex("4000010604010004")};

class FastStart : public testing::Test {
protected:
    FastStart() {
        setTaskMsgQId(TASK_AUDIO, m_queue);
        setSetting<eDATA_NVPHONEPSWD>("1234");
        H245CallControl::setCryptoSession(std::make_shared<PwdSymEncSession>("201", "1234"));
    }
    ~FastStart() override {
        setTaskMsgQId(TASK_AUDIO, 0);
        msgQDelete(m_queue);
    }

    FastStartResult process(const H245CallControl::Channels& channels, bool overTls = false) {
        while (TaskMessage::receive(m_queue, NO_WAIT)) {
        }
        const FastStartResult result = H245CallControl::processFastStart(channels, overTls);
        m_told.clear();
        while (const auto message = TaskMessage::receive(m_queue, NO_WAIT))
            m_told.push_back(*message);
        return result;
    }

    template <typename Content>
    std::optional<Content> told(MessageKind<Content> kind) {
        for (const TaskMessage& message : m_told)
            if (message.is(kind))
                return message.get(kind);
        return std::nullopt;
    }

    static H245CallControl::Channels offers() {
        return H245CallControl::prepareFastStart(*SocketAddress::of("127.77.0.11", 0));
    }

    // Returns the phone's first proposal with a key, as the far end would send it back.
    static H245CallControl::Channels withSrtpKey(size_t keyOctets, size_t saltOctets, bool underPassword) {
        OctetString keys = encoded(srtp::SrtpKeys{{OctetString(keyOctets, 0x4B), OctetString(saltOctets, 0x53)}});
        if (underPassword)
            CCryptoAgent::_encrypt(OctetString(keys), "1234", DesKeyMode::NEW, keys);
        const h235::H235Key key =
            h235::V3KeySyncMaterial{.algorithmOID = identifiers::mediaKeyEncrypted, .genericKeyMaterial = keys};
        H245CallControl::Channels channels = offers();
        channels.resize(2);
        for (OctetString& octets : channels) {
            OpenLogicalChannel channel = decoded(octets);
            channel.encryptionSync = {108, encoded(key)};
            octets = encoded(channel);
        }
        return channels;
    }

    const int m_queue = msgQCreate(20);
    std::vector<TaskMessage> m_told;
};

TEST_F(FastStart, StartsTheStreamLastWhicheverChannelComesFirstAndStopsItForNullChannels) {
    for (const auto& channels : {std::vector{FORWARD, REVERSE}, std::vector{REVERSE, FORWARD}}) {
        ASSERT_EQ(process(channels), FastStartResult::accepted);
        EXPECT_EQ(told(MEDIA_DESTINATION), (RtpDestination{"127.77.0.12", 4000}));
        EXPECT_EQ(audioGetCapabilityTable()[told(MEDIA_CODEC)->row].format.id, 1002u);
        EXPECT_EQ(m_told.back().get(MEDIA_PATH), true);
    }
    EXPECT_EQ(H245CallControl::nullChannels(), NULL_PAIR);
    EXPECT_EQ(process(NULL_PAIR), FastStartResult::closed);
    EXPECT_EQ(told(MEDIA_PATH), false);
}

TEST_F(FastStart, AcceptsEachOfItsOwnPlainOffersAndAsksForAKeyWithTheOthers) {
    const H245CallControl::Channels offered = offers();
    constexpr size_t CODECS = 7;
    ASSERT_EQ(offered.size(), 3 * 2 * CODECS);
    for (size_t pair = 0; pair < 3 * CODECS; ++pair) {
        const FastStartResult result = process({offered[2 * pair], offered[2 * pair + 1]});
        ASSERT_EQ(result, pair < 2 * CODECS ? FastStartResult::malformed : FastStartResult::accepted) << pair;
        if (result == FastStartResult::accepted) {
            EXPECT_EQ(told(MEDIA_CODEC)->row, static_cast<int>(pair % CODECS * 6));
            EXPECT_EQ(told(MEDIA_DESTINATION), (RtpDestination{"127.77.0.11", pickRtpPort()}));
        }
    }
    EXPECT_EQ(told(MEDIA_RECEIVE_KEY)->crypto.payloadType, 108) << "of G.726";
    EXPECT_EQ(setting<eDATA_DSCPAUD>(), 46) << "the offers' element is empty";
}

TEST_F(FastStart, UnwrapsAnSrtpKeyUnlessTlsHasCarriedIt) {
    for (const bool overTls : {false, true}) {
        ASSERT_EQ(process(withSrtpKey(16, 14, !overTls), overTls), FastStartResult::accepted);
        for (const MediaKey& key : {*told(MEDIA_SEND_KEY), *told(MEDIA_RECEIVE_KEY)}) {
            EXPECT_EQ(key.crypto.encryptAlgorithmId, SUITE_SRTP_80);
            EXPECT_EQ(key.sessionBits, SRTCP_UNENCRYPTED);
            EXPECT_EQ(std::pair(key.crypto.key.back(), key.crypto.salt.back()),
                      (std::pair<uint8_t, uint8_t>(0x4B, 0x53)));
        }
    }
}

TEST_F(FastStart, TellsTheAudioNothingOfWhatItRefuses) {
    OpenLogicalChannel oddPackets = decoded(REVERSE);
    oddPackets.reverseLogicalChannelParameters->dataType =
        AudioCapability(NumberAlternative{AudioCapability::g711Ulaw64k, 25});
    const auto keyed = withSrtpKey(16, 14, true);
    const struct {
        const char* what;
        H245CallControl::Channels channels;
        FastStartResult result = FastStartResult::malformed;
    } cases[] = {
        {"one channel", {REVERSE}},
        {"no receiving channel", {FORWARD, FORWARD}},
        {"25 ms", {FORWARD, encoded(oddPackets)}, FastStartResult::unsupportedCodec},
        {"30 octets, but not 16 and 14", withSrtpKey(20, 10, true)},
        {"no key to send with", {offers().front(), keyed.back()}},
        {"nothing to send on", {NULL_PAIR.front(), keyed.back()}},
    };
    for (const auto& [what, channels, result] : cases) {
        EXPECT_EQ(process(channels), result) << what;
        EXPECT_TRUE(m_told.empty()) << what;
    }
}

TEST_F(FastStart, MarksSpeechAsTheChannelToSendOnWants) {
    for (const uint8_t octet : {40, 64}) {
        OpenLogicalChannel sending = decoded(FORWARD);
        std::get<H2250LogicalChannelParameters>(sending.forwardLogicalChannelParameters.multiplexParameters)
            .nonStandard = {{NonStandardParameter{identifiers::layer3Parameters, {octet}}}};
        EXPECT_EQ(process({encoded(sending), REVERSE}), FastStartResult::accepted);
        EXPECT_EQ(setting<eDATA_DSCPAUD>(), 40);
    }
}

TEST(RtpPort, IsEvenAndInItsRangeWhichIsReplacedIfItHasNone) {
    const struct {
        int low, high, lowest, highest;
    } cases[] = {{5000, 5000, 5000, 5000},  {5001, 5003, 5002, 5002},  {49299, 49302, 49302, 49302},
                 {5001, 5001, 4000, 10000}, {7000, 6000, 4000, 10000}, {49299, 49301, 4000, 10000}};
    for (const auto& [low, high, lowest, highest] : cases) {
        setSetting<eDATA_NVLOWRTPPORT>(low);
        setSetting<eDATA_NVHIGHRTPPORT>(high);
        const int port = pickRtpPort();
        EXPECT_TRUE(port % 2 == 0 && port >= lowest && port <= highest) << low << " to " << high << ": " << port;
    }
}

struct FuzzMedia : FastStart {};

TEST_F(FuzzMedia, ChosenChannels) {
    const auto keyed = withSrtpKey(16, 14, false);
    std::vector<std::string> seeds;
    for (const OctetString& channel : {FORWARD, REVERSE, keyed[0], keyed[1], offers().back(), offers()[15]})
        seeds.emplace_back(textOf(channel));
    fuzz(seeds, 3000, [&](std::string_view channel) {
        for (const OctetString& other : keyed)
            process({other, {channel.begin(), channel.end()}}, true);
    });
}

}  // namespace

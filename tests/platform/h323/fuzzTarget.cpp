/*
 * Gives one input to each decoder in turn and aborts when a rule is broken, which a fuzzer records
 * as a finding. While a decoder runs, the sanitizer's hooks count the bytes held, and the peak is
 * checked against the input's length. An accepted message then goes through the encoder and back,
 * or into the registration or call state machine.
 */
#include "tests/platform/h323/fuzzTarget.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "platform/h323/messages/h245.h"
#include "platform/h323/messages/nsd.h"
#include "platform/h323/messages/srtp.h"
#include "platform/h323/q931/q931Call.h"
#include "platform/h323/q931/q931Coding.h"
#include "platform/h323/ras/ras.h"

// Provided by the address sanitizer. nullptr without it: the memory use is not checked then.
using AllocationHook = void(const volatile void* block, std::size_t bytes);
using ReleaseHook = void(const volatile void* block);
extern "C" [[gnu::weak]] int __sanitizer_install_malloc_and_free_hooks(AllocationHook*, ReleaseHook*);
extern "C" [[gnu::weak]] std::size_t __sanitizer_get_allocated_size(const volatile void* block);

namespace {

using Input = std::span<const std::uint8_t>;
using Octets = std::vector<std::uint8_t>;

// An input of 100 octets may take 20480 + 100 * 48 = 25280 bytes at its peak.
constexpr std::ptrdiff_t bytesOfAnyMessage = 20 * 1024;
constexpr std::ptrdiff_t bytesPerOctet = 48;

// Signed, because releasing a block that was allocated before the last reset takes the count below
// 0. Each thread counts for itself, so that allocations elsewhere do not distort the result.
thread_local std::ptrdiff_t heldBytes = 0;
thread_local std::ptrdiff_t mostBytes = 0;

void require(bool condition, const char* fault) {
    if (condition)
        return;
    std::fprintf(stderr, "%s\n", fault);
    std::abort();
}

bool watchMemory() {
    if (!__sanitizer_install_malloc_and_free_hooks)
        return false;
    // The release hook is told only the block, so it has to ask the sanitizer for the size.
    return __sanitizer_install_malloc_and_free_hooks(
        [](const volatile void*, std::size_t bytes) { mostBytes = std::max(mostBytes, heldBytes += bytes); },
        [](const volatile void* block) { heldBytes -= __sanitizer_get_allocated_size(block); });
}

// Returns whether the decoder accepts the input. The memory that it allocates must always be proportional to the
// input's length.
template <class Message>
bool decodes(StackStatus (*decoder)(Input, Message&), Input input, Message& message) {
    heldBytes = mostBytes = 0;
    const StackStatus status = decoder(input, message);
    // Checked before the status is looked at, so the limit also holds for input that the decoder
    // refuses.
    require(mostBytes <= bytesOfAnyMessage + bytesPerOctet * std::ssize(input), "The decoder took too much memory.");
    return status == stackSuccess;
}

// After a message is decoded, encoded, decoded and encoded again, both encodings must be the same.
template <class Message>
void examine(Input input) {
    Message message;
    Octets sent;
    // Refusing the input is no fault, and neither is refusing to encode what was decoded from it.
    if (!decodes(asn1_decode_pdu<Message>, input, message) || asn1_encode_pdu(message, sent) != stackSuccess)
        return;
    Octets padded = sent;
    // This relies on the decoder accepting zeros behind the end of a message.
    padded.resize(std::max(sent.size(), input.size()));  // so that it may use as much memory as for the input
    Octets sentAgain;
    require(asn1_decode_pdu(Input(padded), message) == stackSuccess &&
                asn1_encode_pdu(message, sentAgain) == stackSuccess && sentAgain == sent,
            "The decoder does not read what the encoder wrote.");
}

void examineRegistration(Input input) {
    struct : RasUserServices {
        void startTimer(RasOpenRequest&) override {}
        void stopTimer(const RasOpenRequest&) override {}
    } owner;
    h225::RasMessage message;
    if (!decodes(ras_parse_message, input, message))
        return;
    RasContext context;
    RasResult result;
    // Makes a request first, so that the message meets a context that has already asked for
    // something, not one in its initial state.
    ras_user_request(context, RasRequestCode::gatekeeperRequest, 2, owner, result);
    ras_proc_message(context, message, result);
}

void examineSignalling(Input input) {
    Q931Message message;
    if (!decodes(q931_parse_message, input, message))
        return;
    // A call that has sent its setup, so that the message can arrive as an answer to it.
    Q931Call call{.state = Q931State::INITIATED};
    q931_proc_message(call, message);
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    // A static is initialised once, so the hooks are installed on the first input only.
    [[maybe_unused]] static const bool watched = watchMemory();
    for (const auto examination : {
             examineRegistration,
             examineSignalling,
             examine<h225::RasMessage>,
             examine<h225::H323_UserInformation>,
             examine<h235::ClearToken>,
             examine<h235::H235Key>,
             examine<h235::KeySyncMaterial>,
             examine<h245::OpenLogicalChannel>,
             examine<srtp::SrtpCryptoCapability>,
             examine<srtp::SrtpKeys>,
             examine<nsd::NonStandardDataMessage>,
         })
        examination(Input(data, size));
    return 0;
}

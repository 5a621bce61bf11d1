/*
 * Keeps the descriptions that classes register for their result codes and looks them up under one
 * mutex. Only the spans are stored, not the texts.
 */
#include "manager/audio/audio/audioResult.h"

#include <map>
#include <mutex>

#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr AudioResult CODE_MASK = 0xFFFF;

struct ModuleRegistry {
    Mutex mutex;
    std::map<AudioResult, std::span<const char* const>> texts;  // by the module's result with the code 0
};

ModuleRegistry& registry() {
    static NeverDestroyed<ModuleRegistry> modules;
    return *modules;
}

}  // namespace

bool genmgrRegisterModule(uint32_t kind, uint32_t module, std::span<const char* const> texts) {
    const std::lock_guard lock(registry().mutex);
    // emplace keeps an existing entry, so a second registration changes nothing and returns false.
    return registry().texts.emplace(makeResultCode(kind, module, 0), texts).second;
}

const char* genmgrDescribeResult(AudioResult result) {
    const std::lock_guard lock(registry().mutex);
    // Success and error share one table: 0x41020003 is looked up as 0x01020000 with the code 3.
    const auto module = registry().texts.find(result & ~(AUDIO_ERROR_BIT | CODE_MASK));
    const size_t code = result & CODE_MASK;
    return module != registry().texts.end() && code < module->second.size() ? module->second[code] : "";
}

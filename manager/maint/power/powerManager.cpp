/*
 * Adds up what the phone, its modules and the USB device need, compares the sum with the power
 * source, and grants power or shows a notice. Messages reach handle() and the periodic work runs
 * in check(); both lead to evaluate() when a need or the supply changes. This state belongs to one
 * task: other threads only post messages or read the atomic m_needed. show() is the only place
 * that changes m_notice, and switchUsbPort() reads it, so the port is switched after the notice is
 * updated.
 */
#include "manager/maint/power/powerManager.h"

#include <algorithm>

#include "application/53xx/phone/callMgr.h"
#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/locks/bootSemaphores.h"
#include "core/log/eventLog.h"
#include "core/messages/inbox.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/moduleManager.h"
#include "core/product/modelType.h"
#include "manager/data/setting.h"
#include "manager/usb/usbMgr.h"
#include "manager/usb/usbPort.h"
#include "platform/board/power.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/taskLib.h"

using namespace std::chrono_literals;

namespace {

constexpr MessageKind<bool> LOCK_NOTICE{1005};  // true: show it; false: close it
constexpr int STRONGEST_SUPPLY = POWER_OF_ADAPTER;

// Returns what the module has reported, or what its kind usually needs if the report is missing or more than five times
// as high.
int needOf(const PowerWanted& module) {
    constexpr int MAX_FACTOR = 5;
    // An unknown device ID is treated as a standard module.
    const auto kind = moduleKindOf(static_cast<uint8_t>(module.deviceId)).value_or(ModuleKind::standard);
    if (kind == ModuleKind::lrv24)
        return 135;
    // For rvk12 the limit is 5 * 62 = 310: a report of 310 is used, while 311 or 0 gives 62. Other
    // kinds that get here have the limit 450 and the default 90.
    const int usual = kind == ModuleKind::rvk12 ? 62 : 90;
    return module.maximum > 0 && module.maximum <= MAX_FACTOR * usual ? module.maximum : usual;
}

bool usbPortMayBeOn() {
    // The order gives the values 0 to 3 of the setting USBPOWER, so it must not change. Any other
    // value keeps the port off, like NEVER.
    enum { NEVER, WITH_OWN_SUPPLY, ALWAYS, WITH_ENOUGH_POWER };
    const bool hasOwnSupply = GpioPowerTypeDetect() == 'L';
    switch (setting<eDATA_USBPOWER>()) {
        case WITH_OWN_SUPPLY:
            return hasOwnSupply;
        case ALWAYS:
            return true;
        case WITH_ENOUGH_POWER:
            return hasOwnSupply || GpioPoePowerClassDetect() == 3;
        default:
            return false;
    }
}

}  // namespace

CPowerManager& CPowerManager::Instance() {
    static NeverDestroyed<CPowerManager> manager;
    return *manager;
}

void CPowerManager::EnterScreenLock() {
    // Posted as a message, since callers may run in other tasks and the notice belongs to the
    // power manager's task.
    sendToTask(TASK_POWERMANAGER, LOCK_NOTICE, true);
}

void CPowerManager::LeaveScreenLock() {
    sendToTask(TASK_POWERMANAGER, LOCK_NOTICE, false);
}

int CPowerManager::GetPowerValue() {
    return get_power_source() == POWER_OF_ADAPTER ? 0 : m_needed.load();
}

void CPowerManager::start(Clock::time_point now) {
    m_screen = makePowerScreen();
    m_sourcePower = get_power_source();
    // Only the phone itself counts until modules and the USB device have reported.
    m_needed = get_phone_power();
    m_firstEvaluation = now + 5s;
    // Given only after the fields above are set, so that whoever waits for it finds them ready.
    semGive(bootSemaphores.powerReady);
    sendToTask(TASK_MODMGR, POWER_IS_MANAGED);
}

bool CPowerManager::handle(const TaskMessage& message) {
    // Changes go into a copy, because show() compares it with m_notice to decide whether the
    // screen must be updated.
    PowerNotice notice = m_notice;
    if (const auto module = message.get(MODULE_WANTS_POWER)) {
        addModule(*module);
    } else if (const auto gone = message.get(MODULE_GONE)) {
        removeModule(*gone);
    } else if (const auto locked = message.get(LOCK_NOTICE)) {
        if (*locked && usbHostPortFlag)
            CUSBMgr::RemoveLockNotices();  // the phone shows only one notice that it is locked
        notice.showsPhoneLocked = *locked;
        show(notice);
    } else if (message.is(POWER_HELP_REQUESTED)) {
        notice.page = PowerNotice::help;
        show(notice);
    } else if (message.is(POWER_NOTICE_CLOSED)) {
        closeNotice();
    } else {
        return false;
    }
    return true;
}

void CPowerManager::addModule(const PowerWanted& module) {
    if (module.module < 1 || module.module > MODULE_PLACES)
        return;
    // Replaces an earlier report from the same place and clears hasPower, so the module is granted
    // power again even if it had it before.
    m_modules[module.module - 1] = Module{needOf(module)};
    evaluate();
}

void CPowerManager::removeModule(int module) {
    if (module < 1 || module > MODULE_PLACES)
        return;
    m_modules[module - 1].reset();
    m_deviceWasRemoved = true;
    evaluate();
}

// --- Every second ---

void CPowerManager::check(Clock::time_point now) {
    if (m_firstEvaluation && now < *m_firstEvaluation)
        return;
    // Must be cleared before evaluate() is called, which returns early as long as it is set.
    const bool isFirst = std::exchange(m_firstEvaluation, std::nullopt).has_value();
    const int source = get_power_source();
    const bool supplyHasChanged = std::exchange(m_sourcePower, source) != source;
    watchUsbFaults(now);
    // updateUsbNeed() comes first because it also stores the new need; behind another true
    // condition it would be skipped and evaluate() would use the old value.
    if (updateUsbNeed() || supplyHasChanged || isFirst)
        evaluate();
    watchSwitchOnBack();
}

void CPowerManager::watchSwitchOnBack() {
    if (!Power_PoeSelectionHasChanged() || m_notice.powerWarning == PowerWarning::none)
        return;
    tAlert_send(ALERT_ERROR_TONE);
    PowerNotice notice = m_notice;
    // Only this warning asks the user to move the switch, so only here does the page change. For
    // other warnings the notice stays the same and only the tone is played.
    if (notice.powerWarning == PowerWarning::changeSwitch)
        notice.page = PowerNotice::unplugFirst;
    show(notice);
}

void CPowerManager::watchUsbFaults(Clock::time_point now) {
    if (!UsbPort::instance().takePowerFailure())
        return;
    // The hour starts with the first fault after the previous hour has ended; it does not slide.
    // Faults at 0, 20 and 50 minutes count as three, but one at 61 minutes starts again at one.
    if (now >= m_usbFaultWindowEnd) {
        m_usbFaultWindowEnd = now + 1h;
        m_usbFaults = 0;
    }
    // With a setting of 3, the first two faults return here and the third shows the notice. With 1
    // or less, the first fault does.
    if (++m_usbFaults < setting<eDATA_USBPOWER_FLT>())
        return;
    m_usbFaults = 0;
    tAlert_send(ALERT_ERROR_TONE);
    PowerNotice notice = m_notice;
    notice.showsUsbFault = true;
    show(notice);
    switchUsbPort();
}

bool CPowerManager::updateUsbNeed() {
    const std::optional<int> need = UsbPort::instance().powerNeed();
    if (need == m_usbNeed)
        return false;
    // A missing need that differs from the stored one means that the device has been unplugged.
    m_deviceWasRemoved |= !need;
    // A device with a new need must be granted power again by evaluate().
    m_usbDeviceHasPower = false;
    m_usbNeed = need;
    return true;
}

// --- The power budget ---

void CPowerManager::evaluate() {
    int needed = get_phone_power() + m_usbNeed.value_or(0);
    for (const std::optional<Module>& module : m_modules)
        needed += module ? module->need : 0;
    // Stored even before the first evaluation, so that GetPowerValue() already includes the
    // reported needs.
    m_needed = needed;
    if (m_firstEvaluation)
        return;
    const int budget = get_power_source();
    const bool isEnough = needed <= budget;
    sendToTask(TASK_MODMGR, POWER_IS_SHORT, !isEnough);
    // Starts from a fresh notice and keeps only these two flags, so an open help or unplug page is
    // left.
    PowerNotice notice{.showsUsbFault = m_notice.showsUsbFault, .showsPhoneLocked = m_notice.showsPhoneLocked};
    if (isEnough) {
        grantPower();
        // The tone confirms that removing a device has ended the shortage. It is omitted while the
        // station is locked.
        if (m_deviceWasRemoved && m_notice.powerWarning != PowerWarning::none && !CCallMgr::IsStationLocked())
            tAlert_send(ALERT_FEEDBACK);
    } else {
        notice.powerWarning = warningFor(budget);
        // True if the user has removed something in response to a warning, but not enough.
        notice.isStillShort = m_deviceWasRemoved && m_notice.powerWarning != PowerWarning::none;
        notice.isAboutUsbDevice = m_usbNeed && !m_usbDeviceHasPower && notice.powerWarning != PowerWarning::addSupply &&
                                  notice.powerWarning != PowerWarning::powerCycle;
        // A new warning closes the notice that the phone is locked.
        notice.showsPhoneLocked &= notice.powerWarning == m_notice.powerWarning;
    }
    m_deviceWasRemoved = false;
    show(notice);
    switchUsbPort();
}

// Each module is told once, since hasPower remembers it. Nothing is withdrawn in a shortage:
// modules that already have power keep it.
void CPowerManager::grantPower() {
    for (int index = 0; index < MODULE_PLACES; ++index)
        if (std::optional<Module>& module = m_modules[index]; module && !std::exchange(module->hasPower, true))
            sendToTask(TASK_MODMGR, MODULE_GETS_POWER, index + 1);
    m_usbDeviceHasPower = m_usbNeed.has_value();
}

PowerWarning CPowerManager::warningFor(int budget) const {
    // The order matters: first the case that no supply can solve, then the one that needs an
    // adapter. What remains is a budget other than class 3 with a need that class 3 would cover,
    // so changing the power setting is enough.
    if (m_needed > STRONGEST_SUPPLY)
        return PowerWarning::removeDevices;
    if (budget == POWER_OF_CLASS_3 || m_needed > POWER_OF_CLASS_3)
        return PowerWarning::addSupply;
    return boardVariantFlag ? PowerWarning::powerCycle : PowerWarning::changeSwitch;
}

// After a power failure the port stays off until the user has closed the notice about it.
void CPowerManager::switchUsbPort() {
    if (!usbHostPortFlag)
        return;
    const bool isOn = usbPortMayBeOn() && !m_notice.showsUsbFault;
    // m_usbPortIsOn is empty at first and so differs from both states, which forces the first
    // switching. After a failure it keeps its value, and the next call tries again.
    if (m_usbPortIsOn != isOn) {
        if ((isOn ? Usb_Port1_On : Usb_Port1_Off)() == 0)
            m_usbPortIsOn = isOn;
        else
            logFailure("The power of the USB port cannot be switched");
    }
    // A port that was never switched successfully counts as on. A device without granted power
    // makes the supply count as off, even if the port is on.
    UsbPort::instance().setSupply({.isOn = m_usbPortIsOn.value_or(true) && (!m_usbNeed || m_usbDeviceHasPower),
                                   .isOverBudget = m_needed > get_power_source()});
}

// --- The notice ---

void CPowerManager::closeNotice() {
    PowerNotice notice = m_notice;
    // Closes one layer at a time, in the order in which textsOf() gives them priority, so the
    // notice that disappears is the one the user sees.
    if (notice.showsPhoneLocked) {
        notice.showsPhoneLocked = false;
    } else if (notice.showsUsbFault) {
        notice.showsUsbFault = false;
    } else {
        notice.page = PowerNotice::warning;
    }
    show(notice);
    switchUsbPort();
}

void CPowerManager::show(const PowerNotice& notice) {
    if (notice == m_notice)
        return;
    m_notice = notice;
    if (!notice.isShown())
        return removeStatusAppScreenMsg(m_screen);
    describe(notice, *m_screen);
    displayStatusAppScreenMsg(m_screen, ScreenPriority::power);
}

int tPowerManager() {
    CPowerManager& manager = CPowerManager::Instance();
    auto nextCheck = CPowerManager::Clock::now();
    return Inbox(TASK_POWERMANAGER)
        .serve({.initialise = [&] { manager.start(CPowerManager::Clock::now()); },
                .handle = [&](const TaskMessage& message) { return manager.handle(message); },
                .runTimers =
                    [&] {
                        if (const auto now = CPowerManager::Clock::now(); now >= nextCheck) {
                            manager.check(now);
                            // Counted from this check, so a delayed one is not followed by several
                            // at once.
                            nextCheck = now + 1s;
                        }
                        return Deadline::at(nextCheck);
                    },
                .requiresInit = true});
}

void bindPowerDelegates() {
    powerManager.bind(&CPowerManager::Instance());
}

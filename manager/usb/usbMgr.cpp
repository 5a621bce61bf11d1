#include "manager/usb/usbMgr.h"

#include <fcntl.h>
#include <sys/stat.h>

#include <algorithm>
#include <cstdlib>

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/phoneDelegates.h"
#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/alert.h"
#include "core/messages/to/idleTimer.h"
#include "core/messages/to/usbContacts.h"
#include "core/process/readToEnd.h"
#include "core/product/modelType.h"
#include "manager/data/phoneUser.h"
#include "manager/data/serviceState.h"
#include "manager/data/setting.h"
#include "manager/graphics/panel/usbPictures.h"
#include "manager/ras/registration/rasCapabilities.h"
#include "manager/usb/usbDevice.h"
#include "manager/usb/usbLogin.h"
#include "manager/usb/usbPort.h"
#include "platform/board/usb.h"
#include "platform/files/descriptor.h"
#include "platform/files/phonePath.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/descriptorWait.h"
#include "platform/tasks/taskLib.h"

using namespace std::chrono_literals;

namespace {

const std::string DRIVE_FOLDER = "/run/mnt/h323_usb";

// Returns std::nullopt if the drive has no profile, and an empty text if the profile cannot be read.
std::optional<std::string> readProfileFile() {
    constexpr off_t MAX_FILE_SIZE = 64 * 1024;
    const Descriptor file(
        ::open(phonePath(DRIVE_FOLDER + "/usbprofile.xml").c_str(), O_RDONLY | O_NONBLOCK | O_NOFOLLOW | O_CLOEXEC));
    struct stat status {};
    if (!file || ::fstat(file.get(), &status) != 0 || !S_ISREG(status.st_mode) || status.st_size == 0)
        return std::nullopt;
    return status.st_size <= MAX_FILE_SIZE ? readToEnd(file.get()).value_or("") : "";
}

bool hasUser() {
    return phoneUser() != PhoneUser::nobody && serviceState() >= ServiceState::REGISTERED;
}

class UsbManager {
public:
    static UsbManager& instance() {
        static NeverDestroyed<UsbManager> manager;
        return *manager;
    }

    void start() {
        handleEvents();
        UsbPort::instance().setSupplyListener([this] { m_scheduler.post([this] { updateSupply(); }); });
        if (taskSpawn("tBulkClnt", 100, 0, 0, [this] { return tBulkClnt(); }) == -1)
            logFailure("The task of the USB port cannot be started");
    }

    bool isAttached() const { return m_isAttached; }
    UsbLogin& login() { return m_login; }
    void removeLockNotice() { m_lockNotice.close(); }
    void offerContactsOnce() {
        m_scheduler.post([this] {
            const bool hasContactsOfDrive = phoneUser() == PhoneUser::driveUser;
            if (userIsLoggedIn && !hasContactsOfDrive && m_offeredTo != setting<eDATA_NVPHONEXT>())
                showContactsMenu();
        });
    }

private:
    friend class NeverDestroyed<UsbManager>;
    UsbManager()
        : m_wakeQueue(msgQCreate(1)),
          m_scheduler(Scheduler::Clock::now, [this] { msgQSend(m_wakeQueue, std::any(), NO_WAIT); }),
          m_powerCheck(m_scheduler),
          m_login(m_scheduler, [this] { m_scheduler.post([this] { offerContacts(); }); }) {}

    int tBulkClnt() {
        for (;;) {
            handleEvents();
            m_scheduler.runDueSteps();
            const auto due = m_scheduler.nextDue();
            if (!waitAnyReadable({usbEventDescriptor(), msgQDescriptor(m_wakeQueue)},
                                 due ? Deadline::at(*due) : Deadline::never()))
                return 0;
            std::any woken;
            msgQReceive(m_wakeQueue, woken, NO_WAIT);
        }
    }

    void handleEvents() {
        while (const auto event = nextUsbEvent()) {
            if (event->kind == UsbEvent::POWER_FAULT)
                onPowerFailure();
            else if (event->kind == UsbEvent::ADDED)
                onDeviceAdded(event->device);
            else
                onDeviceRemoved();
        }
    }

    // --- Devices. The phone ignores a second one until the first has been removed. ---

    void onDeviceAdded(const std::string& path) {
        if (m_device)
            return;
        m_device = readUsbDevice(path);
        logNotice("A USB %s has come, which needs %d0 mW", m_device->isDrive ? "drive" : "device", m_device->powerNeed);
        UsbPort::instance().onDeviceAdded(m_device->powerNeed);
        // The power manager checks the port once a second. At startup it is not running yet, and registration waits for
        // the content of the drive.
        if (m_login.registrationHasStarted())
            m_powerCheck.start(2s, [this] { updateSupply(); });
        else
            updateSupply();
    }

    void onDeviceRemoved() {
        if (!m_device)
            return;
        logNotice("The USB device has gone");
        m_powerCheck.cancel();
        stopUsing();
        m_device.reset();
        UsbPort::instance().onDeviceRemoved();
    }

    void onPowerFailure() {
        logWarning("The USB device draws too much current");
        UsbPort::instance().onPowerFailure();
    }

    // The device is in use while it has power.
    void updateSupply() {
        if (!m_device || m_powerCheck.isRunning())
            return;
        const bool hasPower = UsbPort::instance().supply().isOn;
        if (hasPower && !m_isInUse) {
            if (m_device->isDrive)
                attach();
            else
                refuseDevice();
        } else if (!hasPower && m_isInUse) {
            stopUsing();
        }
        m_isInUse = hasPower;
    }

    void stopUsing() {
        m_deviceNotice.close();
        m_lockNotice.close();
        if (m_isAttached.exchange(false)) {
            CUsbPictures::getInstance()->driveRemoved();
            CUsbPictures::getInstance()->readProfile();
            sendToTask(TASK_IDLETIMER, PHONE_IN_USE);  // the screen saver may still be showing one of its pictures
            sendToTask(TASK_ADDRBK, USB_DRIVE_REMOVED);
            m_login.handleDriveRemoved();
            unmountUsbDrive(DRIVE_FOLDER);
        }
        m_isInUse = false;
    }

    // --- A drive ---

    void attach() {
        if (m_device->partition.empty() || !mountUsbDrive(m_device->partition, DRIVE_FOLDER)) {
            logFailure("The USB drive cannot be mounted");
            m_deviceNotice.show(usbScreen(TEXT_DEVICE_ERROR, PROMPT_AN_ERROR_OCCURRED_WHILE_TRYING_TO_ACCESS),
                                ScreenPriority::notice, {SK_EXIT});
            return;
        }
        sendToTask(TASK_IDLETIMER, PHONE_IN_USE);
        m_isAttached = true;
        m_offeredTo.clear();
        const auto text = readProfileFile();
        const auto profile = text ? parseUsbProfile(*text) : std::nullopt;
        m_hasProfile = text.has_value();
        applyPictures(profile.value_or(UsbProfile{}));
        if (!text || !m_login.handleDriveAdded(profile, m_device->serialNumber))
            offerContacts();
    }

    static void applyPictures(const UsbProfile& profile) {
        CUsbPictures& pictures = *CUsbPictures::getInstance();
        pictures.setProfileFolder(profile.pictureFolder);
        pictures.setInterval(std::atoi(profile.pictureSeconds.c_str()));
        pictures.readProfile();
    }

    void offerContacts() {
        if (hasUser())
            showContactsMenu();
    }

    void showContactsMenu() {
        if (!m_isAttached || RASCapabilities::instance().has(ServerFeature::REMOTE_CONTACTS))
            return;
        if (CCallMgr::IsStationLocked())
            return showLockNotice();
        m_offeredTo = setting<eDATA_NVPHONEXT>();
        sendToTask(TASK_ADDRBK, OFFER_USB_CONTACTS,
                   {.hasLoginOrPictures = m_hasProfile || CUsbPictures::getInstance()->isOn()});
    }

    void showLockNotice() {
        const StatusScreenPointer screen = usbScreen(TEXT_PHONE, TEXT_THIS_TELEPHONE_IS_LOCKED);
        screen->setSubTitle(TEXT_STATION_LOCK);
        screen->setDialOut(true);
        m_lockNotice.show(screen, ScreenPriority::notice, {SK_BACK});
    }

    // --- Any other device ---

    void refuseDevice() {
        if (CCallMgr::IsStationLocked()) {
            if (hasUser())
                showLockNotice();
            return;
        }
        const bool isTooMuch = UsbPort::instance().supply().isOverBudget;
        const StatusScreenPointer screen =
            usbScreen(TEXT_USB_DEVICE_DETECTED,
                      isTooMuch ? PROMPT_USB_DEVICE_NEEDS_TOO_MUCH_POWER : PROMPT_YOUR_USB_DEVICE_IS_NOT_SUPPORTED);
        screen->setDialOut(true);
        sendToTask(TASK_ALERT, ALERT_ERROR_TONE);
        m_deviceNotice.show(screen, ScreenPriority::notice, {SK_EXIT});
    }

    const int m_wakeQueue;
    Scheduler m_scheduler;
    Scheduler::Timer m_powerCheck;
    UsbLogin m_login;
    UsbNotice m_deviceNotice;
    UsbNotice m_lockNotice;

    std::optional<UsbDevice> m_device;
    bool m_isInUse = false;
    bool m_hasProfile = false;
    std::string m_offeredTo;  // the last user who has seen the menu for the contacts of this drive
    std::atomic<bool> m_isAttached{false};
};

}  // namespace

void CUSBMgr::Start() {
    if (usbHostPortFlag)
        UsbManager::instance().start();
}

bool CUSBMgr::IsAttached() {
    return UsbManager::instance().isAttached();
}

void CUSBMgr::OfferContactsMenu() {
    UsbManager::instance().offerContactsOnce();
}

void CUSBMgr::OnLogoff() {
    sendToTask(TASK_ADDRBK, CLOSE_USB_MENU);
}

void CUSBMgr::RemoveLockNotices() {
    UsbManager::instance().removeLockNotice();
}

void bindUsbDelegates() {
    usbDriveIsAttached.bind(CUSBMgr::IsAttached);
    removeUsbLockNotices.bind(CUSBMgr::RemoveLockNotices);
    offerUsbContacts.bind(CUSBMgr::OfferContactsMenu);
    usbLoginProfile.bind([] { return UsbManager::instance().login().takeLoginAtStart(); });
}

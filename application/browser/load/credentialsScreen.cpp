#include "application/browser/load/credentialsScreen.h"

#include <atomic>

#include "application/browser/browserQueries.h"
#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"
#include "core/text/utf8Text.h"

namespace {

constexpr int REALM_LINE = 0, USER_LINE = 1, PASSWORD_LINE = 2;

std::atomic<int> screensShown{0};

StatusLineRecord lineWith(int mode, int labelId, const std::u16string& value = {}) {
    StatusLineRecord record;
    record.lineMode = mode;
    record.fields[0].setText((ScreenText(labelId).inCurrentLanguage() + u":").c_str());
    record.fields[1].setText(value.c_str());
    return record;
}

// A single prompt. The key handler of the screen owns it, until the user has answered or the screen is withdrawn.
class LoginPrompt {
public:
    using Flag = std::shared_ptr<std::atomic<bool>>;

    LoginPrompt(std::weak_ptr<CStatusAppScreen> screen, CredentialsScreen::Callback callback, Flag isOpen)
        : m_screen(std::move(screen)), m_callback(std::move(callback)), m_isOpen(std::move(isOpen)) {
        ++screensShown;
    }
    ~LoginPrompt() { close(); }
    LoginPrompt(const LoginPrompt&) = delete;
    LoginPrompt& operator=(const LoginPrompt&) = delete;

    void handle(int keyClass, int id) {
        constexpr int UP = keyIndex(KEY_NavUp), DOWN = keyIndex(KEY_NavDown), OK = keyIndex(KEY_NavOk);
        const StatusScreenPointer screen = m_screen.lock();
        if (!screen || !*m_isOpen)
            return;
        const std::vector<D_SOFTKEY> keys = screen->copyLines();
        const int key = keyClass == KEY_CLASS_SOFT && id >= 0 && id < std::ssize(keys) ? keys[id].nType : SOFTKEY_NONE;
        const bool isNavigation = keyClass == KEY_CLASS_NAVIGATION;
        if (key == SOFTKEY_CANCEL)
            return finish(*screen, {});
        if (key == SOFTKEY_ENTER || (isNavigation && id == OK)) {
            const HttpCredentials typed = {toUtf8(screen->getLineText(USER_LINE)),
                                           toUtf8(screen->getLineText(PASSWORD_LINE))};
            const bool hasSeenAll = !typed.password.empty() || screen->getSelectedAppLine() == PASSWORD_LINE;
            if (typed.areComplete() && hasSeenAll)
                return finish(*screen, typed);
            screen->setSelectedAppLine(typed.user.empty() ? USER_LINE : PASSWORD_LINE);
        } else if (isNavigation && (id == UP || id == DOWN)) {
            screen->setSelectedAppLine(id == UP ? USER_LINE : PASSWORD_LINE);
        }
        displayStatusAppScreenMsg(screen, ScreenPriority::webPassword);
    }

private:
    void finish(CStatusAppScreen& screen, const HttpCredentials& typed) {
        close();
        screen.setKeyHandler({});
        removeStatusAppScreenMsg(m_screen.lock());
        m_callback(typed);
    }
    void close() {
        if (m_isOpen->exchange(false))
            --screensShown;
    }

    const std::weak_ptr<CStatusAppScreen> m_screen;
    const CredentialsScreen::Callback m_callback;
    const Flag m_isOpen;
};

}  // namespace

void CredentialsScreen::ask(const std::string& realm, bool afterRefusal, Callback callback) {
    static constexpr D_SOFTKEY KEYS[] = {{SOFTKEY_BACKSPACE}, {SOFTKEY_ENTER},  {SOFTKEY_CANCEL},
                                         {SOFTKEY_CLEAR},     {SOFTKEY_SYMBOL}, {SOFTKEY_EDIT_TYPE}};
    withdraw();
    m_screen = std::make_shared<CStatusAppScreen>();
    m_screen->setTitle(TEXT_HTTP_AUTHENTICATION);
    m_screen->setPrompt(afterRefusal ? PROMPT_NOT_ACCEPTED_PLEASE_TRY_AGAIN
                                     : PROMPT_PLEASE_ENTER_USER_NAME_AND_PASSWORD);
    m_screen->setLines(std::array{lineWith(LINE_REALM, TEXT_REALM, fromUtf8(realm)),
                                  lineWith(LINE_EDIT_USER, TEXT_USER_ID),
                                  lineWith(LINE_EDIT_USER_PASSWORD, TEXT_PASSWORD)});
    m_screen->setSKs(KEYS);
    m_screen->setTextEntry(true);
    m_screen->setSendDialKeys(true);
    m_screen->setDialOut(true);  // otherwise calls would not ring until the user has answered
    m_screen->setCraftAccess(false);
    m_screen->setSelectedAppLine(USER_LINE);
    m_isOpen = std::make_shared<std::atomic<bool>>(true);
    const auto prompt = std::make_shared<LoginPrompt>(m_screen, std::move(callback), m_isOpen);
    m_screen->setKeyHandler([prompt](int keyClass, int id) { prompt->handle(keyClass, id); });
    displayStatusAppScreenMsg(m_screen, ScreenPriority::webPassword);
}

void CredentialsScreen::withdraw() {
    if (!m_screen)
        return;
    m_screen->setKeyHandler({});
    removeStatusAppScreenMsg(m_screen);
    m_screen.reset();
}

bool authScrnIsActive() {
    return screensShown > 0;
}

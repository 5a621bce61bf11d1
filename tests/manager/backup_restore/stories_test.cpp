// Random stories: users move between two phones while the backup server is sometimes unavailable, returns wrong
// responses or old files, and the power fails. In the end everything works again, and each user must have all of their
// own data and none of anyone else's.
//
// Each run plays the stories that have found faults which no other test finds. SEED and STORIES select others. A story
// that fails is printed.
#include <atomic>
#include <map>
#include <numeric>
#include <random>
#include <set>

#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/labels/labelFiles.h"
#include "application/calllog/callLogData.h"
#include "application/contacts/addrBk.h"
#include "application/contacts/book/contactBook.h"
#include "application/contacts/book/favorites.h"
#include "core/process/directories.h"
#include "core/text/widenedText.h"
#include "manager/audio/audio/greeting/greetingChecksum.h"
#include "manager/backup_restore/greetingBackup.h"
#include "manager/backup_restore/phoneData.h"
#include "manager/backup_restore/userBackup.h"
#include "manager/data/backupFlags.h"
#include "manager/data/setting.h"
#include "platform/board/phoneClock.h"
#include "platform/files/atomicWrite.h"
#include "tests/manager/provisioning/freshPhone.h"
#include "tests/support/webServer.h"

namespace {

namespace fs = std::filesystem;
using Reason = UserBackup::Reason;
using enum UserBackup::RestoreMode;
using Things = std::set<std::string>;

const std::string USERS[] = {"201", "202", "203"}, AGENTS[] = {"5001", "5002"};

int numberFrom(const char* variable, int otherwise) {
    const char* text = getenv(variable);
    return text ? atoi(text) : otherwise;
}

// Returns all of a user's data, as one text for each contact, call and so on.
Things thingsIn(const UserData& data) {
    Things things;
    for (const ContactRecord& contact : data.contacts)
        things.insert("contact " + narrowed(contact.name) + ' ' + narrowed(contact.numbers[0].digits));
    for (const FavoriteRecord& favourite : data.favourites)
        things.insert("favourite " + narrowed(favourite.name) + ' ' + narrowed(favourite.number));
    for (const CallLogBackupRecord& call : data.calls)
        things.insert("call " + narrowed(call.name));
    for (const auto& [button, label] : data.phoneLabels)
        things.insert("label " + std::to_string(button) + ' ' + narrowed(label));
    if (const auto ring = data.options.find(eDATA_PERSONALWAV); ring != data.options.end())
        things.insert("ring " + std::to_string(ring->second));
    return things;
}

// The settings that a phone has in flash, which a restart reads.
struct Flash {
    std::map<DATA_TAG, int> options;
    std::string user, previous;
    int isLentToGuest = 0, isLentToDrive = 0;
};

struct Phone {
    std::string name;
    TemporaryRoot root;
    Flash flash;
    std::set<DATA_TAG> changed;
    std::string owner;  // while the phone is lent to another user
    std::unique_ptr<BackupServer> server;
    std::unique_ptr<DataOwner> dataOwner;
    std::unique_ptr<UserBackup> backup;
    std::string agent;
    AgentGreetings greetings;
    std::unique_ptr<GreetingBackup> greetingBackup;
};

class Site : public FreshPhone {
public:
    explicit Site(int seed) : m_chance(seed) {
        setSetting<eDATA_BRURI>(m_web.url());
        setSetting<eDATA_LOGACTIVE>(1);
        time_SetSystemTime({.tm_mday = 28, .tm_mon = 11, .tm_year = 126});
    }

    // Returns the faults at the end with the whole story, or an empty string if there are none.
    std::string play(int steps);

private:
    void TestBody() override {}

    enum class Mood { well, away, losesAnswers, withoutDisk, webPage, halfFiles, othersFiles };

    int below(int limit) { return static_cast<int>(m_chance() % limit); }

    // --- The server ---
    std::string answer(const WebRequest& seen) {
        cutPower();
        if (m_answersLeft == 0)
            m_mood = m_nextMood;
        --m_answersLeft;
        std::map<std::string, std::string>& files = m_mood == Mood::withoutDisk ? m_underTheDisk : m_files;
        std::string content = files.contains(seen.path()) ? files[seen.path()] : "";
        if (m_mood == Mood::away)
            return webAnswer(500);
        if (seen.has("PUT ")) {
            files[seen.path()] = seen.body;
            m_hasLostGreetings |= cutPower();
            return webAnswer(m_mood == Mood::losesAnswers ? 500 : 201);
        }
        if (m_mood == Mood::webPage)
            return webAnswer(200, "<html>Please log in</html>");
        if (m_mood == Mood::othersFiles && !files.empty())
            content = files.begin()->second;
        if (m_mood == Mood::halfFiles)
            content.resize(content.size() / 2);
        return content.empty() ? webAnswer(404, "<html>") : webAnswer(200, content);
    }

    // --- The phones ---
    void sitAt(Phone& phone) {
        if (m_phone) {
            m_phone->flash = flash();
            m_phone->changed = changedNow();
            m_phone->greetings = agentGreetings();
        }
        m_phone = &phone;
        letAgentBe(phone.agent, phone.greetings);
        setPhoneRoot(phone.root.path());
        clearBRFlags();
        std::ranges::for_each(phone.changed, setBRFlag);
        readFlash();
        if (!phone.backup)
            switchOn();
    }

    static std::set<DATA_TAG> changedNow() {
        std::set<DATA_TAG> changed;
        for (const SavedOption& option : savedOptions())
            if (hasBRFlag(option.setting))
                changed.insert(option.setting);
        return changed;
    }

    static Flash flash() {
        Flash flash{.user = setting<eDATA_NVPHONEXT>(),
                    .previous = setting<eDATA_NVPREVPHONEXT>(),
                    .isLentToGuest = setting<eDATA_NVOPTGUESTLOGIN>(),
                    .isLentToDrive = setting<eDATA_NVUSBLOGIN>()};
        for (const SavedOption& option : savedOptions())
            flash.options[option.setting] = option.setting.get();
        return flash;
    }

    void readFlash() const {
        const Flash& flash = m_phone->flash;
        for (const SavedOption& option : savedOptions())
            if (const auto saved = flash.options.find(option.setting); saved != flash.options.end())
                option.setting.set(saved->second);
        setSetting<eDATA_NVPHONEXT>(flash.user);
        setSetting<eDATA_NVPREVPHONEXT>(flash.previous);
        setSetting<eDATA_NVOPTGUESTLOGIN>(flash.isLentToGuest);
        setSetting<eDATA_NVUSBLOGIN>(flash.isLentToDrive);
        ContactBook::instance().readFiles();
        CCallLogData::instance().load();
    }

    void switchOn() {
        Phone& phone = *m_phone;
        phone.backup.reset();
        phone.server = std::make_unique<BackupServer>();
        phone.dataOwner = std::make_unique<DataOwner>();
        phone.backup = std::make_unique<UserBackup>(*phone.server, *phone.dataOwner);
        phone.greetingBackup = std::make_unique<GreetingBackup>(*phone.server);
        m_places.erase(phone.agent);
        letAgentBe("", {});
    }

    void letAgentBe(const std::string& agent, const AgentGreetings& greetings) {
        {
            CallLock lock;
            callModel().agent.id = widened(agent);
        }
        m_phone->agent = agent;
        setAgentGreetings(greetings);
    }

    void logInAgent(const std::string& agent) {
        letAgentBe(agent, {});
        setAgentGreetings(loadGreetings());
        m_phone->greetingBackup->retrieve();
    }

    // Marks a moment at which the power may fail. If it does, saves the phone's state for the restart, and returns
    // true.
    bool cutPower() {
        if (m_momentsLeft < 0 || m_momentsLeft-- > 0)
            return false;
        m_flashAtCut = flash();
        m_filesAtCut = {m_files, m_underTheDisk};
        fs::remove_all(m_copy.path());
        fs::copy(m_phone->root.path(), m_copy.path(), fs::copy_options::recursive);
        return true;
    }

    void restart() {
        clearBRFlags();
        readFlash();
        switchOn();
        if (const std::string user = setting<eDATA_NVPHONEXT>(); !user.empty())
            logIn(user);
    }

    void endMoment() {
        m_momentsLeft = -1;
        if (!m_flashAtCut)
            return;
        notify("there the power is cut");
        m_phone->flash = *std::exchange(m_flashAtCut, std::nullopt);
        std::tie(m_files, m_underTheDisk) = m_filesAtCut;
        fs::remove_all(m_phone->root.path());
        fs::copy(m_copy.path(), m_phone->root.path(), fs::copy_options::recursive);
        restart();
    }

    void leave() {
        m_phone->dataOwner->saveAndClearUser();
        cutPower();
        CCallLogData::instance().clearUser();
        cutPower();
    }

    void logIn(const std::string& user) {
        const bool isAnother = user != std::string(setting<eDATA_NVPREVPHONEXT>());
        setSetting<eDATA_NVPHONEXT>(user);
        cutPower();
        if (isAnother) {
            leave();
            m_phone->backup->uploadDataOfAbsentUsers();
            cutPower();
        }
        m_phone->backup->onLogin(isAnother);
        cutPower();
        if (isAnother) {
            ContactBook::instance().erasePhoneContacts();
            writeFavorites({});
            PHONE_USER_LABELS.remove();
            for (const SavedOption& option : savedOptions())
                CDataMgr::getInstance()->reinit(option.setting);
        }
        cutPower();
        m_phone->backup->restoreDataSetAside();
        cutPower();
        setSetting<eDATA_NVPREVPHONEXT>(user);
        cutPower();
        m_phone->backup->restore(merge);
    }

    static void takeBack() {
        setSetting<eDATA_NVOPTGUESTLOGIN>(0);
        setSetting<eDATA_NVUSBLOGIN>(0);
    }

    void logOff() {
        setSetting<eDATA_NVPHONEXT>("");
        leave();
        m_phone->backup->uploadDataOfAbsentUsers();
    }

    void tryAgain() {
        if (m_mood == Mood::othersFiles)  // after a longer time the phone would treat the files as renamed
            m_mood = Mood::well;
        Retries& retries = m_phone->server->retries();
        if (!retries.beginRound())
            return;
        const bool isAllDone = m_phone->backup->tryAgain();
        retries.endRound(m_phone->greetingBackup->tryAgain() && isAllDone);
    }

    // --- The users ---
    std::string user() const { return setting<eDATA_NVPHONEXT>(); }
    void doSomething(Phone& phone);
    void changeContacts();
    void changeCalls();
    void changeLabelOrRing();
    void comeOrGo();
    void workAsAgent();
    void changeServer();
    void beWell();
    void comeBackWith(std::map<std::string, std::string> files);
    std::string faultsOf(const std::string& user, const std::string& place);

    void has(const std::string& thing) { m_mustHave[user()].insert(thing); }
    void hasNoMore(const std::string& thing) {
        if (m_mood == Mood::halfFiles)  // the phone cannot distinguish deleted entries from truncated ones
            m_mayHaveAgain[user()].insert(thing);
        m_mustHave[user()].erase(thing);
        m_mayHave[user()].erase(thing);
    }
    // The user can have only one entry of this kind. One that is still being uploaded by another phone may replace it.
    void hasInstead(const std::string& kind, const std::string& thing) {
        const auto isOfKind = [&](const std::string& other) { return other.starts_with(kind); };
        Things now = thingsIn(allUserData());
        std::erase_if(now, std::not_fn(isOfKind));
        std::ranges::for_each(now, [this](const std::string& previous) { hasNoMore(previous); });
        Things& owned = m_mustHave[user()];
        if (std::ranges::any_of(owned, isOfKind)) {
            std::ranges::copy_if(owned, std::inserter(m_mayHave[user()], m_mayHave[user()].end()), isOfKind);
            m_mayHave[user()].insert(thing);
        }
        has(thing);
    }
    void notify(const std::string& event) {
        m_story += "    " + (m_phone ? m_phone->name + ", " + user() + ": " : "") + event + '\n';
    }

    std::map<std::string, Things> m_mustHave;
    std::map<std::string, Things> m_mayHave;       // entries that the user may or may not have
    std::map<std::string, Things> m_mayHaveAgain;  // deleted entries that may reappear
    std::map<std::string, Phone*> m_places;
    // Greetings or the server's response to their upload were lost. The phone then uses the server's version.
    bool m_hasLostGreetings = false;
    int m_lastNumber = 0;

    std::mt19937 m_chance;
    std::map<std::string, std::string> m_files, m_underTheDisk, m_oldFiles;
    Mood m_mood = Mood::well, m_nextMood = Mood::well;
    int m_answersLeft = -1;
    int m_momentsLeft = -1;
    std::optional<Flash> m_flashAtCut;
    std::pair<std::map<std::string, std::string>, std::map<std::string, std::string>> m_filesAtCut;
    TemporaryRoot m_copy;
    Phone* m_phone = nullptr;
    std::string m_story;
    const WebServer m_web{[this](const WebRequest& seen) { return answer(seen); }};
};

void Site::changeContacts() {
    Contacts contacts = CAddrBk::getABData();
    Favorites favourites = CAddrBk::readFavorites();
    const int index = below(static_cast<int>(contacts.size()) + 2);
    const std::string number = std::to_string(1000 + ++m_lastNumber);
    const auto textOf = [](const ContactRecord& contact) {
        return narrowed(contact.name) + ' ' + narrowed(contact.numbers[0].digits);
    };
    if (index >= std::ssize(contacts)) {
        contacts.push_back({widened(user() + "c" + number), {{{widened(number), NumberType::work}}}});
        notify("enters " + textOf(contacts.back()));
        has("contact " + textOf(contacts.back()));
        if (below(3) == 0 && favourites.size() < 5) {
            favourites.push_back({contacts.back().name, contacts.back().numbers[0].digits});
            has("favourite " + textOf(contacts.back()));
        }
    } else {
        ContactRecord& contact = contacts[index];
        const std::string previous = textOf(contact);
        hasNoMore("contact " + previous);
        hasNoMore("favourite " + previous);
        std::erase_if(favourites, [&](const FavoriteRecord& favourite) { return favourite.name == contact.name; });
        if (below(2) == 0) {
            contact.numbers[0].digits = widened(number);
            notify("changes " + previous + " into " + textOf(contact));
            has("contact " + textOf(contact));
        } else {
            notify("deletes " + previous);
            contacts.erase(contacts.begin() + index);
        }
    }
    CAddrBk::putABDataTffs(contacts);
    CAddrBk::restoreFavorites(favourites);
    m_phone->backup->backUp(Reason::automatic);
}

void Site::changeCalls() {
    CCallLogData& log = CCallLogData::instance();
    if (const CallLogEntries calls = log.calls(); !calls.empty() && below(3) == 0) {
        const CCallLogEntry& call = calls[below(static_cast<int>(calls.size()))];
        notify("deletes call " + narrowed(call.name));
        hasNoMore("call " + narrowed(call.name));
        log.remove(call.id);
    } else {
        const int minute = ++m_lastNumber;
        const std::string name = user() + "k" + std::to_string(minute);
        notify("has call " + name);
        has("call " + name);
        log.add({.kind = CallKind::answered,
                 .name = widened(name),
                 .number = u"1",
                 .time = LogTime{{26, 3, 1 + minute / 600}, minute / 60 % 24, minute % 60}},
                CCallLogData::Source::thisPhone);
    }
    m_phone->backup->backUp(Reason::silent);
}

void Site::changeLabelOrRing() {
    if (below(2) == 0) {
        const int ring = 2 + below(8);
        notify("chooses ring " + std::to_string(ring));
        hasInstead("ring ", "ring " + std::to_string(ring));
        setSetting<eDATA_PERSONALWAV>(ring);
        setBRFlag(eDATA_PERSONALWAV);
    } else {
        SavedLabels labels = allUserData().phoneLabels;
        const int button = 1 + below(3);
        const std::string text = user() + "l" + std::to_string(++m_lastNumber);
        const std::string ofButton = "label " + std::to_string(button) + ' ';
        hasInstead(ofButton, ofButton + text);
        labels[button] = widened(text);
        notify("writes " + ofButton + text);
        ButtonConfigs buttons;
        for (const auto& [number, label] : labels)
            buttons[number - 1].userLabel = label;
        PHONE_USER_LABELS.save(PHONE_USER_LABELS.encode(buttons));
        RESTORED_PHONE_LABELS.remove();
    }
    m_phone->backup->backUp(Reason::automatic);
}

// An agent logs in, records or deletes a greeting, or logs off.
void Site::workAsAgent() {
    const std::string agent = m_phone->agent;
    if (agent.empty()) {
        const std::string comer = AGENTS[below(std::size(AGENTS))];
        if (!m_places.contains(comer)) {
            notify("agent " + comer + " logs in");
            m_places[comer] = m_phone;
            logInAgent(comer);
        }
        return;
    }
    AgentGreetings greetings = agentGreetings();
    const int index = below(5);
    AgentGreeting& greeting = greetings[std::min(index, 2)];
    if (index > 2) {
        notify("agent " + agent + " logs off");
        m_places.erase(agent);
        return letAgentBe("", {});
    }
    if (!greeting.label.empty()) {
        notify("the agent deletes " + narrowed(greeting.label));
        m_mustHave[agent].erase(narrowed(greeting.label));
        greeting = {};
    } else if (m_mustHave[agent].size() < 3) {  // more may not fit if they come from two phones
        const std::string wave = agent + "g" + std::to_string(++m_lastNumber % 1000);
        notify("the agent records " + wave);
        m_mustHave[agent].insert(wave);
        const std::string path = GREETING_FOLDER + greetingWaveName(agent, std::min(index, 2));
        mkdirParents(path);
        atomicWrite(phonePath(path), wave);
        greeting = {.label = widened(wave), .fileName = path, .checksum = Greeting_ChecksumBuf(wave).value()};
    }
    setAgentGreetings(greetings);
    m_phone->greetingBackup->backUp();
}

// A guest can only log in while the phone's owner is logged in. When the guest leaves, the owner is logged in again.
void Site::comeOrGo() {
    const std::string current = user(), comer = USERS[below(std::size(USERS))];
    if (current.empty()) {
        if (m_places.contains(comer))
            return;
        m_places[comer] = m_phone;
        notify(comer + " logs in");
        logIn(comer);
    } else if (!m_phone->owner.empty()) {
        notify("the guest leaves");
        m_places.erase(current);
        logOff();
        takeBack();
        logIn(std::exchange(m_phone->owner, ""));
    } else if (below(2) == 0 && !m_places.contains(comer) && m_phone->dataOwner->saveForReturn()) {
        notify("lends the phone to " + comer);
        m_phone->owner = current;
        m_places[comer] = m_phone;
        logOff();
        if (below(2) == 0)
            setSetting<eDATA_NVOPTGUESTLOGIN>(1);
        else
            setSetting<eDATA_NVUSBLOGIN>(1);
        logIn(comer);
    } else {
        notify("logs off");
        m_places.erase(current);
        logOff();
    }
}

// Restores older files on the server. Nobody loses data by that, but deleted entries may reappear for users who are not
// logged in at a phone.
void Site::comeBackWith(std::map<std::string, std::string> files) {
    for (const std::string& who : USERS) {
        if (m_places.contains(who))
            continue;
        Things& mayHaveAgain = m_mayHaveAgain[who];
        mayHaveAgain.insert(m_mustHave[who].begin(), m_mustHave[who].end());
        for (auto* where : {&files, &m_files, &m_underTheDisk})
            mayHaveAgain.merge(thingsIn(parseBackupFile((*where)["/" + who + "_53xxdata.txt"]).value_or(UserData())));
    }
    m_files = std::move(files);
    m_underTheDisk.clear();
    m_hasLostGreetings = true;
}

void Site::beWell() {
    if (m_mood == Mood::withoutDisk)
        comeBackWith(m_files);
    m_mood = Mood::well;
    m_answersLeft = -1;
}

void Site::changeServer() {
    if (below(4) == 0) {
        m_story += "    its files are copied\n";
        m_oldFiles = m_files;
        return;
    }
    if (below(4) == 0 && !m_oldFiles.empty()) {
        m_story += "    the server is back with older files\n";
        return comeBackWith(m_oldFiles);
    }
    constexpr std::pair<Mood, const char*> MOODS[] = {{Mood::away, "is away"},
                                                      {Mood::losesAnswers, "takes files, but says no"},
                                                      {Mood::withoutDisk, "has no disk"},
                                                      {Mood::webPage, "answers with a web page"},
                                                      {Mood::halfFiles, "has half files"},
                                                      {Mood::othersFiles, "mixes the files up"}};
    if (m_mood != Mood::well || m_answersLeft >= 0) {
        m_story += "    the server is well\n";
        return beWell();
    }
    const auto& [mood, text] = MOODS[below(std::size(MOODS))];
    m_nextMood = mood;
    m_hasLostGreetings |= mood != Mood::away;
    m_answersLeft = below(4);
    m_story += "    after " + std::to_string(m_answersLeft) + " answers the server " + text + '\n';
}

void Site::doSomething(Phone& phone) {
    sitAt(phone);
    if (below(8) == 0)
        m_momentsLeft = below(8);
    switch (below(11)) {
        case 0:
        case 1:
        case 2:
            if (!user().empty())
                changeContacts();
            break;
        case 3:
            if (!user().empty())
                changeCalls();
            break;
        case 4:
            if (!user().empty())
                changeLabelOrRing();
            break;
        case 5:
        case 6:
            comeOrGo();
            break;
        case 10:
            workAsAgent();
            break;
        case 7:
            notify("some time passes");
            tryAgain();
            break;
        case 8:
            changeServer();
            break;
        case 9:
            notify("the phone restarts");
            m_phone->flash = flash();
            CCallLogData::instance().save();
            restart();
    }
    endMoment();
}

std::string Site::faultsOf(const std::string& who, const std::string& place) {
    std::string faults;
    const Things has = thingsIn(allUserData());
    for (const std::string& thing : m_mustHave[who])
        if (!has.contains(thing) && !m_mayHave[who].contains(thing))
            faults += who + " lacks " + thing + " at " + place + "; ";
    for (const std::string& thing : has)
        if (!m_mustHave[who].contains(thing) && !m_mayHave[who].contains(thing) && !m_mayHaveAgain[who].contains(thing))
            faults += who + " has " + thing + " at " + place + "; ";
    return faults;
}

std::string Site::play(int steps) {
    Phone phones[2];
    phones[0].name = "first phone";
    phones[1].name = "second phone";
    for (Phone& phone : phones) {
        phone.flash = flash();
        setPhoneRoot(phone.root.path());
        for (const char* folder : {"/VelorDir/customerdata/certs", "/VelorStatic/etc", "/tmp"})
            fs::create_directories(phonePath(folder).c_str());
    }
    for (int step = 0; step < steps; ++step)
        doSomething(phones[below(std::size(phones))]);
    beWell();
    const auto letAllBeDone = [&] {
        for (int round = 0; round < 3; ++round)
            for (Phone& phone : phones) {
                sitAt(phone);
                tryAgain();
            }
    };
    letAllBeDone();
    for (Phone& phone : phones) {
        sitAt(phone);
        if (!user().empty())
            logOff();
        letAgentBe("", {});
        takeBack();
    }
    letAllBeDone();
    std::string faults;
    for (const std::string& who : USERS)
        for (Phone& phone : phones) {
            sitAt(phone);
            logIn(who);
            tryAgain();
            tryAgain();
            faults += faultsOf(who, phone.name);
            logOff();
        }
    for (const std::string& agent : AGENTS)
        for (Phone& phone : phones) {
            sitAt(phone);
            logInAgent(agent);
            tryAgain();
            Things has;
            for (const AgentGreeting& greeting : agentGreetings())
                if (!greeting.label.empty())
                    has.insert(narrowed(greeting.label));
            if (has != m_mustHave[agent] && !m_hasLostGreetings)
                faults += agent + " has " + std::to_string(has.size()) + " greetings at " + phone.name + "; ";
            letAgentBe("", {});
        }
    return faults.empty() ? "" : faults + '\n' + m_story;
}

TEST(Stories, EndWell) {
    if (std::filesystem::is_directory("/dev/shm"))
        setenv("TMPDIR", "/dev/shm", 0);  // in memory, to avoid waiting for the disk
    std::vector<int> seeds{100017, 100169, 200034, 200056, 300021, 300112, 300354, 400020, 400100, 42000600};
    if (getenv("SEED")) {
        seeds.resize(numberFrom("STORIES", 1));
        std::iota(seeds.begin(), seeds.end(), numberFrom("SEED", 1));
    }
    int bad = 0;
    for (const int seed : seeds)
        if (const std::string faults = Site(seed).play(numberFrom("STEPS", 25)); !faults.empty()) {
            ADD_FAILURE() << "story " << seed << ": " << faults;
            if (++bad == numberFrom("MAX_FAILURES", 3))
                break;
        }
}

}  // namespace

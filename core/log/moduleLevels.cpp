#include "core/log/moduleLevels.h"

#include <sstream>

#include "core/log/formatText.h"
#include "platform/console/console.h"

namespace {

enum class Section { None, Configuration, Logger, Unknown };

class Reader {
public:
    ModuleLevels read(std::istream& file) {
        for (std::string line; std::getline(file, line);) {
            m_lineNumber++;
            if (line.find('#') == std::string::npos)
                readLine(line);
        }
        if (!m_configurationFound)
            printMissing("CNG");
        if (!m_loggerFound)
            printMissing("LOGGER");
        return std::move(m_levels);
    }

private:
    void readLine(const std::string& line) {
        std::istringstream words(line);
        std::string first, second;
        if (!(words >> first))
            return;
        words >> second;
        if (first == "Section" && !second.empty())
            openSection(second);
        else if (first == "EndSection")
            m_section = Section::None;
        else
            readDeclaration(line);
    }

    void openSection(const std::string& name) {
        m_section = name == "CNG" ? Section::Configuration : name == "Logger" ? Section::Logger : Section::Unknown;
        if (m_section == Section::Unknown)
            printLine("LMM:Error - %d Uknown Section in configuration file.", m_lineNumber);
    }

    void readDeclaration(const std::string& line) {
        std::istringstream words(line);
        std::string name;
        int number = 0;
        switch (m_section) {
            case Section::Configuration:
                if (words >> name >> number)
                    m_configurationFound = true;
                else
                    printLine("LMM:Error - %d: Invalid declaration in CNG section.", m_lineNumber);
                break;
            case Section::Logger:
                if (readModule(words))
                    m_loggerFound = true;
                else
                    printLine("LVM LOGGER %d: Invalid declaration in Logger section.", m_lineNumber);
                break;
            case Section::None:
                printLine("LMM:Error - %d: Invalid declaration in none section.", m_lineNumber);
                break;
            case Section::Unknown:
                break;
        }
    }

    bool readModule(std::istringstream& words) {
        int id = -1;
        ModuleLevel level;
        const bool complete = static_cast<bool>(words >> id >> level.name >> level.minimumPriority);
        if (!complete || id < 0 || id >= MODULE_COUNT || m_levels[id]) {
            printLine("LLM:Error - Illegal id for %s or doube use if key %d. Use value of less than %d",
                      level.name.c_str(), id, MODULE_COUNT);
            return false;
        }
        m_levels[id] = std::move(level);
        return true;
    }

    static void printMissing(const char* section) {
        printLine("LMM:Error - WARNING! Section %s was not found, using default values", section);
    }

    ModuleLevels m_levels;
    Section m_section = Section::None;
    int m_lineNumber = 0;
    bool m_configurationFound = false;
    bool m_loggerFound = false;
};

}  // namespace

ModuleLevels readModuleLevels(std::istream& file) {
    return Reader().read(file);
}

std::string defaultModuleLevels() {
    std::string text =
        "#LMM logger configuration file\n"
        " ##############################\n"
        "\n"
        " Section CNG\n"
        " \tPHONE_DEBUG_FLAG_SET 1\n"
        " EndSection\n"
        "\n"
        " Section Logger\n"
        " \t#controls registered components\n"
        " \t#for each component, minimal priority for a report should be specified\n"
        "\n"
        " \t###format :\n"
        " \t#facility_id\tfacility_name\trealtime_severity\n"
        "\n"
        " \t#priority list\n"
        " \t#LMM_PRIO_TRACE    = 0\n"
        " \t#LMM_PRIO_DEBUG    = 1\n"
        " \t#LMM_PRIO_INFO     = 2\n"
        " \t#LMM_PRIO_WARN     = 3\n"
        " \t#LMM_PRIO_ERR      = 4\n"
        " \t#LMM_PRIO_CRITICAL = 5\n"
        "\n\n";
    constexpr std::array names{"LMM_DEFAULT_ID",     "LMM_DATAMGR_ID", "LMM_RAS_ID",    "LMM_BACKUPRESTORE_ID",
                               "LMM_APPMONINTOR_ID", "LMM_LOGTXT_ID",  "LMM_MODULE6_ID"};
    static_assert(names.size() == MODULE_COUNT);
    for (int id = 0; id < MODULE_COUNT; id++)
        text += formatText("%9d %18s %d\n", id, names[id], 0);
    return text + "\n EndSection \n";
}

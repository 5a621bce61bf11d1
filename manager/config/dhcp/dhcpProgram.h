// One of the machine's DHCP client programs at work for the task that makes this. The program changes nothing of the
// interface: its script only reports each event to the phone.
#pragma once

#include <string>
#include <vector>

#include "manager/config/dhcp/dhcpValues.h"
#include "platform/files/descriptor.h"
#include "platform/programs/childProgram.h"
#include "platform/tasks/deadline.h"

class DhcpProgram {
public:
    // Writes the script for this program, and answers its path. Its argument is reported as "event".
    static std::string scriptFor(const std::string& program);

    explicit DhcpProgram(std::vector<std::string> command);
    ~DhcpProgram();

    struct News {
        std::vector<std::string> logLines;  // they hold those that were written before the reports
        std::vector<DhcpValues> reports;
    };
    News read();  // what has come since the last time; does not wait

    bool runs() { return m_program.runs(); }
    void keepRunning();  // starts it again some seconds after it has ended; logs that once, until it works again
    void signal(int number) { m_program.signal(number); }

private:
    class Pipe {
    public:
        Pipe();
        int entrance() const { return m_entrance.get(); }
        std::vector<std::string> takeWhole(std::string_view end);  // the pieces whose end has come

    private:
        Descriptor m_entrance, m_exit;
        std::string m_unread;
    };

    void start();

    const std::vector<std::string> m_command;
    Pipe m_reports, m_log;
    std::string m_lastLogLine;
    bool m_endIsLogged = false;
    Deadline m_nextStart = Deadline::never();
    ChildProgram m_program;
};

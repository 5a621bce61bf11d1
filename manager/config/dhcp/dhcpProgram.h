// Runs one of the machine's DHCP client programs, udhcpc or dhclient, as a child process. The program only communicates
// with the servers, and reports each event to the phone, which configures the network interface itself.
#pragma once

#include <string>
#include <vector>

#include "manager/config/dhcp/dhcpValues.h"
#include "platform/files/descriptor.h"
#include "platform/programs/childProgram.h"
#include "platform/tasks/deadline.h"

class DhcpProgram {
public:
    // Writes the script that the program calls for each event, and returns its path for the program's command line.
    // `program` is only used for the file name. udhcpc reports the name of the event as "event", dhclient as "reason".
    static std::string writeScriptFor(const std::string& program);

    explicit DhcpProgram(std::vector<std::string> command);  // starts the program
    ~DhcpProgram();                                          // stops the program, and waits until it has ended

    struct Output {
        std::vector<std::string> logLines;  // includes at least all lines before the last report
        std::vector<DhcpValues> reports;
    };
    Output read();  // returns the output since the last call; does not block

    bool isRunning() { return m_program.isRunning(); }
    void keepRunning();  // call regularly: restarts the program ten seconds after it has ended
    void signal(int number) { m_program.signal(number); }

private:
    class Pipe {
    public:
        Pipe();
        int writeEnd() const { return m_writeEnd.get(); }  // for the program
        // Returns the complete records that have arrived, without their terminators.
        std::vector<std::string> readRecords(std::string_view terminator);

    private:
        Descriptor m_writeEnd, m_readEnd;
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

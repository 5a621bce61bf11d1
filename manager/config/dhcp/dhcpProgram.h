// Runs one of the machine's DHCP client programs, udhcpc or dhclient, as a child of the phone. The program only speaks
// with the servers, and reports each event to the phone: the phone itself changes the network interface.
#pragma once

#include <string>
#include <vector>

#include "manager/config/dhcp/dhcpValues.h"
#include "platform/files/descriptor.h"
#include "platform/programs/childProgram.h"
#include "platform/tasks/deadline.h"

class DhcpProgram {
public:
    // Writes the script that the program calls at each event, and answers its path for the program's command line.
    // `program` only names the file. Reports of udhcpc name the event as "event", those of dhclient as "reason".
    static std::string scriptFor(const std::string& program);

    explicit DhcpProgram(std::vector<std::string> command);  // starts the program
    ~DhcpProgram();                                          // ends the program, and waits for its end

    struct Output {
        std::vector<std::string> logLines;  // at least all from before the last report
        std::vector<DhcpValues> reports;
    };
    Output read();  // takes what has come since the last call; does not wait

    bool isRunning() { return m_program.isRunning(); }
    void keepRunning();  // call it regularly: starts the program again ten seconds after it has ended
    void signal(int number) { m_program.signal(number); }

private:
    class Pipe {
    public:
        Pipe();
        int entrance() const { return m_entrance.get(); }  // the program writes there
        // Takes the pieces that have come whole, each up to the text `end`.
        std::vector<std::string> takeWhole(std::string_view end);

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

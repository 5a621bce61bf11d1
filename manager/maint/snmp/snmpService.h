// Lets the network managers in the setting SNMPADD read the phone by SNMP. The program "snmpd" speaks with them: the
// task "SNMP_Thread" starts it, tells it who may read, and gives it the values.
#pragma once

void startSnmpService();     // starts the task
void answerSnmpQuestions();  // answers the question applySnmpSettings: the task then reads the settings anew

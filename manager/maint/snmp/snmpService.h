// Lets the network managers in the setting SNMPADD read the phone by SNMP. The program "snmpd" speaks with them: the
// task "SNMP_Thread" starts it, tells it who may read, and gives it the values. The program runs only while
// SNMPADD and SNMPSTRING, the managers' password, are set.
#pragma once

void startSnmpService();  // starts the task
// Call it once, at the start. From then on applySnmpSettings() makes the task read the settings anew.
void bindSnmpSettingsDelegates();

// Lets the network managers in the setting SNMPADD read the phone by SNMP. The task "SNMP_Thread" configures and starts
// the SNMP agent "snmpd", and supplies its values. The agent runs only while SNMPADD and SNMPSTRING, the community, are
// set.
#pragma once

void startSnmpService();  // starts the task
// Call once at startup. Binds applySnmpSettings(), which makes the task read the settings again.
void bindSnmpSettingsDelegates();

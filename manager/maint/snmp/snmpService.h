// Lets the managers of SNMPADD watch the phone. The agent is a program of its own: the task "SNMP_Thread" starts it
// where it is installed, tells it who may ask, and answers its questions.
#pragma once

void startSnmpService();  // does not wait
void answerSnmpQuestions();

// What folders below ask of the VPN.
#pragma once

void answerVpnQuestions();

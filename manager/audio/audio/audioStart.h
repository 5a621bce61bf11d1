// Brings the audio up.
#pragma once

void answerAudioQuestions();

// A step of boot: the built-in tuning, the DSP and the audio manager. Before the network, whose patch changes the
// tuning.
void IPTeptInit();

// As "tAudio" starts: puts the settings into force.
void audioInit();

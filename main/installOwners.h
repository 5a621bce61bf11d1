// Lower folders declare questions (platform/questions/question.h) that only higher folders can answer. This connects
// each question with its answer.
#pragma once

void installOwners();  // call it once, before any task starts

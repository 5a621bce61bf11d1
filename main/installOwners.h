// Lets every question that a lower folder asks be answered by its owner.
#pragma once

void installOwners();

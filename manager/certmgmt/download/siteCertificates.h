// The certificates by which the maker's service staff may enter the phones of a site. The phone fetches and keeps
// them; a program of the board installs them.
#pragma once

// Does nothing on a board without that program. The installed ones stay until the file server has been asked.
void installSiteCertificates();

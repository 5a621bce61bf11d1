// What the sanitizers must know of the display libraries, in every test program.

// The font configuration keeps what it has read until the process ends.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libfontconfig.so";
}
extern "C" const char* __lsan_default_options() {
    return "print_suppressions=0";
}

// GCC 12's leak checker guesses at the thread-local data of Qt's plug-ins, and crashes when they lie at certain
// addresses.
extern "C" const char* __asan_default_options() {
    return "intercept_tls_get_addr=0";
}

// In every program. Graphics drivers leak a little when the process ends, and once they are unloaded, the leak checker
// can't tell their leaks from ours. So a sanitized program unloads nothing.
#ifdef __SANITIZE_ADDRESS__
extern "C" int dlclose(void*) noexcept { return 0; }
#endif

#include "App/CommandLine.h"

#include <malloc.h>

int main(int count, char** arguments) {
    mallopt(M_MMAP_THRESHOLD, 1 << 20); // returns the memory of music to the system as soon as it is freed
    mallopt(M_TRIM_THRESHOLD, 4 << 20); // otherwise, the line above makes each frame return memory and fetch it again
    if (const char* locale = std::getenv("LC_ALL"); locale && *locale)
        ::setenv("LANG", locale, 1); // SDL does not read LC_ALL
    return vettle::RunCommandLine(std::span(arguments, static_cast<std::size_t>(count)).subspan(1));
}

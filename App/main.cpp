#include "App/CommandLine.h"

#include <malloc.h>

int main(int count, char** arguments) {
    mallopt(M_MMAP_THRESHOLD, 1 << 20); // returns the memory of music to the system as soon as it is freed
    return vettle::RunCommandLine(std::span(arguments, static_cast<std::size_t>(count)).subspan(1));
}

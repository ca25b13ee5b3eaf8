#include "App/CommandLine.h"

#include <malloc.h>

int main(int count, char** arguments) {
    mallopt(M_MMAP_THRESHOLD, 1 << 20); // what has held music goes back to the system at once
    return vettle::RunCommandLine(std::span(arguments, static_cast<std::size_t>(count)).subspan(1));
}

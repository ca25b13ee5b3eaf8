#include "App/CommandLine.h"

int main(int count, char** arguments) {
    return vettle::RunCommandLine(std::span(arguments, static_cast<std::size_t>(count)).subspan(1));
}

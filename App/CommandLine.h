// What the game is told when it starts:
//     vettle                                                    plays in a window
//     vettle --headless --tap NODE --wait SECONDS --shot FILE.png --tree     does that, in that order, without one
//                       --size 2400x1080 --language de                    shows it as others see it
#pragma once

namespace vettle {

int RunCommandLine(std::span<const char* const> arguments);

} // namespace vettle

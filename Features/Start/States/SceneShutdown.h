#pragma once

namespace vettle {

// Closes what the scene has on the screen and forgets what services know of it, before it is unloaded. What fails is
// logged, and the rest goes on.
void ShutDownScene();
void TryStep(const std::function<void()>& step);

} // namespace vettle

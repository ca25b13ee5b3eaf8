#pragma once

namespace vettle {

// Closes everything that the scene shows, and clears the services' data about it, before the scene is unloaded. Errors
// are logged and do not stop the rest.
void ShutDownScene();
void RunAndLogErrors(const std::function<void()>& step);

} // namespace vettle

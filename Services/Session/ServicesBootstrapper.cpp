#include "Services/Session/ServicesBootstrapper.h"

#include "Platform/Engine/Core/Log.h"

namespace vettle {

ServicesBootstrapper::~ServicesBootstrapper() {
    EndAll(Loop::Current().flows); // ends all tasks while the services that they use still exist
    while (!_services.empty()) _services.pop_back();
}

template <class T> static void ForEach(const std::vector<T*>& services, const auto& call) {
    for (T* service : services) {
        try {
            call(*service);
        } catch (...) {
            LogException(std::current_exception());
        }
    }
}

void ServicesBootstrapper::RetainResources() const {
    ForEach(_resourceUsers, [this](IResourceUser& user) { user.Retain(_resourceContainer); });
}
void ServicesBootstrapper::ReleaseResources() const {
    ForEach(_resourceUsers, [](IResourceUser& user) { user.Release(); });
}
void ServicesBootstrapper::ResetServices() const {
    ForEach(_resettables, [](IResettable& service) { service.ResetState(); });
}

} // namespace vettle

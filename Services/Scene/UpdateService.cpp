#include "Services/Scene/UpdateService.h"

#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

// Does not belong to a scene, so it stays when scenes change.
class UpdateService::UpdateHolder : public Node {
public:
    UpdateService* service = nullptr;

    void OnUpdate() override {
        service->onAlwaysUpdate.Raise();
        if (service->_hasInput) service->onInput.Raise();
        if (service->_isWorking) service->onUpdate.Raise();
    }
    void OnFixedUpdate() override {
        if (service->_isWorking) service->onFixedUpdate.Raise();
    }
    void OnLateUpdate() override {
        if (service->_isWorking) service->onLateUpdate.Raise();
        if (service->_hasInput) service->onInputEnd.Raise();
    }
};

void UpdateService::Retain(IAssetResourceContainer&) {
    if (_holder) return;
    Resume();
    auto& holder = Build<UpdateHolder>(Stage::Current().Root(), "UpdateHolder");
    holder.service = this;
    _holder = holder;
}

} // namespace vettle

#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

// A red dot that is visible while its key is on in the key register. The key is the node's name, unless `key` or
// `SetCustomKey` sets another:
//     Part<DynamicLabelHandler> _newFrames{this, "Avatar_pip"};
class DynamicLabelHandler : public View {
public:
    void SetCustomKey(const std::string& key);
    void UpdateText(std::string text) { _text->text = std::move(text); }

private:
    void OnCreated() override { SetCustomKey(_key->empty() ? name : _key.Get()); }

    Subscription _changed;
    Setting<std::string> _key{this, "key"};
    Part<Label> _text{this, "text"};
};

} // namespace vettle

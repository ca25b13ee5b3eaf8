// What battles are shown with, as templates of the catalogue: each has a layout in Content/Layouts/Battle, which its
// key names.
#pragma once

#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

void AddBattleTemplates(Catalogue& catalogue);

// Null, and a line in the log, if there is no such template. An empty id is silent.
View* InstantiateBattleTemplate(const TemplateId& id, Node& parent);
template <class T> T* InstantiateBattleTemplate(const TemplateId& id, Node& parent) {
    return dynamic_cast<T*>(InstantiateBattleTemplate(id, parent));
}

} // namespace vettle

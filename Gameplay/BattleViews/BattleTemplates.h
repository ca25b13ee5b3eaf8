// Registers the templates for battles: battlegrounds, tower rooms, effects and pop-up texts. A template's key is the
// path of its layout below Content/Layouts, such as `Effect/Name`.
#pragma once

#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

void AddBattleTemplates(Catalogue& catalogue);

// Returns null if there is no such template. Logs an error, unless the id is empty.
View* InstantiateBattleTemplate(const TemplateId& id, Node& parent);
template <class T> T* InstantiateBattleTemplate(const TemplateId& id, Node& parent) {
    return dynamic_cast<T*>(InstantiateBattleTemplate(id, parent));
}

} // namespace vettle

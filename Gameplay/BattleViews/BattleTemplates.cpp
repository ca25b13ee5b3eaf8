#include "Gameplay/BattleViews/BattleTemplates.h"

#include "Gameplay/BattleViews/Battleground.h"
#include "Gameplay/BattleViews/TextPopUp.h"
#include "Gameplay/BattleViews/TowerRoom.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/GameServices.h"

namespace vettle {

template <class T> static void AddFolder(Catalogue& catalogue, const std::string& folder) {
    for (const auto& file : std::filesystem::directory_iterator(GameFile("Content/Layouts/" + folder)))
        if (file.path().extension() == ".json") AddTemplate<T>(catalogue, folder + "/" + file.path().stem().string());
}

void AddBattleTemplates(Catalogue& catalogue) {
    AddFolder<Battleground>(catalogue, "Battleground");
    AddFolder<TowerRoom>(catalogue, "TowerRoom");
    AddFolder<View>(catalogue, "Effect");
    AddFolder<TextPopUp>(catalogue, "PopUp");
}

View* InstantiateBattleTemplate(const TemplateId& id, Node& parent) {
    if (id.IsEmpty()) return nullptr;
    const auto reference = Services().engine.catalogue.LoadNow<View>(id.String());
    return reference ? &Instantiate(reference, parent) : nullptr; // the catalogue has logged the error
}

} // namespace vettle

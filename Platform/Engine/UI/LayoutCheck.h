// Finds errors in layout files.
#pragma once

#include "Platform/Engine/UI/View.h"

namespace vettle {

class LayoutCheck {
public:
    // Logs each name in the layout `name` that the view does not have, with its file and line. The name of a template's
    // layout can differ from that of its class.
    static void Check(const std::string& name, const NodeKind& kind);

    // Builds the view on a screen of the reference size. Logs nodes that the player could not see or press.
    static void CheckOnScreen(const std::string& name, const NodeKind& kind);

    // Returns false if a path such as "RobotWindow/slots/5" is beyond the end of its list. Lists that are filled later
    // can't be checked and return true.
    static bool HasElement(const std::string& path);

    // Returns the lengths of these lists in a view with this layout.
    static std::vector<int> CountElements(const std::string& name, const NodeKind& kind,
                                          std::initializer_list<const char*> lists);

    static void CheckButtons(const std::string& name, const NodeKind& kind); // logs buttons without a position

    // Returns the names of views with parts but without a layout, which show their parts in a default order.
    static std::vector<std::string> FindViewsWithoutLayout();

    static std::set<std::string> GetPartNames(); // the names of all classes and of their parts

private:
    using Files = std::vector<std::shared_ptr<const LayoutFile>>;

    static Files OwnFiles(const NodeKind& kind, const std::string& name = {});
    static NodeKind Find(const NodeKind& kind, const Files& layouts, const std::string& path);
    static NodeKind FindField(const NodeKind& kind, const Files& layouts, const std::string& path);
    static void TryProperties(const NodeKind& kind, const LayoutScope& scope);
};

} // namespace vettle

// Looks through the layouts of all classes without building a screen.
#pragma once

#include "Platform/Engine/UI/View.h"

namespace vettle {

class LayoutCheck {
public:
    // What the file names and the view does not have is logged with its place, as when a screen is built from it. A
    // template's layout bears a name of its own.
    static void Check(const std::string& name, const NodeKind& kind);

    // Builds it on a screen of the usual size. What nobody could see there is logged in the same way.
    static void CheckOnScreen(const std::string& name, const NodeKind& kind);

    // "RobotWindow/slots/5": false if the view has such a list, and it is shorter. What is made later isn't known.
    static bool HasElement(const std::string& path);

    // Of the lists in a view that is arranged by this layout.
    static std::vector<int> CountElements(const std::string& name, const NodeKind& kind,
                                          std::initializer_list<const char*> lists);

    static void CheckButtons(const std::string& name, const NodeKind& kind); // whether each has a place

    // Views whose parts stand one after the other, because no layout arranges them.
    static std::vector<std::string> WithoutLayout();

    static std::set<std::string> NamesOfParts(); // of all classes, and the classes' own

private:
    using Files = std::vector<std::shared_ptr<const LayoutFile>>;

    static Files OwnFiles(const NodeKind& kind, const std::string& name = {});
    static NodeKind Find(const NodeKind& kind, const Files& layouts, const std::string& path);
    static NodeKind FindField(const NodeKind& kind, const Files& layouts, const std::string& path);
    static void TryOn(const NodeKind& kind, const LayoutScope& scope);
};

} // namespace vettle

#pragma once

namespace vettle {

class Node;

void FillWorkshopScene(Node& scene);

} // namespace vettle

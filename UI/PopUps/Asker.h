#pragma once

namespace vettle {

class Node;

// The robot that looks over the edge of a question: the layout "Question" has a place for it. Any other pop-up has none.
void DressAsker(const Node& popup);

} // namespace vettle

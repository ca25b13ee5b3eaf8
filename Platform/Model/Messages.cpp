#include "Platform/Model/Messages.h"

namespace vettle {

void Outbox::Deliver() {
    _isHeld = false;
    for (const auto& deliver : std::exchange(_held, {})) deliver(*_receiver);
}

void Outbox::Drop() {
    _isHeld = false;
    _held.clear();
}

} // namespace vettle

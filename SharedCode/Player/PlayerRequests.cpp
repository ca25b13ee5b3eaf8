#include "SharedCode/Player/PlayerRequests.h"

#include "Platform/Records/Record.h"

namespace vettle {

void PlayerChangeOwnNameWithSourceRequest::Describe(Record<PlayerChangeOwnNameWithSourceRequest>& record) {
    record.Code(1000101);
    record.Member(1, "NewName", &PlayerChangeOwnNameWithSourceRequest::newName);
    record.Member(2, "Source", &PlayerChangeOwnNameWithSourceRequest::source);
}

} // namespace vettle

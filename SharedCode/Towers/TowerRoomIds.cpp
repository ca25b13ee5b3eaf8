#include "SharedCode/Towers/TowerRoomIds.h"

#include "Platform/Records/Record.h"

namespace vettle {

static constexpr const char* kIdNames[]{"", "GeneralRoomId", "RockRoomId", "PaperRoomId", "ScissorRoomId"};

template <TowerRoomKind kind> void TowerRoomId<kind>::Describe(Record<TowerRoomId>& record) {
    record.Name(kIdNames[static_cast<int>(kind)]);
    record.Member(1, "Value", &TowerRoomId::value);
}
template struct TowerRoomId<TowerRoomKind::General>;
template struct TowerRoomId<TowerRoomKind::Rock>;
template struct TowerRoomId<TowerRoomKind::Paper>;
template struct TowerRoomId<TowerRoomKind::Scissor>;

} // namespace vettle

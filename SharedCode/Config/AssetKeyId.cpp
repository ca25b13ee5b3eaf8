#include "SharedCode/Config/AssetKeyId.h"

#include "Platform/Records/Record.h"

namespace vettle {

void AssetKeyId::Describe(Record<AssetKeyId>& record) { record.Member(1, "Value", &AssetKeyId::value); }

} // namespace vettle

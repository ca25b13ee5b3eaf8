#pragma once

namespace vettle {

struct JsonPlace;

// What a number may be, by the name of its column or member: in the tables, in Content/Data and in lessons. Throws what
// is wrong.
void CheckNumber(const JsonPlace& place);
void CheckLength(const JsonPlace& place); // the same for layouts, sceneries and animations

} // namespace vettle

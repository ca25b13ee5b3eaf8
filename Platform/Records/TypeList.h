#pragma once

namespace vettle {

// The list of all types that saved data may name, with their index and what only the list knows of them.
struct ListedType {
    int index = -1; // none: it is only looked for by name
    std::string name;
    int wire = 0;
    int code = 0;
    std::vector<std::string> bases; // those that admit it
    bool isPublic = true;
    bool usesImplicitMembers = false; // tagged in the order of their declaration
    bool usesConstructorDeserialization = false;
    std::vector<std::string> onDeserializedMethods; // the base's first
};

// Tab-separated, with a line of headings: slot, type, wire, code, base, not_public, implicit_members, constructor,
// hooks.
std::vector<ListedType> ParseTypeList(std::string_view text);

} // namespace vettle

#pragma once

namespace vettle {

// The list of all types that saved data may contain, with their index and the properties that only this list defines.
struct ListedType {
    int index = -1; // -1: the type is found only by its name
    std::string name;
    int wire = 0;
    int code = 0;
    std::vector<std::string> bases; // those whose family includes it
    bool isPublic = true;
    bool usesImplicitMembers = false; // its tags follow the order of declaration
    bool usesConstructorDeserialization = false;
    std::vector<std::string> onDeserializedMethods; // those of the base come first
};

// The text is tab-separated, with the headings: slot, type, wire, code, base, not_public, implicit_members,
// constructor, hooks.
std::vector<ListedType> ParseTypeList(std::string_view text);

} // namespace vettle

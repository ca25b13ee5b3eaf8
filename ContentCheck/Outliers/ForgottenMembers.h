#pragma once

namespace vettle {

struct JsonPlace;

// Finds members that all records of a kind have but one: most likely this one was forgotten.
class ForgottenMembers {
public:
    void Add(const std::string& file, const std::vector<JsonPlace>& places);
    std::vector<std::string> Find() const;

private:
    struct Record {
        std::string place;
        std::set<std::string> members;
        std::map<std::string, std::string> values; // only of steps of lessons
    };
    static std::vector<std::string> FindOddValues(const std::vector<Record>& records);

    std::map<std::string, std::vector<Record>> _kinds;
};

} // namespace vettle

#pragma once

namespace vettle {

struct JsonPlace;

// Records of one kind, and what a single one of them leaves out: most likely it was forgotten.
class ForgottenMembers {
public:
    void Add(const std::string& file, const std::vector<JsonPlace>& places);
    std::vector<std::string> Find() const;

private:
    struct Record {
        std::string place;
        std::set<std::string> members;
        std::map<std::string, std::string> values; // of steps of lessons
    };
    static std::vector<std::string> FindOddValues(const std::vector<Record>& records);

    std::map<std::string, std::vector<Record>> _kinds;
};

} // namespace vettle

# Lists all source files for clangd, so that it finds the uses of a name in all of them. Their options are those of
# compile_flags.txt.
file(STRINGS compile_flags.txt flags)
string(JOIN "\",\"" flags clang++ ${flags})
file(GLOB_RECURSE sources RELATIVE ${CMAKE_SOURCE_DIR} *.cpp)
list(FILTER sources EXCLUDE REGEX "^build/")
list(TRANSFORM sources REPLACE ".+" "{\"directory\":\"${CMAKE_SOURCE_DIR}\",\"file\":\"\\0\",\"arguments\":[\"${flags}\",\"\\0\"]}")
list(JOIN sources ",\n" entries)
file(WRITE build/compile_commands.json "[\n${entries}\n]\n")

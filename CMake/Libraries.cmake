# Creates an include folder that contains only a link to one source folder.
function(vettle_include_root root folder)
    cmake_path(GET folder PARENT_PATH parent)
    file(MAKE_DIRECTORY ${root}/${parent})
    file(CREATE_LINK ${CMAKE_SOURCE_DIR}/${folder} ${root}/${folder} SYMBOLIC)
endfunction()

# Compiles the files of a folder in batches of about eight. This makes a full build three times as fast, and a change of
# one file still compiles in seconds. The batch depends only on the file's name, so a new file does not move others.
# Because of the batches, names in anonymous namespaces must be unique within their folder.
function(vettle_batches target)
    set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
    set(folders)
    foreach(source ${ARGN})
        cmake_path(GET source PARENT_PATH folder)
        list(APPEND folders ${folder})
        string(MD5 hash ${folder})
        list(APPEND files_${hash} ${source})
    endforeach()
    list(REMOVE_DUPLICATES folders)
    foreach(folder ${folders})
        string(MD5 folder_hash ${folder})
        list(LENGTH files_${folder_hash} count)
        set(batches 1)
        while(count GREATER 12)
            math(EXPR batches "${batches} * 2")
            math(EXPR count "${count} / 2")
        endwhile()
        foreach(source ${files_${folder_hash}})
            cmake_path(GET source FILENAME name)
            string(MD5 hash ${name})
            string(SUBSTRING ${hash} 0 2 digits)
            math(EXPR batch "0x${digits} % ${batches}")
            cmake_path(RELATIVE_PATH folder BASE_DIRECTORY ${CMAKE_SOURCE_DIR} OUTPUT_VARIABLE group)
            string(REPLACE "/" "_" group ${group})
            set_property(SOURCE ${source} PROPERTY UNITY_GROUP ${group}_${batch})
        endforeach()
    endforeach()
endfunction()

# Creates a library from a folder and its subfolders. Its files can include only headers of this library and of the
# libraries that it may use.
function(vettle_library folder)
    cmake_path(GET folder FILENAME name)
    set(root ${CMAKE_BINARY_DIR}/include/${name})
    vettle_include_root(${root} ${folder})

    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    add_library(${name} STATIC ${sources})
    vettle_batches(${name} ${sources})
    target_include_directories(${name} PUBLIC ${root})
    target_link_libraries(${name} PUBLIC ${ARGN})
endfunction()

# Creates the test program of a library. Its sources are in the same folder below Tests. Only the target `tests` builds
# these programs.
function(vettle_tests folder)
    cmake_path(GET folder FILENAME name)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS Tests/${folder}/*.cpp)
    set(root ${CMAKE_BINARY_DIR}/include/${name}Tests)
    vettle_include_root(${root} Tests/${folder})
    add_executable(${name}Tests EXCLUDE_FROM_ALL ${sources})
    add_dependencies(tests ${name}Tests)
    vettle_batches(${name}Tests ${sources})
    target_include_directories(${name}Tests PRIVATE ${root})
    target_link_libraries(${name}Tests PRIVATE ${name} TestSupport ${ARGN})
    set(shards 1)
    if(name STREQUAL App) # these tests play the game for a long time, so they are split among the cores
        set(shards 8)
    endif()
    math(EXPR processors "(7 + ${jobs_in_memory}) / ${jobs_in_memory}") # of the 8 jobs in CMakePresets.json
    foreach(shard RANGE 1 ${shards})
        math(EXPR index "${shard} - 1")
        add_test(NAME ${name}${shard} COMMAND ${name}Tests --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
        set_tests_properties(${name}${shard} PROPERTIES
            PROCESSORS ${processors}
            # Far from UTC, so that a forgotten time zone makes a test fail.
            ENVIRONMENT "VETTLE_STOPS_AT_MISTAKES=1;TZ=Test-9;GTEST_TOTAL_SHARDS=${shards};GTEST_SHARD_INDEX=${index}"
            # Without a desktop: some libraries connect to it and leak memory. With LOCPATH, the C library leaks, too.
            ENVIRONMENT_MODIFICATION "DISPLAY=unset:;DBUS_SESSION_BUS_ADDRESS=unset:;LOCPATH=unset:")
    endforeach()
endfunction()

# Creates a program from one source file: the game, a tool or a benchmark.
function(vettle_program name source)
    add_executable(${name} ${source})
    target_link_libraries(${name} PRIVATE ${ARGN})
endfunction()

# Adds the text of a file to a library as a constant: `extern const std::string_view <symbol>;` in namespace vettle.
function(vettle_embed library file symbol)
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${file})
    file(READ ${file} text)
    set(source ${CMAKE_BINARY_DIR}/embedded/${symbol}.cpp)
    file(CONFIGURE OUTPUT ${source} @ONLY CONTENT
        "namespace vettle {\nextern const std::string_view @symbol@;\nconst std::string_view @symbol@ = R\"text(@text@)text\";\n}\n")
    target_sources(${library} PRIVATE ${source})
endfunction()

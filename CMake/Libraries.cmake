# An include root that holds a link to one folder alone.
function(vettle_include_root root folder)
    cmake_path(GET folder PARENT_PATH parent)
    file(MAKE_DIRECTORY ${root}/${parent})
    file(CREATE_LINK ${CMAKE_SOURCE_DIR}/${folder} ${root}/${folder} SYMBOLIC)
endfunction()

# A library of one folder and all below it. A file sees its own library and those that it may use; any other include
# does not compile.
function(vettle_library folder)
    cmake_path(GET folder FILENAME name)
    set(root ${CMAKE_BINARY_DIR}/include/${name})
    vettle_include_root(${root} ${folder})

    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    if(sources)
        add_library(${name} STATIC ${sources})
        set(scope PUBLIC)
    else()
        add_library(${name} INTERFACE)
        set(scope INTERFACE)
    endif()
    target_include_directories(${name} ${scope} ${root})
    target_link_libraries(${name} ${scope} ${ARGN})
endfunction()

# One test program for each library, from the same folder below Tests.
function(vettle_tests folder)
    cmake_path(GET folder FILENAME name)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS Tests/${folder}/*.cpp)
    if(NOT VETTLE_TESTS OR NOT sources)
        return()
    endif()
    set(root ${CMAKE_BINARY_DIR}/include/${name}Tests)
    vettle_include_root(${root} Tests/${folder})
    add_executable(${name}Tests ${sources})
    target_include_directories(${name}Tests PRIVATE ${root})
    target_link_libraries(${name}Tests PRIVATE ${name} TestSupport ${ARGN})
    add_test(NAME ${name} COMMAND ${name}Tests --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
endfunction()

# A program of one source file beside the game: benchmarks and small commands.
function(vettle_program name source)
    if(EXISTS ${CMAKE_SOURCE_DIR}/${source})
        add_executable(${name} ${source})
        target_link_libraries(${name} PRIVATE ${ARGN})
    endif()
endfunction()

# Makes a text file part of a library: `extern const std::string_view <symbol>;` in namespace vettle.
function(vettle_embed library file symbol)
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${file})
    file(READ ${file} text)
    set(source ${CMAKE_BINARY_DIR}/embedded/${symbol}.cpp)
    file(CONFIGURE OUTPUT ${source} @ONLY CONTENT
        "namespace vettle {\nextern const std::string_view @symbol@;\nconst std::string_view @symbol@ = R\"text(@text@)text\";\n}\n")
    target_sources(${library} PRIVATE ${source})
endfunction()

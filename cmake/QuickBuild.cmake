# Most of the compiler's time goes into headers and templates, which are the same for nearly all sources. These functions
# let it do that work seldom.

# The headers that nearly every source and every test includes are compiled once.
set(STANDARD_HEADERS <algorithm> <array> <cmath> <filesystem> <functional> <map> <memory> <optional> <string> <variant>
    <vector>)
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/empty.cpp CONTENT "")
add_library(standard_headers OBJECT ${CMAKE_BINARY_DIR}/empty.cpp)
target_precompile_headers(standard_headers PRIVATE ${STANDARD_HEADERS})
add_library(test_headers OBJECT ${CMAKE_BINARY_DIR}/empty.cpp)
target_precompile_headers(test_headers PRIVATE ${STANDARD_HEADERS} <gtest/gtest.h>)
target_compile_options(test_headers PRIVATE -O0)
target_link_libraries(test_headers PRIVATE GTest::gtest)

# With UNITY, the target is compiled as one file that includes all its sources. So two of its sources must not give the
# same name to private things. CMake's own unity files hold absolute paths, which another clone would not find in ccache.
function(join_sources target)
    get_target_property(sources ${target} SOURCES)
    list(LENGTH sources count)
    if(NOT UNITY OR count EQUAL 1)
        return()
    endif()

    set(includes "")
    set(separate "")
    foreach(source IN LISTS sources)
        get_source_file_property(stays_separate ${source} SKIP_UNITY_BUILD_INCLUSION)
        if(stays_separate)
            list(APPEND separate ${source})
            continue()
        endif()
        cmake_path(ABSOLUTE_PATH source NORMALIZE)
        cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${PROJECT_SOURCE_DIR})
        string(APPEND includes "#include \"${source}\"\n")
    endforeach()
    set(joined ${CMAKE_BINARY_DIR}/unity/${target}.cpp)
    file(CONFIGURE OUTPUT ${joined} CONTENT "${includes}")
    set_property(TARGET ${target} PROPERTY SOURCES ${joined} ${separate})
    target_include_directories(${target} PRIVATE ${PROJECT_SOURCE_DIR})

    # GCC takes an included source for a header, and warns when a class in it has a member of a private type.
    target_compile_options(${target} PRIVATE $<$<CXX_COMPILER_ID:GNU>:-Wno-subobject-linkage>)
endfunction()

# For a library or a program.
function(compile_quickly target)
    join_sources(${target})
    target_precompile_headers(${target} REUSE_FROM standard_headers)
endfunction()

# For a program of tests. To optimise a test takes longer than to run it; the libraries that it tests stay optimised.
function(compile_tests_quickly target)
    join_sources(${target})
    target_precompile_headers(${target} REUSE_FROM test_headers)
    target_compile_options(${target} PRIVATE -O0)
endfunction()

find_package(PkgConfig REQUIRED)
find_package(GTest REQUIRED)
find_package(Threads REQUIRED)

# add_room(FOLDER [USES ROOM...] [LIBRARIES TARGET...])
# One folder under src/, one library, which has the name of the folder's last part. It may use the rooms that it names, and
# what they use, and no others: a test links a room with just these, so that a call in the wrong direction does not link.
# LIBRARIES stay inside the room. A main.cpp belongs to the program that is made of it, not to the room.
function(add_room folder)
    cmake_parse_arguments(ROOM "" "" "USES;LIBRARIES" ${ARGN})
    cmake_path(GET folder FILENAME name)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${folder}/*.cpp)
    list(FILTER sources EXCLUDE REGEX "/main[.]cpp$")
    add_library(${name} STATIC ${sources})
    target_include_directories(${name} PUBLIC ${PROJECT_SOURCE_DIR}/src)
    target_link_libraries(${name} PUBLIC ${ROOM_USES} PRIVATE ${ROOM_LIBRARIES})
endfunction()

# add_room_tests(FOLDER [USES TARGET...])
# All tests of that folder under tests/, each run in a process of its own.
function(add_room_tests folder)
    cmake_parse_arguments(TESTS "" "" "USES" ${ARGN})
    cmake_path(GET folder FILENAME name)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${folder}/*.cpp)
    add_executable(${name}_tests ${sources})
    target_include_directories(${name}_tests PRIVATE ${PROJECT_SOURCE_DIR}/tests)
    target_link_libraries(${name}_tests PRIVATE ${name} ${TESTS_USES} GTest::gtest GTest::gtest_main)
    include(GoogleTest)
    gtest_discover_tests(${name}_tests TEST_PREFIX ${name}. DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60
        PROPERTIES TIMEOUT 120)
endfunction()

# Each line of this file names a room's folder and then the folders that the room may include. tools/lint reads it.
set(ROOMS_FILE ${CMAKE_BINARY_DIR}/rooms.txt)
file(WRITE ${ROOMS_FILE} "")

# The name of a room's library. CMake keeps the name "help" for itself.
function(get_room_library folder result)
    cmake_path(GET folder FILENAME name)
    if(name STREQUAL help)
        set(name help_screens)
    endif()
    set(${result} ${name} PARENT_SCOPE)
endfunction()

# add_room(FOLDER [USES ROOM...] [LIBRARIES TARGET...])
# One folder under src/ is one library, which has the name of the folder's last part. It may include the rooms that it
# names, and the rooms that they may include; tools/lint fails on any other. LIBRARIES stay inside the room. A main.cpp
# belongs to the program that is made of it, not to the room.
function(add_room folder)
    cmake_parse_arguments(ROOM "" "" "USES;LIBRARIES" ${ARGN})
    get_room_library(${folder} name)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${folder}/*.cpp)
    list(FILTER sources EXCLUDE REGEX "/main[.]cpp$")
    add_library(${name} STATIC ${sources})
    target_include_directories(${name} PUBLIC ${PROJECT_SOURCE_DIR}/src)
    target_link_libraries(${name} PUBLIC ${ROOM_USES} PRIVATE ${ROOM_LIBRARIES})
    compile_quickly(${name})

    set(allowed ${folder})
    foreach(used IN LISTS ROOM_USES)
        get_target_property(theirs ${used} ALLOWED_FOLDERS)
        list(APPEND allowed ${theirs})
    endforeach()
    list(REMOVE_DUPLICATES allowed)
    set_target_properties(${name} PROPERTIES ALLOWED_FOLDERS "${allowed}")
    list(JOIN allowed " " line)
    file(APPEND ${ROOMS_FILE} "${line}\n")
endfunction()

# The property of tests that start before the others, so that a run does not end with one core working and seven idle.
set(START_EARLY COST 10)

# add_room_tests(FOLDER [SLOW] [USES TARGET...])
# All tests of that folder under tests/, each run in a process of its own. SLOW says that some of them take many seconds.
function(add_room_tests folder)
    cmake_parse_arguments(TESTS SLOW "" "USES" ${ARGN})
    get_room_library(${folder} name)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${folder}/*.cpp)
    add_executable(${name}_tests ${sources})
    target_include_directories(${name}_tests PRIVATE ${PROJECT_SOURCE_DIR}/tests)
    target_link_libraries(${name}_tests PRIVATE ${name} ${TESTS_USES} test_main GTest::gtest)
    compile_tests_quickly(${name}_tests)
    set(properties TIMEOUT 120)
    if(TESTS_SLOW)
        list(APPEND properties ${START_EARLY})
    endif()
    gtest_discover_tests(${name}_tests TEST_PREFIX ${name}. DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60
        PROPERTIES ${properties})
endfunction()

# One test program for each layer, so that the linker shows what a layer may use.
enable_testing()
include(GoogleTest)

file(GLOB_RECURSE support_files CONFIGURE_DEPENDS tests/support/*.cpp)
add_library(test_support STATIC ${support_files})
target_include_directories(test_support PUBLIC tests)
target_link_libraries(test_support PUBLIC engine GTest::gtest)
# GCC 12 sees overreads in strings made from literals when it inlines a lot
target_compile_options(test_support PUBLIC $<$<CONFIG:Release>:-Wno-stringop-overread>)
target_precompile_headers(test_support PRIVATE src/engine/precompiled.h <gtest/gtest.h>)

function(test_program name folder)
  file(GLOB_RECURSE files CONFIGURE_DEPENDS ${folder}/*.cpp)
  add_executable(${name} ${files} tests/sanitizers.cpp)
  target_link_libraries(${name} PRIVATE ${ARGN} test_support GTest::gtest_main)
  target_precompile_headers(${name} REUSE_FROM test_support)
  gtest_discover_tests(${name} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} DISCOVERY_MODE PRE_TEST
                       NO_PRETTY_VALUES DISCOVERY_TIMEOUT 120)
endfunction()

test_program(engine_tests tests/engine engine)
test_program(service_tests tests/service service)
test_program(view_tests tests/view engine_view)
test_program(game_tests tests/game app)

# Prices and rewards that don't fit together
add_test(NAME economy COMMAND python3 tools/economy.py WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
# Scenes that were changed without their plans
add_test(NAME maps COMMAND python3 tools/battle_maps.py check WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})

# Benchmarks: build the release preset, then run build/release/benchmarks.
file(GLOB_RECURSE bench_files CONFIGURE_DEPENDS bench/*.cpp)
add_executable(benchmarks ${bench_files})
target_link_libraries(benchmarks PRIVATE app benchmark::benchmark benchmark::benchmark_main)

# Plays the story's battles headless, for whoever sets their numbers: build/release/balance
file(GLOB balance_files CONFIGURE_DEPENDS tools/balance/*.cpp)
add_executable(balance ${balance_files})
target_link_libraries(balance PRIVATE app)
target_precompile_headers(balance REUSE_FROM engine_parts)

# Plays for weeks, through the game service: build/release/weeks
file(GLOB weeks_files CONFIGURE_DEPENDS tools/weeks/*.cpp)
add_executable(weeks ${weeks_files} tools/balance/battle.cpp tools/balance/document_table.cpp
                     tools/balance/limits.cpp tools/balance/one_battle.cpp)
target_link_libraries(weeks PRIVATE app)
target_precompile_headers(weeks REUSE_FROM engine_parts)

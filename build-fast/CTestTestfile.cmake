# CMake generated Testfile for 
# Source directory: /work/wt/json
# Build directory: /work/wt/json/build-fast
# 
# This file includes the relevant testing commands required for 
# testing this directory and lists subdirectories to be tested as well.
add_test([=[engine]=] "/work/wt/json/build-fast/test_engine" "--gtest_brief=1")
set_tests_properties([=[engine]=] PROPERTIES  WORKING_DIRECTORY "/work/wt/json" _BACKTRACE_TRIPLES "/work/wt/json/CMakeLists.txt;85;add_test;/work/wt/json/CMakeLists.txt;0;")

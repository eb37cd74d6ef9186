#!/bin/sh
# All C++ is laid out as .clang-format says. `clang-format-14 -i FILE` mends a file that is not.
cd "$(dirname "$0")/.." || exit 1
find engine game server tests bench tools -name '*.cpp' -o -name '*.h' | xargs clang-format-14 --dry-run -Werror

#!/usr/bin/env bash
# Stands in front of the compiler, so that all checkouts on a machine share their compiled files through ccache.
# Usage, from the build folder: compile.sh SOURCE_FOLDER COMPILER ARGUMENTS...
set -euo pipefail
source=$1
shift
command=("${@#"$PWD/"}")

for ((i = 1; i < ${#command[@]}; ++i)); do
    case ${command[i - 1]} in
        -o) output=${command[i]} ;;
        -MF) dependencies=${command[i]} ;;
    esac
done

if [[ $output != *.pch ]]; then
    CCACHE_BASEDIR=$source CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 CCACHE_PCH_EXTSUM=1 \
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime exec ccache "${command[@]}"
fi

# A precompiled header points into its own checkout, so it is never cached. The cache knows it by the contents of the
# files that it was made from.
"${command[@]}"
sed -e '1s/^[^:]*://' -e 's/\\$//' "$dependencies" | xargs cat | sha256sum >"$output.sum"

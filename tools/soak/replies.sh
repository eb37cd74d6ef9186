# ./soak replies [JOBS=all cores] [KINDS="empty nothing error"] [JOURNEYS=all, or a pattern]
#     The reply to each operation is replaced by {}, by nothing and by an error, in the first journey that sends it;
#     the kind "silence" withholds it. No error may be logged, and a way must lead back to the lobby.

jobs=${1:-$(nproc)} kinds=${2:-empty nothing error} pattern=${3:-.}
declare -A troubles=([empty]='"body": "{}"' [nothing]='"body": "null"' [error]='"result": 1' [silence]='"silent": true')
build check -DCHECKED=ON -- zorvane

for journey in $(find tests/scripts -name '*.txt' | grep -vE '/(ways|monkey|replies)/' | grep -E "$pattern"); do
    {
        for kind in $kinds; do
            mkdir -p "$logs/$kind"
            echo "spoil-all $logs/$kind {${troubles[$kind]}}"
        done
        echo "play ../../../$journey"
    } >"$logs/${journey//\//_}"
done

SECONDS=0
printf '%s\n' "$logs"/*.txt | ASAN_OPTIONS=malloc_context_size=0 \
    xargs -P "$jobs" -I{} sh -c 'build/check/zorvane --script {} >{}.log 2>&1 || touch {}.failed'

shopt -s nullglob
spoiled=("$logs"/*/*.log) failed=("$logs"/*/*.failed "$logs"/*.failed)
for mark in "${failed[@]}"; do tail -v -n 3 "${mark%.failed}.log"; done
echo "${#spoiled[@]} replies replaced ($kinds) in $SECONDS s, ${#failed[@]} failed"
[ ${#failed[@]} = 0 ]

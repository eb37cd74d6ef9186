# ./soak replies [JOBS=all cores] [KINDS="empty nothing error silence"] [JOURNEYS=all, or a pattern]
#     The reply to each operation is replaced by {}, by nothing and by an error, and is withheld, in the first journey
#     that sends it. The game must go on or say what happened, log no error, and leave a way back to the lobby.

jobs=${1:-$(nproc)} kinds=${2:-empty nothing error silence} pattern=${3:-.}
declare -A troubles=([empty]='"body": "{}"' [nothing]='"body": "null"' [error]='"result": 1' [silence]='"silent": true')
build check -DCHECKED=ON -- zorvane

for journey in $(find tests/scripts -name '*.txt' | grep -vE '/(ways|monkey|replies)/' | grep -E "$pattern"); do
    {
        for kind in $kinds; do
            mkdir -p "$logs/$kind"
            echo "spoil-all $logs/$kind {${troubles[$kind]}}"
        done
        printf '%s\n' "play ../../../tools/soak/quiet_replies.txt" "play ../../../$journey" tracks
    } >"$logs/${journey//\//_}"
done

SECONDS=0
printf '%s\n' "$logs"/*.txt | ASAN_OPTIONS=malloc_context_size=0 \
    xargs -P "$jobs" -I{} sh -c 'build/check/zorvane --script {} >{}.log 2>&1 || touch {}.failed'

shopt -s nullglob
spoiled=("$logs"/*/*.log) failed=("$logs"/*/*.failed "$logs"/*.failed)
for mark in "${failed[@]}"; do tail -v -n 3 "${mark%.failed}.log"; done
{
    grep -ahE '^(reached|missed) operation' "$logs"/*.log | sed 's/^reached/missed/'
    basename -a -s .log "${spoiled[@]}" | sed 's/^/reached operation /'
} | tools/soak/coverage.awk tools/soak/out_of_reach.txt -
grep -ah '^outcome: ' "${spoiled[@]}" >"$logs/outcomes"
echo "${#spoiled[@]} replies replaced ($kinds) in $SECONDS s, ${#failed[@]} failed; after $(grep -c '"' "$logs/outcomes")" \
    "a message was shown (see $logs/outcomes)"
[ ${#failed[@]} = 0 ]

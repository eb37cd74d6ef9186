# ./soak monkey [SEEDS=100] [ACTIONS=2000] [JOBS=all cores] [FIRST SEED=1]
#     For each seed so many random actions in calm and as many in a storm of late, wrong and missing answers. Every
#     fourth seed begins in the newcomer's lobby; the others in the midst of a journey, so that the monkey gets where
#     luck alone seldom leads. What none of these runs has reached gets two short ones that begin at its door.

seeds=${1:-100} actions=${2:-2000} jobs=${3:-$(nproc)} first=${4:-1}
actions_from_a_door=200
build check -DCHECKED=ON -- zorvane
mapfile -t journeys < <(find tests/scripts -name '*.txt' | grep -vE '/(ways|devtools|monkey|replies)/|/(sample|windows).txt' | LC_ALL=C sort)

# The first steps of a journey, before any that makes trouble of its own.
beginning() {
    local journey=${journeys[$1 % ${#journeys[@]}]} steps
    mapfile -t steps < <(sed -E -e '/^(trouble|network|maintenance|oldest|quits|monkey|roam)/,$d; /^(#|picture|$)/d' \
        -e "s|^play |play ../../../$(dirname "$journey")/|" "$journey")
    printf '%s\n' "# As $journey begins." "${steps[@]:0:$((3 + ($1 >> 8) % (${#steps[@]} + 1)))}"
}

for seed in $(seq "$first" $((first + seeds - 1))); do
    for weather in calm stormy; do
        {
            if ((seed % 4 == 0)); then
                printf '%s\n' "as newcomer" "seed $seed"
            else
                beginning "$(cksum <<<"$seed $weather" | cut -d' ' -f1)"
            fi
            printf '%s\n' "roam $actions $seed $weather" tracks
        } >"$logs/${weather}_$seed.txt"
    done
done

# Where memory came from is only noted when a failure is played again.
play() { ASAN_OPTIONS=malloc_context_size=0 timeout 1800 build/check/zorvane --script "$1" >"$1.log" 2>&1 || touch "$1.failed"; }

# KIND NAME JOURNEY STEP: the monkey takes over just before that step of the journey, and in a storm just after it.
play_from_door() {
    ! grep -qsx "reached $1 $2" "$logs"/*.log || return 0
    local step=$(($4 - 1)) weather
    for weather in calm stormy; do
        printf '%s\n' "roam-after $((step++)) $actions_from_a_door $first $weather" "play ../../../$3" >"$logs/${weather}_$1_$2.txt"
        play "$logs/${weather}_$1_$2.txt"
    done
}
export -f play play_from_door
export logs first actions_from_a_door

SECONDS=0
shopt -s nullglob
mkdir "$logs/charts"
for journey in "${journeys[@]}"; do printf '%s\n' chart "play ../../../../$journey" >"$logs/charts/${journey//\//+}"; done
printf '%s\n' "$logs"/*.txt "$logs"/charts/*.txt | xargs -P "$jobs" -n 1 bash -c 'play "$@"' -

# For each place the journey that gets there in the fewest steps.
grep -aH '^charted' "$logs"/charts/*.log | sed -E 's|.*/(.*)\.log:charted (.*) (.*)|\2 \1 \3|; y|+|/|' | sort -k4,4n |
    awk '!known[$1 $2]++' | tac | xargs -P "$jobs" -L 1 bash -c 'play_from_door "$@"' -

failed=("$logs"/*.failed "$logs"/charts/*.failed)
for mark in "${failed[@]}"; do
    tail -n 4 "${mark%.failed}.log"
    printf 'To play it again: build/check/zorvane --script %s\n\n' "${mark%.failed}"
done

runs=("$logs"/*.log)
tools/soak/coverage.awk tools/soak/out_of_reach.txt "${runs[@]}" | sort
echo "$((2 * seeds)) runs of $actions actions and $((${#runs[@]} - 2 * seeds)) of $actions_from_a_door in $SECONDS s," \
    "${#failed[@]} failed"
[ ${#failed[@]} = 0 ]

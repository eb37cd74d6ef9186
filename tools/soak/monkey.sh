# ./soak monkey [SEEDS=100] [ACTIONS=2000] [JOBS=all cores] [FIRST SEED=1]
#     For each seed so many random actions in calm and as many in a storm of late, wrong and missing answers. Every
#     fourth seed begins in the newcomer's lobby; the others in the midst of a journey, so that the monkey gets where
#     luck alone seldom leads.

seeds=${1:-100} actions=${2:-2000} jobs=${3:-$(nproc)} first=${4:-1}
build check -DCHECKED=ON -- zorvane
mapfile -t journeys < <(find tests/scripts -name '*.txt' | grep -vE '/(ways|devtools|monkey)/|/(sample|windows).txt' | LC_ALL=C sort)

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
SECONDS=0
printf '%s\n' "$logs"/*.txt | ASAN_OPTIONS=malloc_context_size=0 \
    xargs -P "$jobs" -I{} sh -c 'timeout 1800 build/check/zorvane --script {} >{}.log 2>&1 || touch {}.failed'

shopt -s nullglob
failed=("$logs"/*.failed)
for mark in "${failed[@]}"; do
    tail -n 4 "${mark%.failed}.log"
    printf 'To play it again: build/check/zorvane --script %s\n\n' "${mark%.failed}"
done

awk -v missed="$logs/missed" '
    $1 == "reached" || $1 == "missed" { reached[$2 " " $3] += $1 == "reached" }
    END {
        for (name in reached) {
            split(name, words)
            all[words[1]]++
            if (reached[name]) seen[words[1]]++; else print name | "sort >" missed
        }
        for (kind in all) printf "%ss reached: %d of %d\n", kind, seen[kind], all[kind]
    }' "$logs"/*.log
echo "$((2 * seeds)) runs of $actions actions in $SECONDS s, ${#failed[@]} failed; what none reached is in $logs/missed"
[ ${#failed[@]} = 0 ]

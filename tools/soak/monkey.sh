# ./soak monkey [SEEDS=100] [ACTIONS=2000] [JOBS=all cores]
#     For each seed so many random actions in calm and as many in a storm of late, wrong and missing answers. Every
#     fourth seed plays the newcomer, the others the veteran.

seeds=${1:-100} actions=${2:-2000} jobs=${3:-$(nproc)}
build check -DCHECKED=ON -- zorvane

for seed in $(seq "$seeds"); do
    player=$([ $((seed % 4)) = 0 ] && echo newcomer || echo veteran)
    for weather in calm stormy; do
        printf '%s\n' "as $player" "seed $seed" "roam $actions $weather" tracks >"$logs/${weather}_$seed.txt"
    done
done

SECONDS=0
printf '%s\n' "$logs"/*.txt |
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

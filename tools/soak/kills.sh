# ./soak kills [KILLS=300] [JOBS=all cores] [FIRST SEED=1]
#     Two players' clients buy with goods and with money and report matches, while in turn one of them, the server's
#     process and both are killed at a random moment. After each kill the next log-ins must find all that was answered,
#     and once.

kills=${1:-300} jobs=${2:-$(nproc)} first=${3:-1}
build check -DCHECKED=ON -- test_server

SECONDS=0
for ((job = 0; job < jobs; job++)); do
    seed=$((first + job))
    KILLS=$(((kills + job) / jobs)) KILL_SEED=$seed build/check/test_server --gtest_filter='Kills.*' \
        >"$logs/$seed.log" 2>&1 || touch "$logs/$seed.failed" &
done
wait

shopt -s nullglob
failed=("$logs"/*.failed)
for mark in "${failed[@]}"; do tail -v -n 30 "${mark%.failed}.log"; done
[ ${#failed[@]} = 0 ] || exit 1
awk -F '[:,] ' '/cut off by a kill$/ { done[$1] += $2; cut[$1] += $3 }
    END { for (deed in done) printf "%s: %d done, %d cut off by a kill\n", deed, done[deed], cut[deed] }' "$logs"/*.log | sort
echo "$kills kills in $SECONDS s: nothing lost, nothing paid twice"

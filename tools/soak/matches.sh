# ./soak matches [SEEDS=385] [JOBS=all cores]
#     Under each of the thirteen rules every seed is played twice by auto play, at the usual speed, the highest or in
#     power save: each match must end, and both the same way. For its length this one uses the optimised build.

seeds=${1:-385} jobs=${2:-$(nproc)} rules=13
build play -- test_match

SECONDS=0
export MATCH_SEEDS=$seeds GTEST_TOTAL_SHARDS=$rules GTEST_FILTER='WholeMatch/EveryRule.*'
seq 0 $((rules - 1)) |
    xargs -P "$jobs" -I{} sh -c "GTEST_SHARD_INDEX={} build/play/test_match >$logs/{}.log 2>&1 || touch $logs/{}.failed"

shopt -s nullglob
failed=("$logs"/*.failed)
for mark in "${failed[@]}"; do echo "See ${mark%.failed}.log"; done
echo "$((2 * seeds)) matches under each of $rules rules in $SECONDS s, ${#failed[@]} rules failed"
[ ${#failed[@]} = 0 ]

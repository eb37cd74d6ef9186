# ./soak kills [KILLS=300] [SEED=1]
#     A client process buys with goods and with money and reports matches, while in turn it, the server's process and
#     both are killed at a random moment. After each kill the next log-in must find all that was answered, and once.

kills=${1:-300} seed=${2:-1}
build check -DCHECKED=ON -- test_server

SECONDS=0
KILLS=$kills KILL_SEED=$seed build/check/test_server --gtest_filter='Kills.*' >"$logs/log" 2>&1 || {
    tail -n 30 "$logs/log"
    exit 1
}
grep 'cut off by a kill$' "$logs/log"
echo "$kills kills in $SECONDS s: nothing lost, nothing paid twice"

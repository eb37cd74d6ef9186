#!/bin/sh
# Two classes of one name in two headers link without a word, and then share their inline functions.
cd "$(dirname "$0")/.." || exit 1
status=0
for folder in engine game server; do
    twice=$(grep -rhoE --include='*.h' '^(class|struct) \w+( final)? *(:[^:]|\{)' $folder |
        awk '{ sub(/[:{].*/, "", $2); print $2 }' | sort | uniq -d)
    for name in $twice; do
        grep -rnE --include='*.h' "^(class|struct) $name( final)? *(:[^:]|\{)" $folder
        status=1
    done
done
exit $status

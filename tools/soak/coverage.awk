#!/usr/bin/awk -f
# coverage.awk OUT_OF_REACH LOG...: sums up the lines of the step `tracks`, without what no player can reach.

NR == FNR {
    sub(/#.*/, "")
    for (i = 2; i <= NF; i++) is_out_of_reach[$1 " " $i] = 1
    next
}
$1 == "reached" || $1 == "missed" { reached[$2 " " $3] += $1 == "reached" }

END {
    for (place in reached) {
        split(place, words)
        kind = words[1]
        if (place in is_out_of_reach) { apart[kind]++; continue }
        all[kind]++
        if (reached[place]) seen[kind]++; else missed[kind] = missed[kind] " " words[2]
    }
    for (kind in all)
        printf "%ss: %d of the %d that a player can reach (%d more cannot)%s\n", kind, seen[kind], all[kind], apart[kind],
            missed[kind] ? "; missed:" missed[kind] : ""
}

# Reads the benchmarks' results, then the limits.

BEGIN { FS = ","; print "" }

function unquoted(text) { gsub(/^[ "]+|[ "]+$/, "", text); return text }

# "name" is a benchmark's processor time, "name.counter" one of its counters, and a number is itself.
function valueOf(name) { return name ~ /^[0-9.]+$/ ? name : name in value ? value[name] : "" }

FILENAME ~ /\.csv$/ && $1 == "name" { for (i = 1; i <= NF; ++i) column[i] = unquoted($i) }
FILENAME ~ /\.csv$/ && /^"/ {
    name = unquoted($1)
    sub(/\/(iterations|repeats|real_time|process_time|manual_time).*/, "", name)
    if ($9 == "true") { print name " failed: " $10; failed = 1; next }
    value[name] = $4 * ($5 == "s" ? 1 : $5 == "ms" ? 1e-3 : $5 == "us" ? 1e-6 : 1e-9)
    for (i = 11; i <= NF; ++i) value[name "." column[i]] = $i
}

FILENAME ~ /limits/ && /^[^#]/ {
    split($0, part, / *\| */)
    above = valueOf(part[2]); below = valueOf(part[3])
    if (above == "" || below == "") next
    split(part[4], limit, " ")
    ratio = above / below
    holds = limit[1] == "<=" ? ratio <= limit[2] + 0 : ratio >= limit[2] + 0
    printf "%-64s %10.2f  %-8s %s\n", part[1], ratio, part[4], holds ? "" : "MISSED"
    failed = failed || !holds
}

END { exit failed }

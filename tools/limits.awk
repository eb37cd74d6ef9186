# Reads the benchmarks' results, then the limits. With `partial` set, only some benchmarks have run.

BEGIN { print "" }

function unquoted(text) { gsub(/^[ "]+|[ ",]+$/, "", text); return text }

# "name" is a benchmark's processor time, "name.counter" one of its counters, and a number is itself. "one - other" is
# their difference.
function valueOf(name,    terms) {
    if (split(name, terms, " - ") == 2)
        return terms[1] in value && terms[2] in value ? value[terms[1]] - value[terms[2]] : ""
    return name ~ /^[0-9.]+$/ ? name : name in value ? value[name] : ""
}

# A report has one field a line, and a benchmark's name comes before its figures.
FILENAME ~ /\.json$/ && (colon = index($0, "\": ")) {
    key = unquoted(substr($0, 1, colon)); text = unquoted(substr($0, colon + 2))
    if (key == "name") { name = text; sub(/\/(iterations|repeats|real_time|process_time|manual_time).*/, "", name) }
    if (key == "error_message") { print name " failed: " text; failed = 1 }
    if (key == "time_unit")
        value[name] = value[name ".cpu_time"] * (text == "s" ? 1 : text == "ms" ? 1e-3 : text == "us" ? 1e-6 : 1e-9)
    value[name "." key] = text
}

FILENAME ~ /limits/ && /^[^#]/ {
    split($0, part, / *\| */)
    above = valueOf(part[2]); below = valueOf(part[3])
    if (above == "" || below == "") {
        if (!partial) { printf "%-64s %10s  %-8s %s\n", part[1], "-", part[4], "NOT MEASURED"; failed = 1 }
        next
    }
    split(part[4], limit, " ")
    ratio = above / below
    holds = limit[1] == "<=" ? ratio <= limit[2] + 0 : ratio >= limit[2] + 0
    printf "%-64s %10.2f  %-8s %s\n", part[1], ratio, part[4], holds ? "" : "MISSED"
    failed = failed || !holds
}

END { exit failed }

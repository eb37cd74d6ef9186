# ./soak looks [JOURNEYS=all, or a pattern] [JOBS=all cores] [LANGUAGES="Japanese Korean"]
#     Plays the journeys in each language ("Korean" shows the English texts), takes each of their pictures at three
#     shapes of the screen into build/soak/looks/LANGUAGE/, and lists what is cut off or overlaps.

pattern=${1:-.} jobs=${2:-$(nproc)} languages=${3:-Japanese Korean}
build check -DCHECKED=ON -- zorvane
mapfile -t journeys < <(cd tests/scripts && grep -rlE '^(picture|play .*tutorial)' * | grep -v ^ways/ | grep -E "$pattern" | sort)

# Edits for sed: captions that are touched by their words become Japanese, and other words are not compared.
in_japanese() {
    grep -rhE '^(within [0-9.]+ )?(touch|tap|hold|drag) ' tests/scripts | grep -oE '"[A-Z][^"]*"' | sort -u |
        while read -r caption; do
            sed -nE "s/.*\"KOR\": $caption.*\"JPN\": (\"[^\"]*\").*/s|$caption|\1|/p" data/tables/JLocalize_*.json
        done
    echo 's/"Team ([0-9]+)"/"チーム \1"/'
    echo 's/^(within [0-9.]+ )?(expect|absent) [^=~]*"[^"]*[A-Za-z][^"]*".*/wait 0.5/'
    echo 's/^((within [0-9.]+ )?expect [^=~]*) [=~] .*[A-Za-z].*/\1\nwait 0.5/'
}

for language in $languages; do
    # A copy of the scripts and the content, with a device of that language.
    copy="$logs/played/$language"
    mkdir -p "$copy"
    cp -r data tests/scripts "$copy"
    sed -i "s/\"language\": \".*\"/\"language\": \"$language\"/" "$copy/data/device.json"
    {
        echo "s|^picture .*/(.*)\.png|survey $logs/$language/\1|"
        echo '/^screen /d'
        [ "$language" != Japanese ] || in_japanese
    } >"$copy/edits"
    find "$copy/scripts" -name '*.txt' -exec sed -i -E -f "$copy/edits" {} +
    for journey in "${journeys[@]}"; do echo "$copy/data" "$copy/scripts/$journey"; done
done | ASAN_OPTIONS=malloc_context_size=0 xargs -P "$jobs" -L 1 \
    sh -c 'timeout 900 build/check/zorvane --data "$0" --script "$1" >"$1.log" 2>&1 || echo "$1.log"' >"$logs/stopped"

find "$logs" -name '*.log' -exec sed -n 's/^flaw //p' {} + | sort >"$logs/flaws"
cat "$logs/flaws" "$logs/stopped"
echo "$(find "$logs" -name '*.png' | wc -l) pictures, $(wc -l <"$logs/flaws") flaws, $(wc -l <"$logs/stopped") journeys stopped early"
[ ! -s "$logs/flaws" ] && [ ! -s "$logs/stopped" ]

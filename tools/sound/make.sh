#!/bin/bash
# Makes the music and the jingles in data/sounds from their scores, all of them or those named:
#
#     tools/sound/make.sh
#     tools/sound/make.sh BGM_Lobby SE_Victory
#
# A score is text in ABC notation. Its first voice is written out without repeats, since its bars tell how long the tune
# is.
set -euo pipefail
cd "$(dirname "$0")"

sounds=../../data/sounds
font=/usr/share/sounds/sf2/FluidR3_GM.sf2
music_loudness=-15  # LUFS in the file; the usual volumes take 5 dB from music and 3 from all else
jingle_loudness=-14

. ../prepare.sh
packages=(abcmidi fluidsynth fluid-soundfont-gm ffmpeg bc)
install_packages
work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT

# SCORE: leaves $work/wave.wav, with what rings on after the last note.
render() {
    if abc2midi "$1" -o "$work/score.mid" | grep -iE "^(error|warning)"; then exit 1; fi
    fluidsynth -ni -q -o synth.chorus.active=0 -r 44100 -g 0.5 -T wav -F "$work/wave.wav" $font "$work/score.mid"
}

# SCORE: its length in seconds.
seconds() {
    awk -F'[:/=]' '
        /^M:/ { beats = $2 * 4 / $3 }
        /^Q:/ { tempo = $4 }
        /^V:/ { voice = $2 }
        voice == 1 && !/^[%V]/ { bars += gsub(/\|/, "") }
        END { printf "%.6f", bars * beats * 60 / tempo }' "$1"
}

# FILTER: the last line about the rendered wave that holds the words.
measure() { ffmpeg -i "$work/wave.wav" -af "$1" -f null - 2>&1 | grep "$2" | tail -1 | grep -oE -- "-?[0-9.]+ (LUFS|dB)"; }

write() {  # FILTERS FILE
    ffmpeg -v error -y -i "$work/wave.wav" -filter_complex "$1" -c:a libvorbis -q:a 2 -map_metadata -1 -bitexact "$2"
}

# Music is played over and over. So the tune is rendered twice in a row and the second time is kept: what rings on from
# its end is heard at its beginning. Its last moment fades into the one before the first repetition.
music() {
    local name=$1 score=music/$1.abc folder=$sounds/BGM
    [ "$name" = BGM_Title ] && folder=$sounds/StartLoading/Sound
    { cat "$score"; sed '1,/^K:/d' "$score"; } >"$work/twice.abc"
    render "$work/twice.abc"
    local length loudness
    length=$(seconds "$score")
    loudness=$(measure ebur128 "I:")
    write "highpass=f=20, volume=$(bc <<<"$music_loudness - (${loudness% *})")dB, alimiter=limit=0.8:level=0, asplit [a][b];
        [a] atrim=$length:$(bc <<<"2 * $length"), asetpts=PTS-STARTPTS [tune];
        [b] atrim=$(bc <<<"$length - 0.05"):$length, asetpts=PTS-STARTPTS [seam];
        [tune][seam] acrossfade=d=0.05:c1=tri:c2=tri" "$folder/$name.ogg"
}

jingle() {
    render "jingles/$1.abc"
    local loudness
    loudness=$(measure ebur128 "I:")
    write "volume=$(bc <<<"$jingle_loudness - (${loudness% *})")dB, alimiter=limit=0.8:level=0,
        areverse, silenceremove=start_periods=1:start_threshold=-50dB, areverse" "$sounds/$1.ogg"
}

[ $# -gt 0 ] || set -- $(basename -s .abc music/*.abc jingles/*.abc)
for name; do
    echo "$name"
    if [ -f "music/$name.abc" ]; then music "$name"; else jingle "$name"; fi
done

#!/bin/bash
# A phone starts in the language that it had, and in English when the file of that language is broken.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/phone.sh"

file=$PHONE_ROOT/VelorDir/customerdata/lang/hebrew.txt
mkdir -p "$(dirname "$file")"
printf '%s\n' Hebrew FONT=Hebrew TEXT_PHONE=טלפון >"$file"

start_phone 5311
until_shows "Phone"
bench set NVLANGFILE=hebrew.txt
stop_phone

start_phone 5311
until_shows "טלפון"
stop_phone

echo "TEXT_MODEL" >>"$file"
start_phone 5311
until_shows "Phone"
until_true grep -F 'Language file "hebrew.txt" is left out: line 4 has no "="' "$PHONE_ROOT/log"

#!/bin/bash
# A phone uses the language of its site, or English if that language file is malformed.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/phone.sh"

file=$PHONE_ROOT/VelorDir/customerdata/lang/hebrew.txt
mkdir -p "$(dirname "$file")"
printf '%s\n' Hebrew FONT=Hebrew TEXT_EXTENSION=שלוחה >"$file"

start_phone 5311 LANGSYS=hebrew.txt
until_shows "שלוחה"
stop_phone

echo "TEXT_MODEL" >>"$file"
start_phone 5311 LANGSYS=hebrew.txt
until_shows "Extension:"
until_true grep -F 'Language file "hebrew.txt" is left out: line 4 has no "="' "$PHONE_ROOT/log"

#!/bin/bash
# A question that nobody answers behaves like a missing part, in silence. So each must be known to be one.
# shellcheck source-path=SCRIPTDIR
. "$(dirname "$0")/phone.sh"

expected=$source_directory/tests/phone/unansweredQuestions.txt

start_phone 5341
forgotten=$(sed -n '/^Not part of this phone yet: /{s///; s/, /\n/g; p}' "$PHONE_ROOT/log" | grep -vxFf "$expected") || true
[[ ! $forgotten ]] || fail "nobody answers these questions, and $expected does not name them:"$'\n'"$forgotten"

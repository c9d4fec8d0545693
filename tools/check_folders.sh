#!/bin/bash
# A folder includes only its own headers and those of the folders before it. Names every line that reaches further.
cd "$(dirname "$0")/.."
order=(platform common facts computation windows shell entry reports business practice roslink returnforms plugins
  frontends ledgerlink briefcase utilities)
status=0
allowed=
for folder in "${order[@]}"; do
  allowed+="${allowed:+|}$folder"
  [ -d "$folder" ] && grep -rn '^#include "' "$folder" | grep -vE "#include \"($allowed)/" && status=1
done
# Programs without a user link these.
grep -rn '^#include "platform/forms/' common facts 2>/dev/null | grep . && status=1
exit $status

#!/bin/bash
# Starts a program on the practice that NIMBRA_FOLDER names, or makes a new practice. It lies beside the programs.
set -euo pipefail
programs=$(dirname "$0")
if [ "${1:-}" = --new-practice ]; then exec "$programs/newdatabase" --whole "${@:2}"; fi
# Who may only read the folder can still work in it: that is a warning (3), and anything else is the end.
"$programs/newdatabase" "$NIMBRA_FOLDER" --complete || [ $? = 3 ]
if [[ ${1:-} =~ ^[a-z0-9]+$ && -x $programs/$1 && -f $programs/$1 ]]; then exec "$programs/$1" "${@:2}"; fi
exec "$programs/kestra2000" "$@"

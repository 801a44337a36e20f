#!/bin/sh
# Runs one fuzz target: fuzz.sh SECONDS TARGET. It starts from its seeds and the corpus of earlier runs.
name=$(basename "$2")
learnt=build/fuzz/found/$name
seeds=build/fuzz/seeds/$name
mkdir -p "$learnt" && tools/fuzz_seeds "$name" "$seeds" || exit 1
if "$2" -max_total_time="$1" -timeout=10 -rss_limit_mb=4096 -artifact_prefix="build/fuzz/$name-" "$learnt" "$seeds" \
    >"build/fuzz/$name.log" 2>&1; then
    echo "$name: $(sed -n 's/^Done \([0-9]* runs\).*/\1/p' "build/fuzz/$name.log"), nothing found"
else
    tail -n 40 "build/fuzz/$name.log"
    echo "$name has found something. Again: $2 $(ls -t "build/fuzz/$name"-* | head -n 1)"
    exit 1
fi

#!/bin/sh
# Logs in with many randomly changed archives, of which the tests try only a few, and prints what became of each.
#
#   scripts/mutate_archives.sh build/release/bin/test_app [COUNT] [JOBS]
set -eu
export NIVO_MUTATIONS="${2:-500}"
seq 0 $((NIVO_MUTATIONS - 1)) | xargs -P "${3:-$(nproc)}" -n 1 sh -c '
    output=$("$0" --gtest_filter="MutatedArchive.*/$1" --gtest_brief=1 2>&1) || { echo "$1 FAILED: $output"; exit 1; }
    echo "$1" $(echo "$output" | grep -E "^(/|played|refused)")' "$1"
echo "Every archive was played or refused."

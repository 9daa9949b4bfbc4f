#!/bin/sh
# Measures the whole game against its limits, then the single pieces, and prints both as Markdown. The status is 1 when
# a limit was missed. Run it on a machine that is otherwise idle; docs/performance.md keeps a run.
set -eu
root=$(cd "$(dirname "$0")/.." && pwd)

"$root/scripts/install_packages.sh" game tests window >&2
"$root/scripts/build.sh" release tests >&2

status=0
SDL_AUDIODRIVER=dummy xvfb-run --auto-servernum --server-args="-screen 0 1920x1080x24" \
    "$root/build/release/bin/nivo_budgets" || status=$?
printf '\n```\n'
# The walk over ten million list nodes has no limit and takes long.
"$root/build/release/bin/nivo_bench" --benchmark_filter=-Performance_ 2>/dev/null
printf '```\n'
exit $status

#!/bin/sh
# Installs what is missing, builds everything and runs the tests.
#
#   ./test.sh [--sanitize] [CTEST ARGUMENTS]
#
# --sanitize runs them under the address and undefined-behaviour sanitizers.
set -eu
root=$(cd "$(dirname "$0")" && pwd)

preset=release
if [ "${1:-}" = --sanitize ]; then
    preset=sanitize
    shift
fi

"$root/scripts/install_packages.sh" game tests
"$root/scripts/build.sh" "$preset" tests
exec ctest --test-dir "$root/build/$preset" --parallel "$(nproc)" --output-on-failure --no-tests=error "$@"

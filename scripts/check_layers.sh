#!/bin/sh
# Fails when a folder of src/ includes one that comes after it in src/CMakeLists.txt, when a platform library is included
# outside the engine, or when live code, in the game or in a tool, includes a header from a dormant/ folder.
set -eu
cd "$(dirname "$0")/../src"

layers=$(sed -n 's/^nivo_library(\([a-z/]*\).*/\1/p' CMakeLists.txt)
find . -name '*.h' -o -name '*.cpp' | sed 's|^\./||' | sort | xargs awk -v layers="$(echo $layers)" '
    function rank(path,    i) {
        for (i = 1; i <= count; i++)
            if (index(path, layer[i] "/") == 1)
                return i
        return 0
    }
    function refuse(reason) {
        print "src/" FILENAME ":" FNR ": " reason ": " $0
        failed = 1
    }
    BEGIN { count = split(layers, layer, " ") }
    FNR == 1 && rank(FILENAME) == 0 { refuse("the file belongs to no library") }
    /^#include "\.\./ { refuse("includes start from src/") }
    /^#include "/ && rank(substr($2, 2)) > rank(FILENAME) { refuse("includes a later layer") }
    /^#include "/ && rank(substr($2, 2)) == 0 { refuse("includes a header of no library") }
    /^#include <(SDL|box2d|sqlite3)/ && rank(FILENAME) > 1 { refuse("only the engine may include this") }
    END { exit failed }
'

cd ..
if grep -rnE --exclude-dir=dormant '^#include ".*/dormant/' src tools; then
    echo "live code includes a dormant header: move that header out of dormant/ first"
    exit 1
fi

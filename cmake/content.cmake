# Packs assets/ into the bundles the game opens. Wrong content stops the build.

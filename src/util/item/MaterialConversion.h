#pragma once

/// Materials of awakening come in three sizes, and are turned into each other for silver.
struct MaterialConversion {
    enum Size { SMALL = 1, MIDDLE, LARGE };

    // Of that item into the next larger one, and the next smaller one. Without a target when there is none.
    static MaterialConversion Composing(int itemID);
    static MaterialConversion Dividing(int itemID);

    int MostTimes(int held) const;  // in one request

    int target = 0;
    int uses = 0, makes = 0, price = 0;  // each time
    int limit = 0;                       // of times in one request; 0: none
};

/*
 * Pins how a sum is split: shares are cut to whole cents toward zero, and the last takes the rest.
 */
#include "common/rules/shares.h"

#include <gtest/gtest.h>

TEST(Shares, AreWholeCentsWithTheOddOnesLast)
{
    EXPECT_EQ(sharesOf(200, 3), (QList<double>{66.66, 66.66, 66.68}));
    EXPECT_EQ(sharesOf(-100, 3), (QList<double>{-33.33, -33.33, -33.34}));
    EXPECT_EQ(sharesOf(0.02, 3), (QList<double>{0, 0, 0.02}));
    EXPECT_EQ(sharesOf(16.665, 1), QList<double>{16.67});
    EXPECT_TRUE(sharesOf(10, 0).isEmpty());
}

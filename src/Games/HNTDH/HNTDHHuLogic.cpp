/*
 * Gives the base class 34 tile numbers: consecutive within each suit, while no two honours are
 * neighbours, and an empty second list.
 */
#include "Games/HNTDH/HNTDHHuLogic.h"

namespace tables::HNTDH {

HNTDHHuLogic::HNTDHHuLogic()
    : HuLogic(
          {
              101, 102, 103,  104, 105, 106, 107, 108, 109,  // characters
              201, 202, 203,  204, 205, 206, 207, 208, 209,  // dots
              301, 302, 303,  304, 305, 306, 307, 308, 309,  // bamboos
              401, 501, 601,  701,                           // winds
              801, 901, 1000,                                // dragons
          },
          {}) {}

}  // namespace tables::HNTDH

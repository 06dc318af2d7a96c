#pragma once

namespace tables {

// Claims: bits of an offered mask, codes of an answer, kinds of a meld.
enum Wik : int {
    WIK_NULL = 0x00,
    WIK_LEFT = 0x01,
    WIK_CENTER = 0x02,
    WIK_RIGHT = 0x04,
    WIK_PENG = 0x08,
    WIK_MING_GANG = 0x10,
    WIK_AN_GANG = 0x20,
    WIK_BU_GANG = 0x40,
    WIK_CHI_HU = 0x80,
    WIK_MASK_CHI = 0x07,
    WIK_MASK_GANG = 0x70,
};

struct WeaveItem {
    int cbWeaveKind = 0;
    int cbCenterCard = 0;
    int cbPublicCard = 0;
    int wProvideUser = 0;
};

}  // namespace tables

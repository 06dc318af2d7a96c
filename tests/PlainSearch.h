/*
 * Decides by brute force whether a hand and one more tile split into a pair and groups of three,
 * with wild tiles standing in for what is lacking. Both public questions turn tile numbers into
 * codes and go through completes, which starts the recursion calHuInfo with a fresh Memo. The
 * first step takes the pair out, the later ones a triplet or a sequence, until nothing is left.
 * The extracting methods work on copies and return nothing when the wild codes don't suffice, so
 * no step has to be undone.
 */
#pragma once

#include <algorithm>
#include <optional>
#include <set>
#include <string>
#include <utility>
#include <vector>

namespace tables {

// The winning-tile search step by step, on lists of codes: slow, and the measure for the real one.
class PlainSearch {
  public:
    using Codes = std::vector<int>;

    // Tile numbers as in the hand, not codes; IsLaiZi converts them for its comparison.
    std::vector<int> LaiZiCards;

    static int convertCard(int tile) {
        static const Codes CardTypes = {101, 102, 103, 104, 105, 106, 107, 108, 109, 201, 202, 203,
                                        204, 205, 206, 207, 208, 209, 301, 302, 303, 304, 305, 306,
                                        307, 308, 309, 401, 402, 403, 404, 801, 802, 803};
        // Tile 1 is 101, 10 is 201, 28 is 401 and 34 is 803. Numbers outside 1 to 34 throw
        // std::out_of_range. The gaps between the suits keep a sequence from running from 109 into
        // 201.
        return CardTypes.at(tile - 1);
    }

    // 9999 is wild whatever LaiZiCards holds, so one search answers for the 34 tiles.
    bool convertIsTingPai(const std::vector<int>& hand) const { return completes(hand, 9999); }

    std::vector<int> getHuCardList(const std::vector<int>& hand) const {
        std::vector<int> list;
        for (int tile = 1; tile <= 34; ++tile) {
            if (completes(hand, convertCard(tile))) {
                list.push_back(tile);
            }
        }
        return list;
    }

  private:
    struct Memo {
        std::set<std::string> seen;
        bool found = false;
    };

    bool IsLaiZi(int code) const {
        return code == 9999 || std::ranges::count(LaiZiCards, code, convertCard) > 0;
    }

    bool completes(const std::vector<int>& hand, int code) const {
        Codes codes;
        for (const int tile : hand) {
            codes.push_back(convertCard(tile));
        }
        codes.push_back(code);
        Memo memo;
        calHuInfo(codes, false, memo);
        return memo.found;
    }

    void calHuInfo(Codes codes, bool isHaveTiQuJiang, Memo& memo) const {
        std::ranges::sort(codes);
        // The key leaves isHaveTiQuJiang out: just the first call has it false, and its list is
        // longer than those of the later calls. Sorting first gives equal sets equal keys.
        if (memo.found || !memo.seen.insert(printT(codes)).second) {
            return;
        }
        if (codes.empty()) {
            memo.found = true;
            return;
        }
        const auto goOn = [&](std::optional<Codes> rest) {
            if (rest) {
                calHuInfo(std::move(*rest), true, memo);
            }
        };
        for (const int code : codes) {
            if (!isHaveTiQuJiang) {
                goOn(tiQuJiangOrKe(codes, code, 2));
            } else {
                goOn(tiQuJiangOrKe(codes, code, 3));
                goOn(tiQuShunzi(codes, {code, code + 1, code + 2}));
                goOn(tiQuFengShunzi(codes, code));
            }
        }
    }

    static std::string printT(const Codes& codes) {
        std::string text;
        text.reserve(5 * codes.size());
        for (const int code : codes) {
            text += std::to_string(code);
            text += ',';
        }
        return text;
    }

    // The natural codes, ascending, and the wild ones, the largest first.
    std::pair<Codes, Codes> seprateLaizi(const Codes& codes) const {
        std::pair<Codes, Codes> parts;
        parts.first.reserve(codes.size());
        // Going backwards puts the largest wild code first only if codes are ascending, as
        // calHuInfo leaves them.
        for (auto code = codes.rbegin(); code != codes.rend(); ++code) {
            (IsLaiZi(*code) ? parts.second : parts.first).push_back(*code);
        }
        std::ranges::sort(parts.first);
        return parts;
    }

    std::optional<Codes> tiQuJiangOrKe(const Codes& codes, int code, int size) const {
        if (static_cast<int>(codes.size()) < size) {
            return {};
        }
        auto [rest, wilds] = seprateLaizi(codes);
        int missing = size;
        // Natural codes are used before wild ones. erase invalidates the iterator, so the next
        // turn searches rest anew.
        for (auto at = rest.begin(); missing > 0 && (at = std::ranges::find(rest, code)) != rest.end();
             --missing) {
            rest.erase(at);
        }
        if (missing == 0) {
            rest.insert(rest.end(), wilds.begin(), wilds.end());
            return rest;
        }
        return withSurplus(rest, wilds, missing);
    }

    std::optional<Codes> tiQuShunzi(const Codes& codes, const Codes& members) const {
        if (codes.size() < 3) {
            return {};
        }
        auto [rest, wilds] = seprateLaizi(codes);
        int missing = 0;
        // With 108, 109 and a wild code, 110 is missing and the wild one fills it, which is as
        // good as the 107 at the other end.
        for (const int member : members) {
            if (const auto at = std::ranges::find(rest, member); at != rest.end()) {
                rest.erase(at);
            } else {
                ++missing;
            }
        }
        return withSurplus(rest, wilds, missing);
    }

    std::optional<Codes> tiQuFengShunzi(const Codes& codes, int code) const {
        // Any three different codes of 401 to 404 make a group. The plain sequences in calHuInfo
        // cover 401, 402, 403 and 402, 403, 404; the cases here add those with a gap.
        switch (code) {
            case 401:
                return tiQuShunzi(codes, {401, 403, 404});
            case 402:
                return tiQuShunzi(codes, {402, 404, 401});
            case 403:
                return tiQuShunzi(codes, {403, 404, 401});
            case 404:
                return tiQuShunzi(codes, {404, 401, 402});
            default:
                return code < 401 ? std::nullopt : tiQuShunzi(codes, {code, code + 1, code + 2});
        }
    }

    // Wild codes left over go on as copies of the first one.
    static std::optional<Codes> withSurplus(Codes rest, const Codes& wilds, int missing) {
        // Signed, as one wild code less two missing has to be -1 and not a huge unsigned number.
        const int surplus = static_cast<int>(wilds.size()) - missing;
        if (surplus < 0) {
            return {};
        }
        if (surplus > 0) {
            rest.insert(rest.end(), surplus, wilds.front());
        }
        return rest;
    }
};

}  // namespace tables

/*
 * Declares the replay table, which joins RecordTable's playback to the rules and screen of
 * DDZTable.
 */
#pragma once

#include "Games/DDZ/DDZParts.h"
#include "Games/DDZ/DDZTable.h"
#include "Games/Table/RecordTable.h"

namespace tables::DDZ {

class JQDDZRecordLogic : public RecordTable<DDZTable> {
  public:
    using RecordTable::RecordTable;

    // A replay ends with its round.
    void checkRoundData() override;

  protected:
    void makeParts() override { addRecordParts(*this); }
    Items items() override;
    // Outside gold games the replay goes from the lord's confirmation straight to the play.
    bool offersDoubles() const override { return GlobalDataManager::getInstance().isGoldenGame(); }

  private:
    void onSendCard(ZOzReader& reader);
};

}  // namespace tables::DDZ

/*
 * Sets the keepScreenOn flag of the shared ApplicationEventManager to true.
 */
#include "Common/StartInit.h"

#include "Shell/ApplicationEventManager.h"

namespace tables {

void StartInit() {
    ApplicationEventManager::getInstance().keepScreenOn = true;
}

}  // namespace tables

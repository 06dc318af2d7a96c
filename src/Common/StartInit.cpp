#include "Common/StartInit.h"

#include "Shell/ApplicationEventManager.h"

void StartInit() {
    ApplicationEventManager::getInstance().keepScreenOn = true;
}

/*
 * Lets the players of an open room pick a seat in one of two teams before the first round.
 * buildScene() creates the places and buttons that the constructor and refresh() look up by path,
 * so it has to run first. refresh() draws the board from the user data: it opens or closes it by
 * choosing(), fills the waiting and team places and sets the buttons. A click asks the server for
 * a seat or to stand up, and does not itself move a player.
 */
#include "Games/HAGD/TeamBoard.h"

#include <algorithm>

#include "Common/GlobalDef.h"
#include "Games/GoldRoom/seatedUsers.h"
#include "Games/Table/ResultParts.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameSocketBase.h"
#include "Shell/ScriptHelper.h"
#include "Shell/UITipManager.h"

namespace tables::HAGD {

static constexpr int waitingPlaces = 4;

const std::array<TeamBoard::Team, 2> TeamBoard::teams{
    {{"Red", {0, 2}, "红色方人数已满"}, {"Blue", {1, 3}, "蓝色方人数已满"}}};

// Index 0 with the group "Red/" gives "RoomNum/Red/play1"; an empty group gives the waiting place
// "RoomNum/play1".
static std::string place(const std::string& group, std::size_t index) {
    return "RoomNum/" + group + "play" + std::to_string(index + 1);
}

// The room's number stands above the teams, its buttons below.
void TeamBoard::buildScene(SceneObject& panel) {
    auto& room = *panel.find("RoomNum");
    room.localPosition = {0, 290, 0};
    room.find("InviteFriends")->localPosition = {-110, -570, -45};
    room.find("Start")->localPosition = {110, -570, 0};
    const auto addPlace = [&panel](const std::string& path, Vector3 at) {
        auto& slot = addSprite(panel, path, at, "panel", 170, 150);
        PlayerPart::build(slot, {0, 18, 0}, {0, -50, 0}, 160);
    };
    for (const auto& team : teams) {
        const bool red = &team == &teams.front();
        auto& group = hidden(addSprite(room, team.name, {red ? -260.0 : 260.0, -200, 0},
                                       red ? "diban_win" : "diban_lose", 440, 270));
        addLabel(group, "Title", {0, 108, 0}, red ? "红色方" : "蓝色方", 28);
        addPlace(place(team.name + "/", 0), {-100, 10, 0});
        addPlace(place(team.name + "/", 1), {100, 10, 0});
        hidden(addButton(group, "ADD", {0, -100, 0}, "加入", 150, 48));
        hidden(addButton(group, "OUT", {0, -100, 0}, "离开", 150, 48));
    }
    for (int index = 0; index < waitingPlaces; ++index) {
        // Centres the four places on the room's middle: x is -285, -95, 95 and 285.
        addPlace(place("", index), {(index - 1.5) * 190, -430, 0});
        panel.find(place("", index))->SetActive(false);
    }
}

bool TeamBoard::choosing() {
    const auto& data = GlobalDataManager::getInstance();
    const bool dealt = TableLogic::getInstance()->users || data.getGameStatus() != GS_FREE;
    return data.isOpenRoom() && data.getOpenPlayCount() == 0 && !dealt;
}

bool TeamBoard::mayStart() {
    const auto& data = GlobalDataManager::getInstance();
    // The owner has to sit himself, and all four chairs must be taken. Once all four are ready
    // there is nothing left to start, so the answer turns false again.
    return data.getSelfChair() != INVALID_CHAIR && data.getSelfUserID() == data.getOpenOwnerID() &&
           seatedUsers() == 4 && seatedUsers(US_READY) < 4;
}

TeamBoard::TeamBoard(UICardTable& screen) : screen_(screen) {
    for (const auto& team : teams) {
        const auto group = "RoomNum/" + team.name;
        // The handler keeps a reference to the team, which stays valid as teams is static; it also
        // keeps this, so the board must not be moved or outlived by the button.
        ScriptHelper::AddClick(screen.scriptPanel.need(group + "/ADD"), [this, &team] { join(team); });
        ScriptHelper::AddClick(screen.scriptPanel.need(group + "/OUT"),
                               [] { GameSocketBase::getInstance().sendRequestStandUpRoom(); });
    }
}

void TeamBoard::open(bool visible) {
    for (const auto& team : teams) {
        screen_.show("RoomNum/" + team.name, visible);
    }
    // The rest of the table is switched only when the state changes, so repeated refreshes leave
    // alone what others have shown or hidden meanwhile.
    if (std::exchange(open_, visible) != visible) {
        screen_.SetPlayerIconVisiable(!visible);
        for (const auto* group : {"play1", "play1Right", "TopRight", "game_trusteeship", "taskBtn", "Bet"}) {
            screen_.show(group, !visible);
        }
    }
}

static void showUser(ScriptPanel& panel, const std::string& path, const User* user) {
    // Without a user only the contents vanish; the empty place itself stays visible.
    for (const auto& item : panel.need(path)->children()) {
        item->SetActive(user);
    }
    if (user) {
        PlayerPart(panel, path).show(*user);
    }
}

void TeamBoard::refresh() {
    auto& data = GlobalDataManager::getInstance();
    // Sets open_, on which the steps below depend.
    open(choosing());
    std::size_t waiting = 0;
    for (const auto& [id, user] : data.users) {
        const bool waits = user.cbUserStatus == US_FREE || user.cbUserStatus == US_LOOKON;
        if (open_ && waits && user.wTableID != EMPTY_TABLE && waiting < waitingPlaces) {
            screen_.show(place("", waiting), true);
            showUser(screen_.scriptPanel, place("", waiting++), &user);
        }
    }
    // Hides the places left over; on a closed board waiting is still 0, so all four go.
    for (; waiting < waitingPlaces; ++waiting) {
        screen_.show(place("", waiting), false);
    }
    if (!open_) {
        return;
    }
    for (const auto& team : teams) {
        for (std::size_t i = 0; i < team.chairs.size(); ++i) {
            showUser(screen_.scriptPanel, place(team.name + "/", i), data.getUserByChair(team.chairs[i]));
        }
        showButtons(team);
    }
    screen_.SetStandbyButtonState(mayStart());
}

static bool isFree(int chair) {
    return !GlobalDataManager::getInstance().getUserByChair(chair);
}

// The owner stays once he sits.
void TeamBoard::showButtons(const Team& team) {
    const auto& data = GlobalDataManager::getInstance();
    const auto* self = data.getSelfUser();
    const int status = self ? self->cbUserStatus : US_NULL;
    const bool sits = status == US_SIT || status == US_READY;
    const bool stands = status == US_NULL || status == US_FREE || status == US_LOOKON;
    const auto& session = GameSocketBase::getInstance();
    const auto group = "RoomNum/" + team.name;
    screen_.show(group + "/ADD",
                 stands && session.mayAsk(session.chair) && std::ranges::any_of(team.chairs, isFree));
    // Without an own user the status is US_NULL and sits is false, so self is not dereferenced.
    screen_.show(group + "/OUT", sits && data.getSelfUserID() != data.getOpenOwnerID() &&
                                     std::ranges::count(team.chairs, self->wChairID));
}

void TeamBoard::join(const Team& team) {
    // Takes the first free chair in the team's order: for Red chair 0, or 2 if 0 is taken.
    const auto chair = std::ranges::find_if(team.chairs, isFree);
    if (chair == team.chairs.end()) {
        UIToast::Show(team.full);
    } else {
        GameSocketBase::getInstance().sendRequestSitRoom(*chair);
        refresh();
    }
}

}  // namespace tables::HAGD

#pragma once

#include <string>

#include "App/Face/Face.h"
#include "Engine/Widgets.h"
#include "Shell/Table/CardMountainController.h"
#include "Shell/Table/MahjongCardController.h"
#include "Shell/Table/MahjongCentralController.h"
#include "Shell/Table/MahjongSeaController.h"
#include "Shell/Table/PokerCard.h"
#include "Shell/Table/SpineAnimController.h"
#include "Shell/Table/TileWidgets.h"
#include "Shell/Widgets/Panels.h"
#include "Shell/Widgets/UIShaiZi.h"

namespace tables {

// Lays out one picture of the scene.
class Face::Painter {
  public:
    Painter(Face& face, const SDL_Surface& target) : face_(face), target_(target) {}

    void felt();
    void show(SceneObject& object);
    // An animation runs, though it may stand for a moment.
    bool moves() const { return moves_; }

  private:
    // Whatever has no picture of its own isn't in this list.
    using Show = void (*)(Painter&, const Component&);
    template <class T>
    static void showAs(Painter& painter, const Component& component) {
        painter.show(static_cast<const T&>(component));
    }
    static const std::map<std::string_view, Show> shows;

    void show(const Label& label);
    void show(const Sprite& sprite);
    void show(const Button& button);
    void show(const Toggle& toggle);
    void show(const Animation& played);
    void show(const ParticleSystem& particles);
    void show(const MahjongCardSprite& sprite);
    void show(const MahjongCardController& hand);
    void show(const MahjongSeaController& sea);
    void show(const CardMountainController& wall);
    void show(const MahjongCentralController& compass);
    void show(const UIShaiZi& dice);
    void show(const UIPropAnim& prop);
    void show(const PokerCard& poker);
    void show(const SpineAnimController& figures);

    void tile(const TilePlace& place);
    // A drawn shape by name, or the picture of that name.
    SDL_Surface& picture(const std::string& name, double width, double height);
    SDL_Surface& text(const std::string& words, const Font::Style& style);
    // Repeats the middle of a picture that is narrower than this.
    void put(SDL_Surface& surface, const Vector3& middle, double opacity = 1, double share = 1,
             int width = 0);
    void touchable(const Vector3& middle, double width, double height, const Touch& touch,
                   const std::string& tile = "");
    int pixels(double length) const;

    Face& face_;
    const SDL_Surface& target_;
    bool moves_ = false;
};

}  // namespace tables

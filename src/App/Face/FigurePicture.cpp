/*
 * Draws a player's figure from plain shapes, in units of a hundredth of the picture's height. The
 * state settles whether it is a lord or a farmer, a woman or a man, and with that the clothes and
 * hair; the pose moves the arms, head and mouth. paint() calls the parts from back to front, and
 * they all go through shape() and line(), which turn units into pixels.
 */
#include "App/Face/FigurePicture.h"

namespace tables {

namespace {

constexpr Colour skin{250, 218, 186};
constexpr Colour night{34, 30, 34};
constexpr Colour gold{240, 186, 62};
constexpr Colour straw{232, 196, 112};
constexpr Colour strawLow{196, 154, 74};
constexpr Colour cloud{255, 252, 240};

// A hundred units high, 0 in the middle and at the top.
class FigurePainter {
  public:
    FigurePainter(const SpineAnimController::Figure& figure, int width, int height)
        : picture(width, height),
          pose_(figure.pose),
          lord_(figure.state == SpineAnimController::femaleLord ||
                figure.state == SpineAnimController::maleLord),
          woman_(figure.state == SpineAnimController::femaleLord ||
                 figure.state == SpineAnimController::femaleFarmer),
          robe_(lord_ ? (woman_ ? Colour{176, 40, 104} : Colour{150, 30, 36})
                      : (woman_ ? Colour{212, 118, 64} : Colour{62, 116, 164})) {}

    // Later parts cover earlier ones: the arms lie on the robe, the face on the hair, and the hat
    // on both. y grows downwards, so the 46 of "fail" hangs the head 4 units lower, and what is
    // placed by head follows.
    void paint() {
        const double head = pose_ == "fail" ? 46 : 42;
        shape({{-14, 58}, {14, 58}, {24, 100}, {-24, 100}}, robe_);
        shape({{-5, 57}, {5, 57}, {0, 72}}, lord_ ? gold : cloud);
        line(-22, 84, 22, 84, 4, lord_ ? gold : strawLow);
        arms();
        hair(head);
        disc(0, head, 17, skin);
        face(head);
        lord_ ? lordHat(head) : strawHat(head);
        if (pose_ == "thinking") {
            // Bubbles that grow as they rise from the head. The last reaches 49 units to the
            // right, so it is whole only if the picture is about as wide as high.
            disc(27, 34, 3, cloud);
            disc(34, 25, 4.5, cloud);
            disc(41, 12, 8, cloud);
        }
    }

    Picture picture;

  private:
    void arm(double side, double elbowX, double elbowY, double handX, double handY) {
        // side is -1 or 1 and mirrors the arm: an elbow at 24 lies at -24 on the left. The
        // shoulder is the same in all poses.
        line(15 * side, 64, elbowX * side, elbowY, 9, robe_.mixed(night, 0.25));
        line(elbowX * side, elbowY, handX * side, handY, 8, robe_.mixed(night, 0.25));
        disc(handX * side, handY, 5, skin);
    }

    void arms() {
        const bool won = pose_ == "win";
        for (const double side : {-1.0, 1.0}) {
            if (won) {
                arm(side, 29, 56, 32, 36);
            } else if (pose_ == "thinking" && side > 0) {
                // One hand goes to the chin, which is at 42 + 17 = 59; the other arm hangs down.
                arm(side, 26, 76, 11, 62);
            } else {
                arm(side, 24, 78, 22, 92);
            }
        }
    }

    void hair(double head) {
        // With head at 42 this reaches from 21 to 59 and the face drawn over it from 25 to 59, so
        // the hair shows above and at the sides but not below the chin.
        disc(0, head - 2, 19, hair_);
        if (woman_) {
            line(-16, head, -16, head + 18, 8, hair_);
            line(16, head, 16, head + 18, 8, hair_);
        }
    }

    void face(double head) {
        const double eye = head + 1;
        for (const double side : {-6.5, 6.5}) {
            disc(side, eye, 2.3, night);
            disc(side * 1.5, eye + 6, 2.6, {240, 150, 130, 130});
        }
        // The mouth's corners tell how it went.
        const double corner = pose_ == "win" ? -3 : pose_ == "fail" ? 3 : -1;
        // A smaller y is higher up. For "win" the middle of the mouth is at 52 and its corners are
        // at 49, a smile; for "fail" they are at 56 and 59.
        line(-4, eye + 9 + corner, 0, eye + 9, 1.8, {170, 50, 50});
        line(0, eye + 9, 4, eye + 9 + corner, 1.8, {170, 50, 50});
        if (lord_ && !woman_) {
            line(-8, eye + 7, 0, eye + 5, 2, hair_);
            line(0, eye + 5, 8, eye + 7, 2, hair_);
        }
        if (pose_ == "fail") {
            disc(-8, eye + 7, 2.6, {90, 170, 230});
        }
    }

    void lordHat(double head) {
        shape({{-18, head - 9}, {-13, head - 25}, {13, head - 25}, {18, head - 9}}, night);
        line(-19, head - 9, 19, head - 9, 5, gold);
        disc(0, head - 17, 3.6, woman_ ? Colour{240, 90, 140} : Colour{60, 180, 120});
        disc(0, head - 27, 3.5, robe_);
    }

    void strawHat(double head) {
        shape({{-28, head - 7}, {0, head - 28}, {28, head - 7}}, straw);
        line(-27, head - 7, 27, head - 7, 4, strawLow);
        line(-9, head - 20, 9, head - 20, 2, woman_ ? Colour{210, 60, 70} : strawLow);
    }

    void shape(std::vector<Picture::Point> corners, const Colour& colour) {
        for (auto& corner : corners) {
            // Only the height sets the scale. In a picture of 120 by 200 a unit is 2 pixels and
            // the middle is at 60, so the corner (-14, 58) comes to (32, 116). A narrower picture
            // cuts the sides off and doesn't squeeze the figure.
            corner = {middle_ + corner.x * unit_, corner.y * unit_};
        }
        picture.shape(corners, colour);
    }
    void line(double x1, double y1, double x2, double y2, double thickness, const Colour& colour) {
        picture.line(middle_ + x1 * unit_, y1 * unit_, middle_ + x2 * unit_, y2 * unit_, thickness * unit_,
                     colour);
    }
    void disc(double x, double y, double radius, const Colour& colour) {
        // A line without length, as thick as the disc is wide; it is round because the line's ends
        // are.
        line(x, y, x, y, 2 * radius, colour);
    }

    // The order of these members matters, as they are initialised in it: robe_ and hair_ read
    // lord_ or woman_, and middle_ and unit_ read picture, which is declared above them.
    const std::string pose_;
    const bool lord_, woman_;
    const Colour robe_;
    const Colour hair_ = woman_ ? Colour{84, 44, 26} : Colour{44, 32, 30};
    const double middle_ = picture.width() / 2.0;
    const double unit_ = picture.height() / 100.0;
};

}  // namespace

Picture figurePicture(const SpineAnimController::Figure& figure, int width, int height) {
    FigurePainter painter(figure, width, height);
    painter.paint();
    // A member of a local object would be copied without the move.
    return std::move(painter.picture);
}

}  // namespace tables

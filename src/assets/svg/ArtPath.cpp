/*
 * Parses path data into an Outline in one pass. PathReader::read() takes a command at a time:
 * nextCommand() finds the letter or repeats the last one, and runCommand() reads its numbers and
 * draws. The pen, the start of the subpath, the last control point and the previous command carry
 * over between commands, because relative, smooth and closing commands depend on them. Quadratic
 * curves and arcs are turned into cubic ones on the way. Broken input ends in fail(), which
 * throws, so no partial outline is returned.
 */
#include "assets/svg/ArtPath.hpp"

#include "assets/svg/ArtText.hpp"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <numbers>
#include <stdexcept>

namespace {

constexpr double HALF_TURN = std::numbers::pi;

/// Adds a part of the unit circle, moved to its place, in curves of a quarter at most. Angles are in radians.
void addArc(Outline& to, const Matrix& place, double from, double sweep) {
    // Three quarters of a turn give 3 pieces. The small subtraction keeps a quarter that rounding
    // made a trifle too large from being split in two, and the minimum of 1 avoids a division by
    // zero when the sweep is 0.
    const int pieces = std::max(1, static_cast<int>(std::ceil(std::abs(sweep) / (HALF_TURN / 2) - 1e-9)));
    const double step = sweep / pieces;
    // This is how far the control points lie from the ends, along the tangents, on a circle of
    // radius 1: about .5523 for a quarter. It is negative for a negative step, so arcs work in
    // both directions.
    const double handle = 4. / 3 * std::tan(step / 4);
    for (int i = 0; i < pieces; ++i, from += step) {
        const double c0 = std::cos(from);
        const double s0 = std::sin(from);
        const double c1 = std::cos(from + step);
        const double s1 = std::sin(from + step);
        const Point first = place.apply({c0 - handle * s0, s0 + handle * c0});
        const Point second = place.apply({c1 + handle * s1, s1 - handle * c1});
        const Point end = place.apply({c1, s1});
        to.curveTo(first.x, first.y, second.x, second.y, end.x, end.y);
    }
}

/// Reads the commands of a path.
class PathReader {
public:
    explicit PathReader(std::string_view data) : _rest(data) {}

    Outline read() {
        while (nextCommand()) {
            const bool isRelative = std::islower(static_cast<unsigned char>(_command)) != 0;
            // Set once before the command runs, so all points of a relative curve count from where
            // the pen stood when it began. A repeated command passes here again and counts from
            // the new pen position.
            _origin = isRelative ? _point : Point {};
            const char what = upper(_command);
            runCommand(what);
            // Stored only after the command has run, since mirrored() and the check for "Z" need
            // the one before. It is in upper case, so "c" and "C" count as the same.
            _before = what;
        }
        // The outline is moved out, so a reader serves for one call only.
        return std::move(_outline);
    }

private:
    static char upper(char letter) { return static_cast<char>(std::toupper(static_cast<unsigned char>(letter))); }

    bool nextCommand() {
        skipBlanks();
        if (_rest.empty()) return false;
        // Without a letter the last command runs again, so "L1 2 3 4" draws two lines.
        if (std::isalpha(static_cast<unsigned char>(_rest.front())) != 0) {
            _command = _rest.front();
            _rest.remove_prefix(1);
        } else if (upper(_command) == 'M') {
            _command = _command == 'M' ? 'L' : 'l'; // More points after a move are lines.
        }
        if (_before == 0 && upper(_command) != 'M') fail();
        return true;
    }

    // Commas count as blanks here. The minimum turns "not found" into the whole length, as
    // remove_prefix() must not get more than there is.
    void skipBlanks() { _rest.remove_prefix(std::min(_rest.find_first_not_of(" ,\t\r\n"), _rest.size())); }

    double number() {
        skipBlanks();
        double value;
        if (!takeNumber(_rest, value)) fail();
        return value;
    }

    // A flag needs no separator after it.
    bool flag() {
        skipBlanks();
        // Only one character is looked at, as number() would read too far: "0110 5" must give the
        // flags 0 and 1 and then the point 10,5.
        if (_rest.empty() || (_rest.front() != '0' && _rest.front() != '1')) fail();
        const bool isSet = _rest.front() == '1';
        _rest.remove_prefix(1);
        return isSet;
    }

    Point point() {
        const double x = number();
        return {_origin.x + x, _origin.y + number()};
    }

    // The control point that makes a curve go on smoothly.
    Point mirrored(std::string_view after) const {
        // Only a curve of the same family leaves a control point to mirror; after anything else
        // the pen itself is used. With the pen at 10,0 and the last control point at 8,3 the
        // result is 12,-3.
        return after.find(_before) == std::string_view::npos
            ? _point
            : Point {2 * _point.x - _control.x, 2 * _point.y - _control.y};
    }

    void curveTo(Point first, Point second, Point end) {
        _outline.curveTo(first.x, first.y, second.x, second.y, end.x, end.y);
        _point = end;
    }

    void quadraticTo(Point control, Point end) {
        // A cubic curve equals the quadratic one when its control points lie two thirds of the way
        // from the ends to the single one. From 0,0 over 3,3 to 6,0 they are 2,2 and 4,2.
        const auto towards = [&](Point from) {
            return Point {from.x + 2 * (control.x - from.x) / 3, from.y + 2 * (control.y - from.y) / 3};
        };
        curveTo(towards(_point), towards(end), end);
        // This keeps the quadratic control point, not the cubic one drawn, because a following "T"
        // has to mirror it.
        _control = control;
    }

    void lineTo(Point end) {
        _outline.lineTo(end.x, end.y);
        _point = end;
    }

    void arcTo() {
        double radiusX = std::abs(number());
        double radiusY = std::abs(number());
        const double turn = number();
        const bool isLarge = flag();
        const bool isClockwise = flag();
        const Point from = _point;
        const Point to = point();
        // These cases must leave early: a radius of 0, or ends without a distance, would lead to a
        // division by zero below.
        if (radiusX == 0 || radiusY == 0 || from == to) {
            lineTo(to);
            return;
        }

        // The middle of the ellipse, first in a space in which it stands upright around the middle between the ends.
        const Matrix upright = Matrix::rotation(-turn);
        // Seen from the middle between the ends, the arc starts at this point and ends at its
        // opposite.
        const Point half = upright.apply({(from.x - to.x) / 2, (from.y - to.y) / 2});
        const double reach = std::hypot(half.x / radiusX, half.y / radiusY);
        // With both radii 3 and ends 10 apart, reach is 5/3 and the radii become 5, which makes
        // half a circle.
        if (reach > 1) { // The ellipse is too small to span both ends, so it grows.
            radiusX *= reach;
            radiusY *= reach;
        }
        const double x = half.x / radiusX;
        const double y = half.y / radiusY;
        // In units of the radii, two circles of radius 1 pass through both ends, and the flags
        // choose one by the sign. For x = .6 and y = 0 the root is 4/3, which puts the middle .8
        // away. The maximum keeps rounding from giving the root of a negative number when the
        // ellipse has just grown.
        const double away = (isLarge == isClockwise ? -1 : 1) * std::sqrt(std::max(0., 1 / (x * x + y * y) - 1));
        const double middleX = away * y, middleY = -away * x; // In radii.
        const double start = std::atan2(y - middleY, x - middleX);
        const double end = std::atan2(-y - middleY, -x - middleX);
        double sweep = end - start;
        // The y axis points down, so growing angles run clockwise. A start at 170 and an end at
        // -170 degrees differ by -340, which a full turn makes a clockwise sweep of 20.
        if (isClockwise && sweep < 0) sweep += 2 * HALF_TURN;
        if (!isClockwise && sweep > 0) sweep -= 2 * HALF_TURN;
        const Matrix place = Matrix::translation(middleX, middleY)
                                 .then(Matrix::scaling(radiusX, radiusY))
                                 .then(Matrix::rotation(turn))
                                 .then(Matrix::translation((from.x + to.x) / 2, (from.y + to.y) / 2));
        addArc(_outline, place, start, sweep);
        // The end as written is kept, not the one computed by addArc(), so rounding does not add
        // up over relative commands.
        _point = to;
    }

    void runCommand(char what) {
        switch (what) {
        case 'M':
            _point = _start = point();
            _outline.moveTo(_point.x, _point.y);
            break;
        case 'L': lineTo(point()); break;
        case 'H': lineTo({_origin.x + number(), _point.y}); break;
        case 'V': lineTo({_point.x, _origin.y + number()}); break;
        case 'C':
        case 'S': {
            // The points are read in separate statements because C++ does not fix the order in
            // which function arguments are evaluated.
            const Point first = what == 'C' ? point() : mirrored("CS");
            const Point second = point();
            curveTo(first, second, point());
            _control = second;
            break;
        }
        case 'Q':
        case 'T': {
            const Point control = what == 'Q' ? point() : mirrored("QT");
            quadraticTo(control, point());
            break;
        }
        case 'A': arcTo(); break;
        case 'Z':
            // This command uses up no numbers, so repeating it for "Z 5" would never reach the end
            // of the text.
            if (_before == 'Z') fail(); // A number came behind it.
            _outline.close();
            _point = _start;
            break;
        default: fail();
        }
    }

    [[noreturn]] void fail() const {
        throw std::invalid_argument("The path is broken before \"" + std::string(_rest.substr(0, 20)) + '"');
    }

    // A view into the caller's text, which must live as long as the reader.
    std::string_view _rest;
    Outline _outline;
    Point _point;   // Where the pen is.
    Point _start;   // Where this part of the outline began.
    Point _control; // The last curve's second control point.
    Point _origin;  // What the numbers of this command count from.
    char _command = 0, _before = 0;
};

} // namespace

Outline readPath(std::string_view data) {
    return PathReader(data).read();
}

#pragma once
#include "platform/base/geometry.h"

namespace platform {

// Place, turn and scale, read back as they were written, and the matrix that they make. Whichever side was
// written, the other one is worked out when somebody asks.
class Transform {
public:
    double x() const { return matrix_.x; }
    double y() const { return matrix_.y; }
    double rotation() const { return parts().rotation; }
    double scaleX() const { return parts().scaleX; }
    double scaleY() const { return parts().scaleY; }
    const Matrix& matrix() const {
        if (!joined_) join();
        return matrix_;
    }

    // What is not finite changes nothing. All tell whether anything changed.
    bool setPlace(Point);
    bool setRotation(double);
    bool setScale(double x, double y);
    bool setMatrix(const Matrix&);

private:
    struct Parts {
        double rotation = 0, scaleX = 1, scaleY = 1;
        double skew = 0; // degrees by which the y axis leans; only a matrix brings it
    };
    const Parts& parts() const {
        if (!split_) split();
        return parts_;
    }
    void join() const;
    void split() const;

    mutable Matrix matrix_; // its place is always right
    mutable Parts parts_;
    mutable bool joined_ = true, split_ = true;
};

} // namespace platform
